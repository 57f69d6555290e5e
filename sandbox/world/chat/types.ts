import type { ActiveDate, ChatMessage, NarrationFormat, Reaction, SenderType } from '@/chat/types';

import type { Character } from '../characters';
import type { Clock } from '../Clock';
import type { Outing } from '../dates/types';
import type { Player } from '../players';
import type { Stamina } from '../stamina';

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

export interface Match {
  id: string;
  character: Character;
  createdAt: string;
  xp: number;
  badXp: number;
  broken: boolean;
  stamina: Stamina;
  alwaysNarrate: boolean | null;
  /** Oldest first. */
  messages: Message[];
  /** Counts on when the newest message is deleted: no id is given twice. */
  lastMessageId: number;
  /** When a message was last written or changed, for reads that ask only for news. */
  changedAt: Map<number, number>;
  /** Rises with every change to the messages. */
  revision: number;
  readUpTo: number;
  /** What the character has still to answer, and when each reached them. */
  unanswered: { message: Message; at: number }[];
  /** By message. */
  uploads: Map<number, Upload>;
  memory: Memory;
  plans: Plan[];
  /** The date that is offered or running. Once the player has entered it, nothing can be sent. */
  activeDate: ActiveDate | null;
  /** Oldest first, the skipped ones too. */
  dates: Outing[];
  /** After a date they want to talk for a while: until `memory.turns` has come this far. */
  nextDateAtTurn: number;
}
