import { ListenerList } from '@/core/ListenerList';

import type { ChatMessage } from '../types';

import { MessageList } from './MessageList';

/** How the player leaves a chat. */
export interface LeftChat {
  matchId: string;
  /** That the server has, and that has been shown. */
  newest: ChatMessage | undefined;
  isAllSeen: boolean;
}

/** One player's lists, so that a chat which is opened again draws at once. */
export class MessageLists {
  readonly left = new ListenerList<[LeftChat]>('Error in left chat listener:');
  private readonly lists = new Map<string, MessageList>();

  /** Nothing in them runs: they end by being let go. */
  open(): () => void {
    return () => {};
  }

  of(matchId: string): MessageList {
    const list = this.lists.get(matchId) ?? new MessageList();
    this.lists.set(matchId, list);
    return list;
  }
}
