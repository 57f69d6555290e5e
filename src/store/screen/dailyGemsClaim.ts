/*
 * Claims the daily gems and tells the player how it went. `payOnce` sends the claim; if its reply
 * got lost, `findClaim` can look for the claim in the server's state by comparing it with what the
 * wallet held before. Either way the result has one shape, `Claimed`, which feeds the confetti,
 * the reminder and the toast. A failure goes to `tellOfFailure` instead.
 */
import { APIService } from '@/api/apiService';
import { isBadRequest } from '@/api/failures';
import type { ApiError } from '@/api/types';
import { logger } from '@/core/logger';
import { translator } from '@/i18n/translator';
import { scheduleDailyGemsNotification } from '@/notifications/localReminders';
import { showAlert } from '@/ui/alerts';
import { toastManager } from '@/ui/toastManager';
import { payOnce } from '@/wallet/payOnce';
import type { DailyGemsClaimResult, DailyGemsState } from '@/wallet/types';
import type { Wallet } from '@/wallet/Wallet';

import { FALLBACK_AMOUNT } from './DailyGemsCard';

type Claimed = Pick<DailyGemsClaimResult, 'amount_claimed' | 'next_claim_at'>;

/** Ends when the player has been told the outcome, and has dismissed it if it was a failure. */
export async function handleDailyGemsClaim(
  wallet: Wallet,
  userId: string | null,
  celebrate: () => void,
): Promise<void> {
  // Taken before the first wait, so that later checks concern the session in which the claim
  // began.
  const session = APIService.sessionSignal;
  // Must be read before the claim, since `findClaim` needs the old time to compare with.
  const before = wallet.get().dailyGems;
  let found: Claimed | undefined;
  const outcome = await payOnce(wallet, wallet.claimDailyGems, async () => {
    found = await findClaim(before);
    return found !== undefined;
  });
  if (outcome.result === 'failed') return tellOfFailure(wallet, outcome.error);
  const claimed = outcome.result === 'answered' ? outcome.reply : found;
  if (!claimed || session.aborted) return;

  celebrate();
  if (userId && claimed.next_claim_at) {
    await scheduleDailyGemsNotification(userId, new Date(claimed.next_claim_at));
  }
  // The session may have ended while the reminder was being scheduled.
  if (session.aborted) return;
  toastManager.show('success', {
    text1: translator.t('store.gemsClaimed', { count: claimed.amount_claimed }),
  });
}

/** A claim whose reply got lost shows in a new time for the next one. */
async function findClaim(before?: DailyGemsState): Promise<Claimed | undefined> {
  const now = (await APIService.getUserPaymentState().catch(() => null))?.daily_gems;
  const next = now?.next_claim_available;
  // If the time was 08:00 today and is now 08:00 tomorrow, the claim went through; an unchanged
  // time proves nothing. A failed read also ends here, as undefined.
  if (!next || now.is_claimable || next === before?.next_claim_available) return undefined;
  return { amount_claimed: before?.amount ?? FALLBACK_AMOUNT, next_claim_at: next };
}

async function tellOfFailure(wallet: Wallet, error: unknown): Promise<void> {
  logger.error('StoreScreen: Failed to claim daily gems:', error);
  // A missing number becomes NaN, which is falsy like 0 and leads to the general message.
  const secondsLeft = isBadRequest(error) ? Number((error as ApiError).seconds_remaining) : 0;
  if (!secondsLeft) {
    await showAlert(
      translator.t('store.claimFailedTitle'),
      translator.t('store.claimFailedMessage'),
    );
    return;
  }
  // Rounded up, so 61 seconds read as 2 minutes and the last second still as 1.
  await showAlert(
    translator.t('store.notYetAvailableTitle'),
    translator.t('store.dailyGemsAvailableIn', { count: Math.ceil(secondsLeft / 60) }),
  );
  await wallet.refreshUserState();
}
