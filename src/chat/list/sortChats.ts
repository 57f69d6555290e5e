import type { ChatSortMode, ChatSummary } from '../types';

export const STAMINA_WHEN_UNKNOWN = 50;

const RANKS: Record<ChatSortMode, (chat: ChatSummary) => number> = {
  recent: (chat) => (chat.is_new ? 1 : 0),
  available: (chat) => chat.stamina?.current ?? STAMINA_WHEN_UNKNOWN,
};

const timeOf = (chat: ChatSummary) => Date.parse(chat.last_message?.timestamp ?? '') || 0;

export function sortChats(chats: ChatSummary[], mode: ChatSortMode): ChatSummary[] {
  const rankOf = RANKS[mode];
  return [...chats].sort((a, b) => rankOf(b) - rankOf(a) || timeOf(b) - timeOf(a));
}
