import type { APIService } from '@/api/apiService';
import type { Gains } from '@/wallet/types';

import type { BackgroundPendingDate, ChatMessage, SendMessageResponse } from '../types';

export type ChatServer = Pick<
  typeof APIService,
  'getMessages' | 'sendMessage' | 'markMessagesAsRead'
>;

/** What a chat sets off elsewhere. One hook implements it; a test writes it down as a log. */
export interface ChatEvents {
  gained(gains: Gains): void;
  /** For analytics, the primer, the review gate and the stamina reminder. */
  sent(reply: SendMessageResponse): void;
  photoFailed(photo: ChatMessage): void;
  narrated(messages: ChatMessage[]): void;
  datePlanned(date: BackgroundPendingDate): void;
}
