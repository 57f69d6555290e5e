import type { QueryClient } from '@tanstack/react-query';

import type { Wallet } from '@/wallet/Wallet';

import type { DateHost } from '../types';
import type { DateServer, DateWrite } from '../writes';

import type { Connection } from './Connection';

/** All that a date knows of the rest of the app. */
export interface DateWorld extends DateHost {
  server: DateServer;
  cache: QueryClient;
  connection: Connection;
  wallet: Pick<Wallet, 'refreshUserState'>;
}

/** "ignored": there was nothing to do, or the user has left and is told nothing more. */
export type Outcome<More = never> =
  { kind: 'done' } | { kind: 'ignored' } | { kind: 'failed'; error: unknown } | More;

export const DONE = { kind: 'done' } as const;
export const IGNORED = { kind: 'ignored' } as const;

const POLL_MS = 1500;
const FIRST_BACK_OFF_MS = 2000;
const LONGEST_BACK_OFF_MS = 30_000;

export const pollDelay = (failures: number) =>
  failures === 0 ? POLL_MS : Math.min(FIRST_BACK_OFF_MS * 2 ** (failures - 1), LONGEST_BACK_OFF_MS);

/** Makes no further attempt once the visit has ended. */
export function runWrite<Reply, Input>(
  cache: QueryClient,
  write: DateWrite<Reply, Input>,
  input: Input,
  isOpen: () => boolean,
): Promise<Reply> {
  const mutationFn: typeof write.mutationFn = (...call) =>
    isOpen() ? write.mutationFn(...call) : Promise.reject(new Error('The chat was left'));
  return cache
    .getMutationCache()
    .build(cache, { ...write, mutationFn })
    .execute(input);
}
