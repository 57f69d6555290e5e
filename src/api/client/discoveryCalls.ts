import { API_ENDPOINTS } from '../endpoints';
import type { Id } from '../types';
import { typingEtaStore } from '../typingEta';

import type { ApiClient } from './apiClient';

const { CATEGORIES, CHARACTERS, EXPLORE } = API_ENDPOINTS;

const SWIPE_TIMEOUT_MS = 30_000;

interface SwipeReply {
  match?: { match_id?: string; first_message_expected_at?: string | null } | null;
}

/** A new match greets the user after a while: the chat list shows it typing by then. */
function expectGreeting<T extends SwipeReply>(reply: T): T {
  const { match_id, first_message_expected_at } = reply.match ?? {};
  if (match_id && first_message_expected_at) {
    typingEtaStore.setEta(match_id, first_message_expected_at, 'greeting');
  }
  return reply;
}

/** Meeting characters. */
export const discoveryCalls = (client: ApiClient) => ({
  getCategories: <T>() => client.get<T>(CATEGORIES.LIST),
  getCharacters: <Character>(params: { categories?: string; limit?: number }) =>
    client.request<{ characters: Character[] }>({ url: CHARACTERS.LIST, params }),
  getCharacter: <Character>(characterId: Id) =>
    client.get<Character>(CHARACTERS.BY_ID(characterId)),
  getSwipeDeck: <Character>(limit = 10, categoryId?: Id, popularCustoms?: boolean) =>
    client.request<{ characters: Character[] }>({
      url: CHARACTERS.SWIPE_DECK,
      params: {
        limit,
        ...(popularCustoms ? { popular_customs: true } : { category_id: categoryId }),
      },
    }),
  unlockImage: <T>(characterId: Id, imageId: Id) =>
    client.post<T>(CHARACTERS.UNLOCK_IMAGE(characterId, imageId)),

  swipeOnCharacter: async <T extends SwipeReply>(characterId: Id, action: 'left' | 'right') =>
    expectGreeting(
      await client.post<T>(CHARACTERS.SWIPE(characterId), { action }, SWIPE_TIMEOUT_MS),
    ),
  superLikeCharacter: async <T extends SwipeReply>(characterId: Id, personaId: Id) =>
    expectGreeting(
      await client.post<T>(
        CHARACTERS.SUPER_LIKE(characterId),
        { persona_id: personaId },
        SWIPE_TIMEOUT_MS,
      ),
    ),

  getExploreStatus: <T>() => client.get<T>(EXPLORE.STATUS),
  purchaseSwipeRefill: <T>() => client.post<T>(EXPLORE.REFILL, { payment_method: 'gems' }),
});
