import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';

import type { MessageLists } from '../conversation/MessageLists';
import { hasFailed, isInTheMaking } from '../conversation/PhotoWatch';
import type { ChatMessage, ChatSummary } from '../types';

const LATEST = 30;

/** How couple selfies end: the list of chats only tells that no photo is being made any more. */
export class Selfies {
  /** How many there are of each character whose end isn't known yet. */
  private readonly expected = new Map<string, number>();

  constructor(private readonly lists: MessageLists) {}

  expect(characterId: string): void {
    this.expected.set(characterId, this.countOf(characterId) + 1);
  }

  isExpected(characterId: string): boolean {
    return this.countOf(characterId) > 0;
  }

  /** False when all were refused, or seen in their chat. Other photos are always news. */
  async isNews({ match_id, character_id }: ChatSummary): Promise<boolean> {
    const count = this.countOf(character_id);
    if (count === 0) return true;
    const selfies = (await readSelfies(match_id)).slice(0, count);
    // Another one may have been taken meanwhile.
    this.expected.set(character_id, Math.max(0, this.countOf(character_id) - count));
    const seen = this.lists.seen.get(match_id) ?? [];
    const isUnseen = (selfie: ChatMessage) => {
      const before = seen.find(({ message_id }) => message_id === selfie.message_id);
      return !before || isInTheMaking(before);
    };
    return selfies.length === 0 || selfies.some((one) => !hasFailed(one) && isUnseen(one));
  }

  private countOf(characterId: string): number {
    return this.expected.get(characterId) ?? 0;
  }
}

/** Newest first; none when they can't be read. */
async function readSelfies(matchId: string): Promise<ChatMessage[]> {
  try {
    const { messages } = await APIService.getMessages(matchId, { limit: LATEST });
    return messages.filter(({ contents }) => contents.couple_selfie);
  } catch (error) {
    logger.warn('Failed to read how a selfie has ended:', error);
    return [];
  }
}
