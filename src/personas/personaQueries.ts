import { queryOptions, type QueryClient } from '@tanstack/react-query';

import { APIService } from '@/api/apiService';
import { isTransient } from '@/api/failures';
import { StorageService } from '@/api/storage';

import { personaKeys } from './keys';
import type { Persona } from './types';

/** The server answers an upload before it has made the picture ready. */
const AVATAR_PROCESSING_MS = 12_000;

/** For what is read anew by each component that shows it, and then only at the player's wish. */
export const ASKED_ONCE = {
  staleTime: 0,
  gcTime: 0,
  retry: false,
  refetchOnWindowFocus: false,
  refetchOnReconnect: false,
} as const;

export const personasQuery = queryOptions({
  queryKey: personaKeys.list,
  queryFn: async () => {
    const { personas } = await APIService.getPersonas();
    const activeId = await StorageService.getActivePersonaId();
    return { personas, activeId };
  },
  staleTime: 0,
  retry: false,
});

export const accountQuery = queryOptions({
  queryKey: personaKeys.account,
  queryFn: () => APIService.getCurrentUser(),
  staleTime: 0,
  retry: false,
});

/**
 * Where only the reply got lost, the list shows it. A second try would make a second persona,
 * or change a birthday that is locked by now.
 */
export async function writePersonas(
  cache: QueryClient,
  write: () => Promise<unknown>,
  isResult: (persona: Persona) => boolean,
): Promise<void> {
  const session = APIService.sessionSignal;
  try {
    await write();
  } catch (error) {
    if (session.aborted || !isTransient(error)) throw error;
    const list = await cache.fetchQuery(personasQuery).catch(() => null);
    if (!list?.personas.some(isResult)) throw error;
  }
}

/** Outlasts the screen of the upload: the profile beneath it shows the picture too. */
export function reloadForNewAvatar(cache: QueryClient): void {
  const session = APIService.sessionSignal;
  setTimeout(() => {
    if (!session.aborted) void cache.prefetchQuery(personasQuery);
  }, AVATAR_PROCESSING_MS);
}
