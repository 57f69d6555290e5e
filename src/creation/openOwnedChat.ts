import { navigationService } from '@/core/navigation';
import type { ChatDetailParams } from '@/core/navigation.types';

/** On a screen of its own, or in the wide layout beside the list of matches. */
export function openOwnedChat(chat: ChatDetailParams, isWide: boolean): void {
  if (!isWide) return navigationService.navigateToChat(chat);
  navigationService.navigate('MainTabs', {
    screen: 'Matches',
    params: {
      openChatMatchId: chat.matchId,
      openChatCharacterId: chat.characterId,
      openChatCharacterName: chat.characterName,
      openChatCharacterAvatar: chat.characterAvatar,
      isNewMatch: chat.isNewMatch,
    },
  });
}
