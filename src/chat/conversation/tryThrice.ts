import { isTransient } from '@/api/failures';
import { wait } from '@/core/timeLimit';

/** As the cache does for all that is read through it. */
export async function tryThrice<T>(
  read: () => Promise<T>,
  isWanted: () => boolean,
  [pause, ...pauses]: number[] = [1000, 2000],
): Promise<T> {
  try {
    return await read();
  } catch (error) {
    if (pause === undefined || !isTransient(error)) throw error;
    await wait(pause);
    if (!isWanted()) throw error;
    return tryThrice(read, isWanted, pauses);
  }
}
