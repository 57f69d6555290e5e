import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { useUserId } from '@/account/useOwned';
import { trackFirstMessageIfNeeded } from '@/analytics/providers';
import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { dateKeys } from '@/dates/keys';
import type { PreparingDate } from '@/dates/types';
import { translator } from '@/i18n/translator';
import {
  cancelStaminaRecoveryNotification,
  scheduleStaminaRecoveryNotification,
} from '@/notifications/localReminders';
import { useNotificationPrimerTrigger } from '@/notifications/NotificationPrimerProvider';
import { incrementMessagesSinceDismiss } from '@/notifications/primerState';
import { showTopToast } from '@/ui/showTopToast';
import { walletKeys } from '@/wallet/keys';
import { useWallet } from '@/wallet/PaymentProvider';
import type { StaminaState } from '@/wallet/types';

import type { ChatEvents } from '../conversation/seams';
import type { ChatMessage, MatchRef } from '../types';

import type { ChatPrompts } from './ChatPrompts';
import { NarrationQuestion } from './NarrationQuestion';
import { useGained } from './useGained';

/** All that these use lasts as long as the player's session, so those of the first drawing do. */
export function useChatEvents(
  match: MatchRef,
  prompts: ChatPrompts,
  prepareDate: (date: PreparingDate) => void,
): ChatEvents {
  const cache = useQueryClient();
  const userId = useUserId();
  const wallet = useWallet();
  const gained = useGained(match);
  const { trackFirstMessage } = usePostHogTracking();
  const { triggerPrimer } = useNotificationPrimerTrigger();
  const [narration] = useState(() => new NarrationQuestion(match, cache));
  useEffect(() => narration.open(), [narration]);
  const { matchId, characterName, characterAvatar } = match;
  const session = APIService.sessionSignal;

  return {
    gained,
    replyLost() {
      void wallet.refreshUserState();
      void wallet.refreshDailyCheckIn();
      void cache.invalidateQueries({ queryKey: walletKeys.energy });
      void cache.invalidateQueries({ queryKey: dateKeys.dateStatus(matchId) });
    },
    progressed({ xpGained, badXpChange, isLevelUp }) {
      if (badXpChange !== undefined) prompts.set({ badXpChange });
      if (xpGained > 0 && !isLevelUp) prompts.set({ xpToast: { xpGained } });
      if (xpGained > 0 || isLevelUp) {
        void cache.invalidateQueries({ queryKey: dateKeys.dateStatus(matchId) });
      }
    },
    accepted() {
      void trackFirstMessageIfNeeded();
      if (userId) void trackFirstMessage(userId);
    },
    sent({ match_state: { stamina } }) {
      if (userId) {
        void incrementMessagesSinceDismiss(userId);
        if (stamina) void remindWhenRested(userId, match, stamina);
      }
      void triggerPrimer('message_sent', characterName, characterAvatar);
      prompts.messageSent.emit();
      void APIService.trackConversion('message_sent');
    },
    woken: (stamina) => void (userId && remindWhenRested(userId, match, stamina)),
    historyFailed() {
      // It would lie over the sign-in.
      if (session.aborted) return;
      const { t } = translator;
      showTopToast('error', t('chat.messageErrorTitle'), t('chat.failedToLoadMessages'));
    },
    photoFailed(photo) {
      void wallet.refreshUserState();
      tellOfRefund(photo);
    },
    photoReceived: () => void triggerPrimer('character_photo', characterName, characterAvatar),
    narrated: narration.offerNarrationIfNeeded,
    datePlanned: (date) =>
      prepareDate({ dateInstanceId: date.date_instance_id, characterName: date.character_name }),
  };
}

/** Only of those who rest: it would tell of anybody else that they are awake now. */
async function remindWhenRested(
  userId: string,
  match: MatchRef,
  stamina: StaminaState | null | undefined,
) {
  const { matchId, characterId, characterName, characterAvatar } = match;
  await cancelStaminaRecoveryNotification(userId, characterId);
  const result = await scheduleStaminaRecoveryNotification(
    userId,
    characterId,
    characterName,
    characterAvatar,
    stamina?.is_resting && stamina.stamina_full_at ? new Date(stamina.stamina_full_at) : null,
    matchId,
  );
  if (result.status === 'error') logger.warn('Failed to plan the stamina reminder:', result.error);
}

function tellOfRefund({ sender_type, contents }: ChatMessage): void {
  const { t } = translator;
  const isOwn = sender_type === 'user';
  if (contents.status === 'rejected') {
    const hint = t(isOwn ? 'chat.photoNotAcceptedRefund' : 'chat.coupleSelfieRejectedHint');
    showTopToast('error', t('chat.photoNotAcceptedTitle'), hint, 5000);
  } else {
    const title = t(isOwn ? 'chat.uploadFailedTitle' : 'chat.generationFailedTitle');
    showTopToast('error', title, t('chat.somethingWentWrongRefund'), 4000);
  }
}
