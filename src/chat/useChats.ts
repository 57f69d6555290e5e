import { useQuery } from '@tanstack/react-query';

import { APIService } from '@/api/apiService';

import { useMessages } from './MessagesProvider';
import type { ChatMessage, ChatSummary } from './types';

export function useChats() {
  const { updateUnreadCount } = useMessages();
  return useQuery({
    queryKey: ['messages', 'chats'],
    queryFn: async () => {
      const { chats } = await APIService.getChats<ChatSummary>();
      updateUnreadCount(chats);
      return chats;
    },
  });
}

export const useLatestMessages = (matchId: string | undefined) =>
  useQuery({
    queryKey: ['messages', matchId],
    queryFn: () =>
      APIService.getMessages<{ messages: ChatMessage[]; has_more: boolean }>(matchId ?? ''),
    enabled: matchId !== undefined,
  });
