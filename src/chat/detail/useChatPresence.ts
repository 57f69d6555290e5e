import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { AppState } from 'react-native';

import { foregroundCoordinator } from '@/core/foreground';
import { dateKeys } from '@/dates/keys';
import { characterNews } from '@/notifications/characterNews';
import { onForegroundMessagePush } from '@/notifications/foregroundHandler';
import { useNotifications } from '@/notifications/NotificationProvider';
import { secretMatches } from '@/notifications/secretMatches';
import { useAppForeground, useAppRefresh } from '@/ui/useAppForeground';

import type { Visit } from '../conversation/Visit';
import { chatKeys } from '../keys';
import { useChats, useMessages } from '../MessagesProvider';
import { photoNews } from '../photoNews';

/** What a chat does when the user turns to it, comes back to the app, or leaves. */
export function useChatPresence(visit: Visit): void {
  const { match, messages, conversation, readMarks } = visit;
  const navigation = useNavigation();
  const clearUnread = useMessages((messages) => messages.clearUnreadForCharacter);
  const refreshUnreadCount = useMessages((messages) => messages.refreshUnreadCount);
  const seeChat = useNotifications((centre) => centre.seeChat);
  const chats = useChats();
  // The chat outlasts its session for a moment, in which these calls would give the next player's.
  const [photos] = useState(photoNews);
  const [news] = useState(characterNews);
  const wasFocused = useRef(false);

  useFocusEffect(
    useCallback(() => {
      // Opening has just read them.
      if (wasFocused.current && !visit.messages.underWay.get().text) void visit.conversation.load();
      wasFocused.current = true;
      void readRelationship(visit);
      secretMatches().discover(visit.match.characterId);
      return watchWhileFocused(visit, () => {
        const { match, messages, readMarks } = visit;
        if (readMarks.look) seeChat(match, readMarks.look);
        if (!readMarks.isAllSeen) return;
        photos.see(match.characterId, messages.get());
        clearUnread(match.characterId);
        news.forget(match.characterId);
      });
    }, [visit, photos, news, seeChat, clearUnread]),
  );

  useAppForeground(() => conversation.replies.showAll(), [conversation], 1);
  useAppRefresh(() => conversation.catchUp(), [conversation], 1);

  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        if (readMarks.leave()) clearUnread(match.characterId);
        // Of what was unread, some may have been seen: only the server knows the rest.
        else void refreshUnreadCount();
      }),
    [navigation, readMarks, clearUnread, refreshUnreadCount, match],
  );

  // The list of chats is to know before it is seen again.
  useLayoutEffect(
    () => () => {
      const newest = messages.get().find(({ message_id }) => message_id > 0);
      chats.takeLeft({ matchId: match.matchId, newest, isAllSeen: readMarks.isAllSeen });
    },
    [chats, match, messages, readMarks],
  );
}

async function readRelationship({ match, relationship, cache }: Visit): Promise<void> {
  // A screen that has just appeared is reading them already.
  const read = (queryKey: readonly string[]) =>
    cache.invalidateQueries({ queryKey }, { cancelRefetch: false });
  void read(dateKeys.dateStatus(match.matchId));
  await read(chatKeys.matchState(match.matchId));
  await relationship.loadStamina();
}

function watchWhileFocused(
  { match, conversation, readMarks }: Visit,
  onLookAway: () => void,
): () => void {
  readMarks.setInView(AppState.currentState !== 'background');
  const lookAway = () => {
    readMarks.setInView(false);
    onLookAway();
  };
  const subscriptions = [
    // After `catchUp`: until it has read, there may be messages that haven't come here yet.
    foregroundCoordinator.onForeground(() => readMarks.setInView(true), 2),
    foregroundCoordinator.onBackground(lookAway),
    onForegroundMessagePush(({ matchId, characterId }) => {
      const isOurs = matchId ? matchId === match.matchId : characterId === match.characterId;
      if (isOurs) conversation.lookNow();
    }),
  ];
  return () => {
    lookAway();
    subscriptions.forEach((end) => end());
  };
}
