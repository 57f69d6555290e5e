import { AppState } from 'react-native';

import { perSession } from '@/account/perSession';
import { APIService } from '@/api/apiService';
import { hasElapsed } from '@/core/hasElapsed';
import { logger } from '@/core/logger';
import { navigationService } from '@/core/navigation';
import { OneShotTimer } from '@/core/oneShotTimer';

import { hasFailed, isInTheMaking } from './conversation/PhotoWatch';
import type { ChatMessage, ChatSummary } from './types';

/** How long after the chat list a push may still tell of the same photo. */
const PUSH_LAG_MS = 15_000;
/** How long a push waits for the chat list, which is read every few seconds while a photo is awaited. */
const LIST_LAG_S = 10;
const LATEST = 30;

type Tell = () => void;

/** What one character is making, and who has told of it. */
class Photos {
  /** One is in the making, as the player has asked for it or the chat list last said. */
  areDue = false;
  /** When the player last asked for one. */
  expectedAt = 0;
  /** Couple selfies whose end isn't known yet. */
  selfies = 0;
  /** What the chat held when the player last looked away from it, having seen all of it. */
  seen: readonly ChatMessage[] = [];
  /** It waits for the list, or has spoken in its place. */
  push: OneShotTimer | null = null;
  /** When the list was quicker than the push. */
  listedAt = 0;
}

/**
 * Who tells of a finished photo, so that the player hears of it once. A push and the chat list both know
 * of it: a list that is being read goes first, since its toast leads to the chat.
 */
class PhotoNews {
  private readonly byCharacter = new Map<string, Photos>();
  private listAskedAt = 0;

  /** The player has asked for one. */
  expect(characterId: string): void {
    const photos = this.of(characterId);
    photos.areDue = true;
    photos.expectedAt = Date.now();
    photos.selfies += 1;
  }

  /** The chat list is being read, and will be again in a few seconds. */
  awaitList(): void {
    this.listAskedAt = Date.now();
  }

  /** The first look at the chat list tells of nothing yet. */
  takeNote({ character_id, has_generating_image }: ChatSummary): void {
    if (has_generating_image) this.of(character_id).areDue = true;
  }

  /** Whether the list says that nothing is being made any more, whatever has come of it. */
  hasEnded({ character_id, has_generating_image }: ChatSummary): boolean {
    const photos = this.of(character_id);
    // That list can't know of it yet.
    if (photos.expectedAt > this.listAskedAt) return false;
    const wereDue = photos.areDue;
    photos.areDue = Boolean(has_generating_image);
    return wereDue && !photos.areDue;
  }

  /** In the background nobody would see the news: `lookAgain` is to bring it at the return. */
  async tellOfEnd(chat: ChatSummary, tell: Tell, lookAgain: Tell): Promise<void> {
    const photos = this.of(chat.character_id);
    const session = APIService.sessionSignal;
    // Who is in the chat sees it there, and may have left by the time that the server answers.
    const isInView = navigationService.isChatInView(chat.character_id);
    if (!(await areNews(photos, chat.match_id)) || isInView || session.aborted) return;
    if (AppState.currentState === 'background') return lookAgain();
    const { push } = photos;
    photos.push = null;
    if (push && !push.isPending) return;
    if (push) push.stop();
    else photos.listedAt = Date.now();
    tell();
  }

  tellOfPush(characterId: string, tell: Tell): void {
    const photos = this.of(characterId);
    const isKnown = !hasElapsed(PUSH_LAG_MS, photos.listedAt);
    photos.listedAt = 0;
    if (isKnown) return;
    if (!photos.areDue && photos.selfies === 0) return tell();
    const push = (photos.push ??= new OneShotTimer());
    // Second by second, since those in another app don't count: the list isn't read then.
    const waitFor = (seconds: number): void => {
      if (seconds === 0) return tell();
      push.start(1000, () =>
        waitFor(AppState.currentState === 'background' ? seconds : seconds - 1),
      );
    };
    waitFor(hasElapsed(LIST_LAG_S * 1000, this.listAskedAt) ? 0 : LIST_LAG_S);
  }

  /** The player looks away from a chat, having seen all of it. */
  see(characterId: string, messages: readonly ChatMessage[]): void {
    const photos = this.of(characterId);
    photos.seen = messages;
    photos.push?.stop();
    photos.push = null;
  }

  close(): void {
    this.byCharacter.forEach(({ push }) => push?.stop());
  }

  private of(characterId: string): Photos {
    const photos = this.byCharacter.get(characterId) ?? new Photos();
    this.byCharacter.set(characterId, photos);
    return photos;
  }
}

export const photoNews = perSession(() => new PhotoNews());

/** False when all selfies were refused, or seen in their chat. Other photos are always news. */
async function areNews(photos: Photos, matchId: string): Promise<boolean> {
  const count = photos.selfies;
  if (count === 0) return true;
  const selfies = (await readSelfies(matchId)).slice(0, count);
  // Another one may have been taken meanwhile.
  photos.selfies = Math.max(0, photos.selfies - count);
  const isUnseen = (selfie: ChatMessage) => {
    const before = photos.seen.find(({ message_id }) => message_id === selfie.message_id);
    return !before || isInTheMaking(before);
  };
  return selfies.length === 0 || selfies.some((one) => !hasFailed(one) && isUnseen(one));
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
