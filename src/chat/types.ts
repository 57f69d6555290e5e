/** An entry of the chat list. */
export interface ChatSummary {
  match_id: string;
  character_id: string;
  character_name: string;
  avatar_url: string | null;
  unread_count: number;
  state: string;
  is_critical: boolean;
  has_generating_image?: boolean;
  last_message: { content: string; timestamp: string; sender_type: 'user' | 'character' } | null;
}

export interface ChatMessage {
  message_id: number;
  sender_type: 'user' | 'character' | 'system';
  contents: { text?: string };
}
