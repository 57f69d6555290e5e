import type { ChatMessage, ChatSummary } from '../types';

/** How the player leaves a chat. */
export interface LeftChat {
  matchId: string;
  /** That the server has, and that has been shown. */
  newest: ChatMessage | undefined;
  isAllSeen: boolean;
}

/** A row as its chat was left, which holds until the next read. */
export function afterVisit(row: ChatSummary, { newest, isAllSeen }: LeftChat): ChatSummary {
  const unread_count = isAllSeen ? 0 : row.unread_count;
  const toldAt = Date.parse(row.last_message?.timestamp ?? '') || 0;
  // Of anything else only the server knows how the list is to call it.
  if (newest?.type !== 'text' || Date.parse(newest.timestamp) <= toldAt) {
    return { ...row, unread_count };
  }
  const { contents, timestamp, sender_type } = newest;
  return {
    ...row,
    unread_count,
    is_new: false,
    last_message: {
      content: contents.text || contents.content || '',
      timestamp,
      sender_type: sender_type === 'user' ? 'user' : 'character',
    },
  };
}
