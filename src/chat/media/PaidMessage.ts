import type { APIService } from '@/api/apiService';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';

import type { ChatMessage, UpdatedMessage } from '../types';

import {
  isRefunded,
  isTerminalUnlockStatus,
  isUnlockStatusRegression,
  unlockStatusOf,
} from './unlockStatus';

export const UNLOCK_POLL_INTERVAL_MS = 3000;

export interface PaidMessageHost {
  /** In place of the message's own. */
  matchId?: string;
  onMessageUpdated?: (message: ChatMessage) => void;
  /** Its own poll has found the end of the wait. An end that the host brings is no find. */
  onFound?: (message: ChatMessage) => void;
  /** The wait has come to nothing, whoever told. */
  onRefunded?: () => void;
}

/** The replies to unlocking, accepting and declining say nothing of reactions. */
export function toChatMessage(
  reply: UpdatedMessage,
  received_reactions: ChatMessage['received_reactions'],
): ChatMessage {
  const { message_id, match_id, sender_type, sender_id, type, contents, timestamp } = reply;
  const sender = { sender_type, sender_id };
  return { message_id, match_id, ...sender, type, contents, timestamp, received_reactions };
}

/**
 * A bubble's own copy of a voice note or photo that costs gems. Copies from the list, the poll and
 * the user's actions overtake each other; it keeps the one that has come furthest.
 */
export class PaidMessage extends Store<{ message: ChatMessage }> {
  private host: PaidMessageHost = {};
  private isOpen = false;
  private readonly poll = new Poll(
    () => this.look(),
    () => (this.isGenerating ? UNLOCK_POLL_INTERVAL_MS : null),
  );

  constructor(
    message: ChatMessage,
    private readonly server: Pick<typeof APIService, 'fetchSingleMessage'>,
  ) {
    super({ message });
  }

  get matchId(): string {
    return this.host.matchId ?? this.get().message.match_id;
  }

  setHost(host: PaidMessageHost): void {
    this.host = host;
  }

  /** For as long as the bubble shows. Returns the function that closes it. */
  open(): () => void {
    this.isOpen = true;
    this.poll.open();
    return () => {
      this.isOpen = false;
      this.poll.close();
    };
  }

  acceptMessageUpdate(update: ChatMessage): boolean {
    const held = this.get().message;
    const isBehind =
      update.message_id === held.message_id &&
      isUnlockStatusRegression(unlockStatusOf(held), unlockStatusOf(update));
    if (!isBehind) this.hold(update);
    return !isBehind;
  }

  /** Always counts: an expired or rejected note can be paid for again, and then starts over. */
  takeReply(reply: UpdatedMessage): void {
    const message = toChatMessage(reply, this.get().message.received_reactions);
    this.hold(message);
    this.host.onMessageUpdated?.(message);
  }

  /** For an answer whose reply was lost: takes the server's copy, if that has moved on. */
  async findAnswer(answered = this.get().message): Promise<boolean> {
    const found = await this.read();
    if (!found || unlockStatusOf(found) === unlockStatusOf(answered)) return false;
    this.takeReply(found);
    return true;
  }

  /** The address of a voice note expires. Never fails. */
  readonly refreshAudioUrl = async (): Promise<string | undefined> => {
    const fresh = await this.read().catch(() => undefined);
    if (!fresh?.contents.audio_url) return undefined;
    if (this.acceptMessageUpdate(fresh)) this.host.onMessageUpdated?.(fresh);
    return fresh.contents.audio_url;
  };

  private get isGenerating(): boolean {
    return unlockStatusOf(this.get().message) === 'generating';
  }

  private hold(message: ChatMessage): void {
    const wasGenerating = this.isGenerating;
    this.set({ message });
    if (this.isGenerating === wasGenerating) return;
    this.poll.reschedule();
    if (wasGenerating && isRefunded(unlockStatusOf(message))) this.host.onRefunded?.();
  }

  private async look(): Promise<void> {
    const found = await this.read();
    if (!found || !this.isOpen || !this.isGenerating || !this.acceptMessageUpdate(found)) return;
    this.host.onMessageUpdated?.(found);
    if (isTerminalUnlockStatus(unlockStatusOf(found))) this.host.onFound?.(found);
  }

  private read(): Promise<ChatMessage | undefined> {
    return this.server.fetchSingleMessage(this.matchId, this.get().message.message_id);
  }
}
