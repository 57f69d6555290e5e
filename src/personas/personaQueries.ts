import {
  queryOptions,
  useQueryClient,
  type QueryClient,
  type UseQueryResult,
} from '@tanstack/react-query';

import { APIService } from '@/api/apiService';
import { isTransient } from '@/api/failures';
import { StorageService } from '@/api/storage';
import { useProfileEdit } from '@/onboarding/useProfileEdit';
import { useAppRefresh } from '@/ui/useAppForeground';

import { personaKeys } from './keys';
import { PersonaEventEmitter } from './personaEvents';
import type { NewPersona, Persona, PersonaUpdate } from './types';

/** The server answers an upload before it has made the picture ready. */
export const AVATAR_PROCESSING_MS = 12_000;

/**
 * For what is read anew by each component that shows it, and then only at the player's wish or, after
 * a failure, by `useRepeatedRead`.
 */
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
    // The session may hold as a text what the list gives as a number.
    const active = personas.find(({ persona_id }) => String(persona_id) === String(activeId));
    return { personas, activeId, active };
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

/** What has failed is read again once the server is back. What is there stays as it is. */
export function useRepeatedRead({ isError, refetch }: Pick<UseQueryResult, 'isError' | 'refetch'>) {
  useAppRefresh(() => {
    // Somebody else may be waiting for a read that is under way.
    if (isError) void refetch({ cancelRefetch: false });
  }, [isError, refetch]);
}

/**
 * Where only the reply got lost, the list shows it. A second try would make a second persona,
 * or change a birthday that is locked by now.
 */
async function writePersonas(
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

/** Leaves out the time of a birthday's change, which the server may word in its own way. */
function holds(persona: Persona, { birthday_edited_at: _, ...update }: PersonaUpdate): boolean {
  const stored: PersonaUpdate = persona;
  const fields = Object.keys(update) as (keyof typeof update)[];
  return fields.every(
    (field) => update[field] === undefined || String(update[field]) === String(stored[field]),
  );
}

async function saveNewPersona(cache: QueryClient, body: NewPersona): Promise<void> {
  await writePersonas(
    cache,
    () => APIService.createPersona(body),
    ({ name }) => name === body.name,
  );
  PersonaEventEmitter.emitPreferencesChanged();
}

async function savePersona(
  cache: QueryClient,
  { persona_id, interested_genders }: Persona,
  body: PersonaUpdate,
): Promise<void> {
  await writePersonas(
    cache,
    () => APIService.updatePersona(persona_id, body),
    (stored) => stored.persona_id === persona_id && holds(stored, body),
  );
  void cache.invalidateQueries({ queryKey: personaKeys.persona(persona_id) });
  if (body.interested_genders && String(body.interested_genders) !== String(interested_genders)) {
    PersonaEventEmitter.emitPreferencesChanged();
  }
}

/** Whatever the device still has to tell of the onboarding is older than what is saved here. */
export function usePersonaSaving() {
  const cache = useQueryClient();
  const saveEdit = useProfileEdit();
  return {
    savePersona(persona: Persona, body: PersonaUpdate): Promise<void> {
      const edits = Object.entries(body).filter(
        ([field, value]) => !holds(persona, { [field]: value }),
      );
      const save = () => savePersona(cache, persona, body);
      return saveEdit(persona.persona_id, Object.fromEntries(edits), save);
    },
    saveNewPersona(body: NewPersona): Promise<void> {
      const save = () => saveNewPersona(cache, body);
      const isFirst = cache.getQueryData(personasQuery.queryKey)?.personas.length === 0;
      return isFirst ? saveEdit(null, body, save) : save();
    },
  };
}

/** Outlasts the screen of the upload: the profile beneath it shows the picture too. */
export function reloadForNewAvatar(cache: QueryClient): void {
  const session = APIService.sessionSignal;
  setTimeout(() => {
    if (!session.aborted) void cache.prefetchQuery(personasQuery);
  }, AVATAR_PROCESSING_MS);
}
