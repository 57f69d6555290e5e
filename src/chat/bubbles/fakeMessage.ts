import type { ChatMessage, MessageContents, MessageType } from '../types';

/** For tests: message 7 of the match "m", from the character unless told otherwise. */
export const fakeMessage = (
  type: MessageType,
  contents: MessageContents,
  more: Partial<ChatMessage> = {},
): ChatMessage => ({
  message_id: 7,
  match_id: 'm',
  sender_type: 'character',
  sender_id: 'mara',
  type,
  contents,
  received_reactions: [],
  timestamp: '2025-03-05T15:07:00Z',
  ...more,
});
