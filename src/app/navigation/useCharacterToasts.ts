/*
 * Registers with the messages store for as long as the calling component is mounted. Unread
 * messages go through characterNews before they are announced, new photos are announced directly,
 * and a ready photo only reloads the wallet's user state. Both kinds of news end in announce,
 * which drops what concerns the chat in view.
 */
import { useEffect } from 'react';

import { useMessages } from '@/chat/MessagesProvider';
import { navigationService } from '@/core/navigation';
import { translator } from '@/i18n/translator';
import { characterNews } from '@/notifications/characterNews';
import { toastManager } from '@/ui/toastManager';
import { useWallet } from '@/wallet/PaymentProvider';

/** Tells of new messages and finished photos, except in the chat that is open. */
export function useCharacterToasts(): void {
  const onNewUnreadMessage = useMessages((messages) => messages.onNewUnreadMessage);
  const onPhotoReady = useMessages((messages) => messages.onPhotoReady);
  const onNewPhoto = useMessages((messages) => messages.onNewPhoto);
  const { refreshUserState } = useWallet();

  // The toast is made inside the callback, so characterNews decides whether and when it appears.
  useEffect(
    () =>
      onNewUnreadMessage((...character) =>
        characterNews().tellOfUnread(character[0], () =>
          announce('notifications.sentYouAMessage', ...character),
        ),
      ),
    [onNewUnreadMessage],
  );

  // A refused one brings its gems back.
  useEffect(() => onPhotoReady(() => void refreshUserState()), [onPhotoReady, refreshUserState]);

  useEffect(
    () => onNewPhoto((...character) => announce('notifications.photoReady', ...character)),
    [onNewPhoto],
  );
}

function announce(
  news: 'notifications.sentYouAMessage' | 'notifications.photoReady',
  characterId: string,
  characterName: string,
  characterAvatar?: string | null,
): void {
  // Handed to the toast as a function too, because the chat may come into view after this first
  // check.
  const isOver = () => navigationService.isChatInView(characterId);
  if (isOver()) return;
  // A null avatar becomes undefined for navigation.
  const chat = { characterId, characterName, characterAvatar: characterAvatar ?? undefined };
  toastManager.show('notification', {
    text1: characterName,
    text2: translator.t(news),
    props: { characterName, characterAvatar },
    onPress: () => navigationService.navigateToChat(chat),
    isOver,
  });
}
