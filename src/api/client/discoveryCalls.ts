import type {
  Character,
  ExploreCategory,
  ExploreStatus,
  ImageUnlockResult,
  SwipeAction,
  SwipeRefillResult,
  SwipeResult,
} from '@/discovery/types';

import { API_ENDPOINTS } from '../endpoints';
import type { Id } from '../types';
import { typingEtaStore } from '../typingEta';

import type { ApiClient } from './apiClient';

const { CATEGORIES, CHARACTERS, EXPLORE } = API_ENDPOINTS;

const SWIPE_TIMEOUT_MS = 30_000;

/** A new match greets the user after a while: the chat list shows it typing by then. */
function expectGreeting(reply: SwipeResult): SwipeResult {
  const { match_id, first_message_expected_at } = reply.match ?? {};
  if (match_id && first_message_expected_at) {
    typingEtaStore.setEta(match_id, first_message_expected_at, 'greeting');
  }
  return reply;
}

/** Meeting characters. */
export const discoveryCalls = (client: ApiClient) => ({
  getCategories: () => client.get<{ categories: ExploreCategory[] }>(CATEGORIES.LIST),
  getCharacters: (params: { categories?: string; limit?: number }) =>
    client.request<{ characters: Character[] }>({ url: CHARACTERS.LIST, params }),
  getCharacter: (characterId: Id) => client.get<Character>(CHARACTERS.BY_ID(characterId)),
  getSwipeDeck: (limit = 10, categoryId?: Id, popularCustoms?: boolean) =>
    client.request<{ characters: Character[] }>({
      url: CHARACTERS.SWIPE_DECK,
      params: {
        limit,
        ...(popularCustoms ? { popular_customs: true } : { category_id: categoryId }),
      },
    }),
  unlockImage: (characterId: Id, imageId: Id) =>
    client.post<ImageUnlockResult>(CHARACTERS.UNLOCK_IMAGE(characterId, imageId)),

  swipeOnCharacter: async (characterId: Id, action: SwipeAction) =>
    expectGreeting(
      await client.post<SwipeResult>(CHARACTERS.SWIPE(characterId), { action }, SWIPE_TIMEOUT_MS),
    ),
  superLikeCharacter: async (characterId: Id, personaId: Id) =>
    expectGreeting(
      await client.post<SwipeResult>(
        CHARACTERS.SUPER_LIKE(characterId),
        { persona_id: personaId },
        SWIPE_TIMEOUT_MS,
      ),
    ),

  getExploreStatus: () => client.get<ExploreStatus>(EXPLORE.STATUS),
  purchaseSwipeRefill: () =>
    client.post<SwipeRefillResult>(EXPLORE.REFILL, { payment_method: 'gems' }),
});
