import { isConflict } from '@/api/failures';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';
import { uuid } from '@/platform/uuid';
import { showAlert } from '@/ui/alerts';
import { toastManager } from '@/ui/toastManager';
import { payOnce } from '@/wallet/payOnce';
import type { Wallet } from '@/wallet/Wallet';

import type { CheckInItemKey, CheckInReveal, CheckInReward, CheckInTrackDay } from '../types';

interface Win {
  reward: CheckInReward;
  day: number;
  /** The balances before and after. */
  from: number;
  to: number;
}

/** `isGemDay` tells a day of gems from gems out of a gift box. */
export type OnGemsClaimed = (from: number, to: number, isGemDay: boolean) => void;

/** The screens that spend these know them as the wallet's promos and credits. */
const KEPT_IN_WALLET: CheckInItemKey[] = ['free_date_couple_selfie', 'character_creation'];

/** From the tap on today's tile to the end of its reveal. */
export class ClaimFlow extends Store<{ isClaiming: boolean; reveal: CheckInReveal | null }> {
  private win: Win | null = null;

  constructor(private readonly wallet: Wallet) {
    super({ isClaiming: false, reveal: null });
  }

  /** Never fails. The reveal opens at once, so the server has its opening's time to answer. */
  readonly claim = async (day: CheckInTrackDay, runningDay = day.day): Promise<void> => {
    const { wallet } = this;
    const { isDailyCheckInClaimable, checkInStatus, gemBalance: from } = wallet.get();
    if (this.get().isClaiming || this.get().reveal || !isDailyCheckInClaimable) return;
    this.set({ isClaiming: true, reveal: { day, runningDay, reward: null } });

    const key = uuid.random();
    const send = () => wallet.claimDailyCheckIn(key);
    const outcome = await payOnce(wallet, send, async () => {
      await wallet.refreshDailyCheckIn();
      const after = wallet.get().checkInStatus;
      return after?.claimable === false && after.next_claim_at !== checkInStatus?.next_claim_at;
    });
    let reply = outcome.result === 'answered' ? outcome.reply : null;
    // Only the reply says what was won, and the server tells it again to the same key.
    if (outcome.result === 'done') reply = await send().catch(() => null);
    if (reply) {
      const { reward, status, gem_balance: to } = reply;
      this.win = { reward, day: status?.streak || runningDay, from, to };
      this.set({ reveal: { day, runningDay, reward } });
    } else {
      this.set({ reveal: null });
      if (outcome.result === 'failed') await this.tellFailure(outcome.error);
    }
    this.set({ isClaiming: false });
  };

  closeReveal(onGemsClaimed: OnGemsClaimed): void {
    const { win } = this;
    this.win = null;
    this.set({ reveal: null });
    if (win?.reward.item_key === 'gems') {
      const { reward, day, from, to } = win;
      const isGemDay = reward.kind === 'gems';
      onGemsClaimed(from, to, isGemDay);
      const text1 = translator.t('store.checkIn.gemsClaimed', { day, count: reward.quantity });
      if (isGemDay) toastManager.show('success', { text1 });
    }
    this.wallet.commitDailyCheckIn();
    if (win && KEPT_IN_WALLET.includes(win.reward.item_key)) void this.wallet.refreshUserState();
  }

  private async tellFailure(error: unknown): Promise<void> {
    logger.error('[DailyCheckIn] Claim failed:', error);
    const { t } = translator;
    await (isConflict(error)
      ? showAlert(t('store.checkIn.notAvailableTitle'), t('store.checkIn.notAvailableMessage'))
      : showAlert(t('store.claimFailedTitle'), t('store.checkIn.claimFailedMessage')));
    void this.wallet.refreshDailyCheckIn();
    // Another device may have taken the reward, and its gems are not in this balance yet.
    if (isConflict(error)) void this.wallet.refreshUserState();
  }
}
