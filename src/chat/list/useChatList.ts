import type { BottomTabNavigationProp } from '@react-navigation/bottom-tabs';
import { useFocusEffect, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';

import { useOwned } from '@/account/useOwned';
import { APIService } from '@/api/apiService';
import type { MainTabParamList } from '@/core/navigation.types';
import { useLayoutMode } from '@/core/useLayoutMode';
import { useMatchNotification } from '@/discovery/MatchNotificationProvider';

import { useChats } from '../MessagesProvider';

import { ChatList } from './ChatList';

/** The list of the tab that calls it: it follows the tab's focus, and what the tab was asked to open. */
export function useChatList(): ChatList {
  const chats = useChats();
  const list = useOwned(() => new ChatList(APIService, chats));
  useFocusEffect(list.focus);
  // The list would give away a match that still waits for its reveal.
  useFocusEffect(useMatchNotification((reveals) => reveals.showAllPendingImmediately));
  useRequestedChat(list);
  return list;
}

function useRequestedChat(list: ChatList): void {
  const navigation = useNavigation<BottomTabNavigationProp<MainTabParamList, 'Matches'>>();
  const { params } = useRoute<RouteProp<MainTabParamList, 'Matches'>>();
  const { isWide } = useLayoutMode();

  useEffect(() => {
    const {
      openChatMatchId: matchId,
      openChatCharacterId: characterId,
      openChatCharacterName: characterName,
      openChatCharacterAvatar: characterAvatar,
    } = params ?? {};
    if (!isWide || !matchId || !characterId || !characterName) return;
    list.set({ inlineChat: { matchId, characterId, characterName, characterAvatar } });
    navigation.replaceParams({});
  }, [isWide, list, navigation, params]);
}
