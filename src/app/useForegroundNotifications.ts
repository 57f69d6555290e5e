/*
 * Connects pushes that arrive in the open app with the navigation. On mount the notification
 * channels are created first, then the behaviour is set and the handler installed with a callback
 * for each kind of tap; unmounting removes the handler again.
 */
import { useEffect } from 'react';

import { navigationService } from '@/core/navigation';
import type { ChatDetailParams } from '@/core/navigation.types';
import {
  configureForegroundNotificationBehavior,
  createNotificationChannels,
  setupForegroundNotificationHandler,
} from '@/notifications/foregroundHandler';

/** Shows what arrives while the app is open, and leads on from there. */
export function useForegroundNotifications(): void {
  useEffect(() => {
    let isMounted = true;
    let removeHandler: (() => void) | undefined;
    void createNotificationChannels().then(() => {
      // The hook may be gone before the channels are ready. Its cleanup has then run with no
      // handler to remove, so one installed now would stay for good.
      if (!isMounted) return;
      configureForegroundNotificationBehavior();
      removeHandler = setupForegroundNotificationHandler({
        onDailyGemsPress: () => navigationService.navigateToTab('Store'),
        onNewMatchPress: () => navigationService.navigateToTab('Matches'),
        onStaminaRecoveryPress: (matchId, characterId, characterName) =>
          openChat({ matchId, characterId, characterName }),
        onMessagePress: (matchId, characterId, characterName, characterAvatar) =>
          openChat({ matchId, characterId, characterName, characterAvatar }),
      });
    });
    return () => {
      isMounted = false;
      removeHandler?.();
    };
  }, []);
}

/**
 * One of the two ids is enough for a chat. With both missing or empty the tap still leads
 * somewhere, to the Matches tab.
 */
function openChat(chat: ChatDetailParams): void {
  if (chat.matchId || chat.characterId) navigationService.navigateToChat(chat);
  else navigationService.navigateToTab('Matches');
}
