import { APIService } from '@/api/apiService';
import { doubtsBalance, isTransient } from '@/api/failures';
import { logger } from '@/core/logger';
import type { Wallet } from '@/wallet/Wallet';

import type { Visit } from '../conversation/Visit';

const LATEST = 30;

export type PaidOutcome<Reply> =
  | { result: 'answered'; reply: Reply }
  /** The reply got lost, but the server shows that it has acted. */
  | { result: 'done' }
  | { result: 'failed'; error: unknown }
  /** Nobody is there to be told. */
  | { result: 'signedOut' };

/**
 * A call that costs gems. Unless the server has said no, it may have acted all the same, and who is
 * told of a failure pays again: so `wasDone` asks first. It must not reject.
 */
export async function paidCall<Reply extends object>(
  wallet: Wallet,
  call: () => Promise<Reply>,
  wasDone: () => Promise<boolean>,
): Promise<PaidOutcome<Reply>> {
  const session = APIService.sessionSignal;
  let outcome: PaidOutcome<Reply>;
  try {
    outcome = { result: 'answered', reply: await call() };
  } catch (error) {
    if (session.aborted) return { result: 'signedOut' };
    logger.warn('[ChatDetail] A paid call failed:', error);
    const isUnsure = isTransient(error);
    if (doubtsBalance(error)) void wallet.refreshUserState();
    outcome = isUnsure && (await wasDone()) ? { result: 'done' } : { result: 'failed', error };
  }
  return session.aborted ? { result: 'signedOut' } : outcome;
}

/** Also when the visit has ended, after which the conversation reads nothing. Never rejects. */
export async function readLatest({ match, messages, conversation, server }: Visit): Promise<void> {
  const session = APIService.sessionSignal;
  await conversation.sync();
  if (conversation.isOpen || session.aborted) return;
  try {
    messages.takeNewest(await server.getMessages(match.matchId, { limit: LATEST }));
  } catch (error) {
    logger.warn('Failed to sync messages:', error);
  }
}

export const idempotencyKey = (action: string, matchId: string) =>
  `${action}-${matchId}-${Date.now()}`;
