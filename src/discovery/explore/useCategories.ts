/*
 * Fetches the explore categories, words their labels for this player and sorts them into tropes
 * and genres. The labels depend on the interests of the active persona, so a second query follows
 * the persona's id, which is read from storage at first and then taken from change events. New
 * data, another language or other interests lead to a new grouping.
 */
import { skipToken, useQuery } from '@tanstack/react-query';
import { useEffect, useMemo, useState } from 'react';

import { APIService } from '@/api/apiService';
import { StorageService } from '@/api/storage';
import type { Id } from '@/api/types';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { personaKeys } from '@/personas/keys';
import { PersonaEventEmitter } from '@/personas/personaEvents';
import { usePersonaNews } from '@/personas/usePersonaNews';

import { categoryLabel, isGenreKey } from '../categories';
import type { ExploreCategory } from '../types';

export interface Partition {
  tropes: ExploreCategory[];
  genres: ExploreCategory[];
}

/**
 * Keeps the given order within each group. Whatever has no genre key counts as a trope, so no
 * category is lost.
 */
export function partitionCategories(categories: ExploreCategory[]): Partition {
  const groups: Partition = { tropes: [], genres: [] };
  for (const category of categories) {
    groups[isGenreKey(category.key) ? 'genres' : 'tropes'].push(category);
  }
  return groups;
}

/** The server's categories, with the labels that this player sees. */
export function useCategories() {
  const { t } = useTranslation();
  const interests = useInterests();
  const { data, status, isFetching, refetch } = useQuery({
    queryKey: ['categories'],
    queryFn: () => APIService.getCategories(),
  });
  usePersonaNews(refetch);

  // Both groups are empty until the data has come, so a caller needs `status` to tell loading from
  // a list without categories.
  const groups = useMemo(
    () =>
      partitionCategories(
        (data?.categories ?? []).map(({ id, key, label }) => ({
          id,
          key,
          label: categoryLabel(key, t, label, interests),
        })),
      ),
    [data, t, interests],
  );
  return { groups, status, isFetching, refetch };
}

function useInterests() {
  const [personaId, setPersonaId] = useState<Id | null>(null);

  useEffect(() => {
    StorageService.getActivePersonaId().then(
      // A change that was announced meanwhile is newer.
      (stored) => setPersonaId((announced) => announced ?? stored),
      () => logger.warn('ExploreScreen: failed to read active persona id'),
    );
    // Subscribed before the read from storage can answer, so no change slips in between. What it
    // returns is the effect's cleanup.
    return PersonaEventEmitter.onPersonaChanged(setPersonaId);
  }, []);

  // `skipToken` holds the query back while no persona is known; the interests are then undefined,
  // as they are while a persona first loads. A loaded one counts as fresh for a minute.
  return useQuery({
    queryKey: personaKeys.persona(personaId),
    queryFn: personaId === null ? skipToken : () => APIService.getPersona(personaId),
    staleTime: 60_000,
  }).data?.interested_genders;
}
