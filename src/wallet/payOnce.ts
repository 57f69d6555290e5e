import { APIService } from '@/api/apiService';
import { doubtsBalance, isTransient } from '@/api/failures';
import { logger } from '@/core/logger';

import type { Wallet } from './Wallet';

export type PaidOutcome<Reply> =
  | { result: 'answered'; reply: Reply }
  /** The reply got lost, but the server shows that it has acted. */
  | { result: 'done' }
  | { result: 'failed'; error: unknown }
  /** Nobody is there to be told. */
  | { result: 'signedOut' };

/**
 * A call that costs gems. Unless the server has said no, it may have acted all the same, and who is
 * told of a failure pays again: so `wasDone` asks first. It must not reject. `mayBeRepeat` knows the
 * refusals that the call would get if it had arrived twice.
 */
export async function payOnce<Reply extends object>(
  wallet: Wallet,
  call: () => Promise<Reply>,
  wasDone: () => Promise<boolean>,
  mayBeRepeat?: (refusal: unknown) => boolean,
): Promise<PaidOutcome<Reply>> {
  const session = APIService.sessionSignal;
  const told = wallet.balancesTold;
  let outcome: PaidOutcome<Reply>;
  try {
    outcome = { result: 'answered', reply: await call() };
    // The balance in a slow reply may be older than one that was told meanwhile.
    if (wallet.balancesTold !== told) void wallet.refreshUserState();
  } catch (error) {
    if (session.aborted) return { result: 'signedOut' };
    logger.warn('A paid call failed:', error);
    const isUnsure = isTransient(error) || mayBeRepeat?.(error);
    if (isUnsure || doubtsBalance(error)) void wallet.refreshUserState();
    outcome = isUnsure && (await wasDone()) ? { result: 'done' } : { result: 'failed', error };
  }
  return session.aborted ? { result: 'signedOut' } : outcome;
}

export const idempotencyKey = (action: string, matchId: string) =>
  `${action}-${matchId}-${Date.now()}`;
