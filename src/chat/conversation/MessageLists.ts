import { MessageList } from './MessageList';

/** One player's lists, so that a chat which is opened again draws at once. */
export class MessageLists {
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
