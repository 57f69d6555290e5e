/*
 * Query options for the player's active draft, own characters and one creator's profile, pairing a
 * cache key with its API call under one shared stale time.
 */
import { queryOptions } from '@tanstack/react-query';

import { isNotFound } from '@/api/failures';

import { characterCreationApi } from './characterCreationApi';
import { CREATION_STALE_MS, creationKeys } from './keys';

export const activeDraftQuery = queryOptions({
  queryKey: creationKeys.activeDraft,
  queryFn: characterCreationApi.getActiveDraft,
  staleTime: CREATION_STALE_MS,
});

export const myCharactersQuery = queryOptions({
  queryKey: creationKeys.myCharacters,
  queryFn: characterCreationApi.getMyCharacters,
  staleTime: CREATION_STALE_MS,
});

export const creatorProfileQuery = (handle: string) =>
  queryOptions({
    queryKey: creationKeys.creatorProfile(handle),
    queryFn: () => characterCreationApi.getCreatorProfile(handle),
    staleTime: CREATION_STALE_MS,
    // retries starts at 0, so other failures get two further attempts, while a not-found answer is
    // reported at once.
    retry: (retries, failure) => !isNotFound(failure) && retries < 2,
  });
