import { useMemo } from 'react';

import { perSession } from '@/account/perSession';
import { useUserId } from '@/account/useOwned';
import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import { APIService } from '@/api/apiService';
import { asFailure, isTransient } from '@/api/failures';
import type { Id } from '@/api/types';
import { secretMatches } from '@/notifications/secretMatches';

import type { NewMatch, SwipeAction, SwipeResult } from './types';

export const matchOf = ({ matched, match }: SwipeResult): NewMatch | null =>
  (matched && match) || null;

/** The server has two ways to say that a character was swiped before: in a reply, and by refusing. */
export const wasSwipedBefore = (reply: SwipeResult): boolean =>
  !matchOf(reply) && reply.result === 'rejected';

export function isAlreadySwiped(failure: unknown): boolean {
  const { detail, message } = asFailure(failure);
  const text = detail ?? message;
  return typeof text === 'string' && /already swiped/i.test(text);
}

export interface Swipes {
  /** A like whose reply got lost is answered with its match, if it has made one. */
  swipe(characterId: string, direction: SwipeAction): Promise<SwipeResult>;
  superLike(characterId: string, personaId: Id): Promise<SwipeResult>;
  /** After a super like that failed: the match that it has made all the same. Never rejects. */
  recoverSuperLike(characterId: string): Promise<NewMatch | null>;
}

/** Over all decks: the characters whose like got no answer, and the matches that were told. */
const likes = perSession(() => ({
  unanswered: new Set<string>(),
  told: new Set<string>(),
  close() {},
}));

async function sendLike(characterId: string, call: Promise<SwipeResult>): Promise<SwipeResult> {
  const { unanswered, told } = likes();
  try {
    const reply = await call;
    if (reply.match) told.add(reply.match.match_id);
    return reply;
  } catch (failure) {
    if (isTransient(failure)) unanswered.add(characterId);
    throw failure;
  }
}

async function findUntoldMatch(characterId: string): Promise<SwipeResult | null> {
  const { unanswered, told } = likes();
  const list = await APIService.getChats().catch(() => null);
  const chat = list?.chats.find(({ character_id }) => character_id === characterId);
  // After a broken connection the platform may send a like again unasked, and only the refusal of
  // the second arrives: then the empty chat tells.
  if (!chat || told.has(chat.match_id) || !(unanswered.has(characterId) || chat.is_new))
    return null;
  const { match_id, character_id, character_name, avatar_url } = chat;
  told.add(match_id);
  return { matched: true, match: { match_id, character_id, character_name, avatar_url } };
}

async function like(characterId: string): Promise<SwipeResult> {
  const session = APIService.sessionSignal;
  try {
    return await sendLike(characterId, APIService.swipeOnCharacter(characterId, 'right'));
  } catch (failure) {
    const mayHaveMatched = !session.aborted && (isTransient(failure) || isAlreadySwiped(failure));
    const found = mayHaveMatched && (await findUntoldMatch(characterId));
    if (found) return found;
    throw failure;
  }
}

/** The first message of a match may come before the answer that tells of it. */
async function concealed<T>(characterId: string, call: () => Promise<T>): Promise<T> {
  const reveal = secretMatches().conceal([characterId]);
  try {
    return await call();
  } finally {
    reveal();
  }
}

/** Tells the server what the player thinks of a character, and reports the first swipe and match. */
export function useSwipes(): Swipes {
  const userId = useUserId();
  const tracking = usePostHogTracking();

  return useMemo(() => {
    function reported(reply: SwipeResult, direction: SwipeAction | 'super_like'): SwipeResult {
      if (!userId) return reply;
      void tracking.trackFirstSwipe(userId, direction);
      if (direction !== 'left' && matchOf(reply)) void tracking.trackFirstMatch(userId);
      return reply;
    }
    return {
      async swipe(characterId, direction) {
        const call =
          direction === 'right'
            ? concealed(characterId, () => like(characterId))
            : APIService.swipeOnCharacter(characterId, direction);
        return reported(await call, direction);
      },
      async superLike(characterId, personaId) {
        const reply = await concealed(characterId, () =>
          sendLike(characterId, APIService.superLikeCharacter(characterId, personaId)),
        );
        return reported(reply, 'super_like');
      },
      async recoverSuperLike(characterId) {
        const found = await concealed(characterId, () => findUntoldMatch(characterId));
        return found && matchOf(reported(found, 'super_like'));
      },
    };
  }, [userId, tracking]);
}
