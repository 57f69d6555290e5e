import type { ChatSummary } from '../types';

export const said = (sender_type: 'user' | 'character', content: string, secondsAgo = 3600) => ({
  sender_type,
  content,
  timestamp: new Date(Date.now() - secondsAgo * 1000).toISOString(),
});

/** A quiet chat, in which nothing is due. */
export const fakeSummary = (name: string, changes: Partial<ChatSummary> = {}): ChatSummary => ({
  match_id: `${name}-match`,
  character_id: `${name}-id`,
  character_name: name,
  avatar_url: null,
  unread_count: 0,
  first_message_pending: false,
  relationship_level: 1,
  availability: 'online',
  state: 'active',
  is_critical: false,
  last_message: said('character', 'Good night'),
  ...changes,
});
