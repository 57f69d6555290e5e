import { hashKey, queryOptions, useQuery, type QueryClient } from '@tanstack/react-query';

import { APIService } from '@/api/apiService';
import { normalizeMatchState } from '@/api/normalizeMatchState';
import type { StaminaState } from '@/wallet/types';

import { chatKeys } from './keys';
import type { MatchState, Reported } from './types';

export const matchStateQuery = (matchId: string) =>
  queryOptions({
    queryKey: chatKeys.matchState(matchId),
    queryFn: async ({ client }) => {
      const next = await APIService.getMatchState(matchId);
      return merged(getMatchState(client, matchId), next);
    },
    enabled: matchId !== '',
  });

/** Level, strain, stamina and the running date: every reader looks at this one copy. */
export function useMatchState<T = MatchState>(matchId: string, select?: (state: MatchState) => T) {
  return useQuery({ ...matchStateQuery(matchId), select });
}

export const getMatchState = (cache: QueryClient, matchId: string) =>
  cache.getQueryData<MatchState>(chatKeys.matchState(matchId));

/** A read that was under way is given up first: it would put the old XP back. */
export async function putMatchState(
  cache: QueryClient,
  matchId: string,
  { level_up: _, ...next }: Reported<MatchState> & { level_up?: unknown },
): Promise<void> {
  const queryKey = chatKeys.matchState(matchId);
  await cache.cancelQueries({ queryKey });
  cache.setQueryData<MatchState>(queryKey, (held) => merged(held, normalizeMatchState(next)));
}

/** For a reply that tells only of the stamina. */
export async function putStamina(
  cache: QueryClient,
  matchId: string,
  stamina: StaminaState,
): Promise<void> {
  await cache.cancelQueries({ queryKey: chatKeys.matchState(matchId) });
  patchMatchState(cache, matchId, { stamina });
}

/** Until the next read or reply. Nothing happens while no state is held. */
export function patchMatchState(
  cache: QueryClient,
  matchId: string,
  change: Partial<MatchState>,
): void {
  cache.setQueryData<MatchState>(
    chatKeys.matchState(matchId),
    (held) => held && { ...held, ...change },
  );
}

/** Reads it again if anybody shows it. A failure leaves what is held. */
export const refreshMatchState = (cache: QueryClient, matchId: string): Promise<void> =>
  cache.invalidateQueries({ queryKey: chatKeys.matchState(matchId) });

/** For readers outside React. Returns the function that ends it. */
export function watchMatchState(
  cache: QueryClient,
  matchId: string,
  listener: () => void,
): () => void {
  const hash = hashKey(chatKeys.matchState(matchId));
  let seen = getMatchState(cache, matchId);
  return cache.getQueryCache().subscribe(({ query }) => {
    if (query.queryHash !== hash || query.state.data === seen) return;
    seen = getMatchState(cache, matchId);
    listener();
  });
}

/** What a reply leaves out of these three is as it was. */
const merged = (held: MatchState | undefined, next: MatchState): MatchState => ({
  ...next,
  bad_xp: next.bad_xp ?? held?.bad_xp,
  stamina: next.stamina ?? held?.stamina,
  always_narrate: next.always_narrate === undefined ? held?.always_narrate : next.always_narrate,
});
