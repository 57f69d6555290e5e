import { AuthEventEmitter } from '@/api/authEvents';

/**
 * `useOwned` for code outside React: gives the object of the present session, made when it is first
 * asked for. Hold on to it through whatever takes time: asking again may give the next player's.
 */
export function perSession<T extends { close(): void }>(open: () => T): () => T {
  let present: T | null = null;
  AuthEventEmitter.onAuthCleared(() => {
    const ended = present;
    present = null;
    ended?.close();
  });
  return () => (present ??= open());
}
