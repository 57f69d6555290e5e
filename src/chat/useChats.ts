import { useQuery } from '@tanstack/react-query';

import { APIService } from '@/api/apiService';

import { useMessages } from './MessagesProvider';
import type { ChatSummary } from './types';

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
