import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';

import type { MessageLists } from '../conversation/MessageLists';
import { hasFailed, isInTheMaking } from '../conversation/PhotoWatch';
import type { ChatMessage, ChatSummary } from '../types';

const LATEST = 30;

/** How couple selfies end: the list of chats only tells that no photo is being made any more. */
export class Selfies {
  /** Of whom there is one whose end isn't known yet. */
  private readonly expected = new Set<string>();

  constructor(private readonly lists: MessageLists) {}

  expect(characterId: string): void {
    this.expected.add(characterId);
  }

  isExpected(characterId: string): boolean {
    return this.expected.has(characterId);
  }

  /** False for a selfie that was refused, or seen in its chat. Other photos are always news. */
  async isNews({ match_id, character_id }: ChatSummary): Promise<boolean> {
    if (!this.isExpected(character_id)) return true;
    const selfie = await readNewest(match_id);
    this.expected.delete(character_id);
    if (!selfie) return true;
    const seen = this.lists.seen.get(match_id)?.find((one) => one.message_id === selfie.message_id);
    return !hasFailed(selfie) && (!seen || isInTheMaking(seen));
  }
}

async function readNewest(matchId: string): Promise<ChatMessage | undefined> {
  try {
    const { messages } = await APIService.getMessages(matchId, { limit: LATEST });
    return messages.find(({ contents }) => contents.couple_selfie);
  } catch (error) {
    logger.warn('Failed to read how a selfie has ended:', error);
    return undefined;
  }
}
