import type { ChatMessage, NarrationFormat, Reaction, SenderType } from '@/chat/types';

import type { Clock } from '../Clock';
import type { Match } from '../matches';
import type { Player } from '../players';

/** The two who talk, and their time. */
export interface Chat {
  player: Player;
  match: Match;
  clock: Clock;
}

export interface Message extends ChatMessage {
  received_reactions: (Reaction & { sender_type: SenderType })[];
}

/** A message before it is stored. */
export type Draft = Pick<ChatMessage, 'type' | 'contents'>;

/** A photo that the player sent. */
export interface Upload {
  type: string;
  bytes: Buffer;
  caption?: string;
}

/** What a character keeps in mind from one answer to the next. */
export interface Memory {
  turns: number;
  suggestions: number;
  /** Each line once, the latest last. */
  said: string[];
  /** The way of narrating that the player used last. */
  narration: NarrationFormat;
}

/** Something that came while the player wasn't asking, and is worth a push. */
export interface Arrival {
  type: 'new_message' | 'delayed_message' | 'proactive_message' | 'ai_image_ready';
  message: Message;
}

/** Something that will have happened once the world's clock has passed its moment. */
export interface Plan {
  at: number;
  happen(at: number): Arrival | void;
}
