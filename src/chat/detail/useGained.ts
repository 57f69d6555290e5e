import { useQueryClient } from '@tanstack/react-query';

import { useNotificationPrimerTrigger } from '@/notifications/NotificationPrimerProvider';
import { useNotifications } from '@/notifications/NotificationProvider';
import { useCelebrationQueue } from '@/wallet/CelebrationProvider';
import { useWallet } from '@/wallet/PaymentProvider';
import type { Gains } from '@/wallet/types';

import { getMatchState } from '../matchState';
import type { MatchRef } from '../types';

const DEFAULT_THEME_COLOR = '#E91E63';

/** The one door for what a reply has brought the player: gems, and levels of either kind. */
export function useGained({ matchId, characterId, characterName, characterAvatar }: MatchRef) {
  const cache = useQueryClient();
  const wallet = useWallet();
  const { showCelebration } = useCelebrationQueue();
  const { triggerPrimer } = useNotificationPrimerTrigger();
  const fetchNotifications = useNotifications((centre) => centre.fetchNotifications);

  return ({ gem_balance, level_up, global_level_up }: Gains): void => {
    if (typeof gem_balance === 'number') wallet.updateGemBalance(gem_balance);
    if (level_up) {
      const state = getMatchState(cache, matchId);
      showCelebration(
        level_up,
        characterAvatar ?? '',
        state?.theme_color || DEFAULT_THEME_COLOR,
        state?.match_created_at || new Date().toISOString(),
        characterId,
      );
      void triggerPrimer('level_up', characterName, characterAvatar);
    }
    if (global_level_up) {
      wallet.updateGlobalXp(global_level_up, global_level_up.xp_earned);
      void fetchNotifications();
    }
  };
}
