import { useFocusEffect } from '@react-navigation/native';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useCallback } from 'react';

import { characterCreationApi } from '@/creation/characterCreationApi';
import { CREATION_STALE_MS, creationKeys } from '@/creation/keys';

/** Read again at each focus: the player may be coming back from the wizard. */
export function useActiveDraft() {
  const cache = useQueryClient();
  const { data } = useQuery({
    queryKey: creationKeys.activeDraft,
    queryFn: characterCreationApi.getActiveDraft,
    staleTime: CREATION_STALE_MS,
  });
  useFocusEffect(
    useCallback(
      () => void cache.invalidateQueries({ queryKey: creationKeys.activeDraft }),
      [cache],
    ),
  );
  return data ?? null;
}
