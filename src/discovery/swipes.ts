import { useMemo } from 'react';

import { useUserId } from '@/account/useOwned';
import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import { APIService } from '@/api/apiService';
import { asFailure } from '@/api/failures';
import type { Id } from '@/api/types';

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
  swipe(characterId: string, direction: SwipeAction): Promise<SwipeResult>;
  superLike(characterId: string, personaId: Id): Promise<SwipeResult>;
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
      swipe: async (characterId, direction) =>
        reported(await APIService.swipeOnCharacter(characterId, direction), direction),
      superLike: async (characterId, personaId) =>
        reported(await APIService.superLikeCharacter(characterId, personaId), 'super_like'),
    };
  }, [userId, tracking]);
}
