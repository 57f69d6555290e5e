import { useFocusEffect } from '@react-navigation/native';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useCallback } from 'react';

import { creationKeys } from '@/creation/keys';
import { activeDraftQuery } from '@/creation/queries';

/** Read again at each focus: the player may be coming back from the wizard. */
export function useActiveDraft() {
  const cache = useQueryClient();
  const { data } = useQuery(activeDraftQuery);
  useFocusEffect(
    useCallback(
      () => void cache.invalidateQueries({ queryKey: creationKeys.activeDraft }),
      [cache],
    ),
  );
  return data ?? null;
}
