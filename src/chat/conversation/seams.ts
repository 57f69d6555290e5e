import type { APIService } from '@/api/apiService';
import type { Gains, StaminaState } from '@/wallet/types';

import type { BackgroundPendingDate, ChatMessage, SendMessageResponse } from '../types';

export type ChatServer = Pick<
  typeof APIService,
  'getMessages' | 'sendMessage' | 'markMessagesAsRead' | 'getMatchStamina'
>;

/** What a sent message has changed. */
export interface Progress {
  xpGained: number;
  /** Left out when the reply says nothing of the strain. */
  badXpChange?: number;
  isLevelUp: boolean;
}

/** What a chat sets off elsewhere. One hook implements it; a test writes it down as a log. */
export interface ChatEvents {
  /** Also after the visit: gains are the player's. */
  gained(gains: Gains): void;
  /** The server may have carried out a call: gems, items, energy and dates may have changed. */
  replyLost(): void;
  progressed(progress: Progress): void;
  /** The server has a text of the player's. For analytics: also without a reply, or after the visit. */
  accepted(): void;
  /** For the primer, the review gate and the stamina reminder. */
  sent(reply: SendMessageResponse): void;
  /** Paid for, or by an item. */
  woken(stamina: StaminaState | null | undefined): void;
  historyFailed(): void;
  photoFailed(photo: ChatMessage): void;
  /** From the character. */
  photoReceived(): void;
  narrated(messages: ChatMessage[]): void;
  datePlanned(date: BackgroundPendingDate): void;
}
