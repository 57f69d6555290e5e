import { useQuery } from '@tanstack/react-query';

import { APIService } from '@/api/apiService';

import { useMessages } from './MessagesProvider';

export function useChats() {
  const updateUnreadCount = useMessages((messages) => messages.updateUnreadCount);
  return useQuery({
    queryKey: ['messages', 'chats'],
    queryFn: async () => {
      const { chats } = await APIService.getChats();
      updateUnreadCount(chats);
      return chats;
    },
  });
}

export const useLatestMessages = (matchId: string | undefined) =>
  useQuery({
    queryKey: ['messages', matchId],
    queryFn: () => APIService.getMessages(matchId ?? ''),
    enabled: matchId !== undefined,
  });
