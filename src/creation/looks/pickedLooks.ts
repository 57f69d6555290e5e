import { perSession } from '@/account/perSession';

/** By draft, the key of the look that was locked in. The server doesn't tell it any more. */
export const pickedLooks = perSession(() => ({ keys: new Map<string, string>(), close() {} }));
