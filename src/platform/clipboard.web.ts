import type { Clipboard } from './clipboard';

export const clipboard: Clipboard = { write: (text) => navigator.clipboard.writeText(text) };
