import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';

import { STORAGE_KEYS, StorageService } from '@/api/storage';
import { logger } from '@/core/logger';
import { useUnseenFeatureCreditGrant } from '@/wallet/useUnseenFeatureCreditGrant';

import type { ExploreSegment } from '../types';

import { EXPLORE_SEGMENTS } from './ExploreSegmentedControl';
import { useExploreNavigation } from './navigation';

/** Which segment a phone shows: the last one chosen, or the one that the route asks for. */
export function useSegment(isWide: boolean, askedFor?: ExploreSegment) {
  const navigation = useExploreNavigation();
  const [segment, setSegment] = useState<ExploreSegment>('tropes');
  const { hasUnseen, markSeen } = useUnseenFeatureCreditGrant('customs', 'character_creation');
  const awaitsStored = useRef(false);

  useEffect(() => {
    if (isWide) return;
    awaitsStored.current = true;
    void StorageService.get(STORAGE_KEYS.EXPLORE_LAST_SEGMENT).then((stored) => {
      const known = EXPLORE_SEGMENTS.find(({ value }) => value === stored);
      if (known && awaitsStored.current) setSegment(known.value);
    });
    return () => {
      awaitsStored.current = false;
    };
  }, [isWide]);

  const choose = useCallback(
    (next: ExploreSegment) => {
      // This choice is newer than one that is still being read.
      awaitsStored.current = false;
      setSegment(next);
      if (next === 'customs') markSeen();
      StorageService.set(STORAGE_KEYS.EXPLORE_LAST_SEGMENT, next).catch(() =>
        logger.warn('ExploreScreen: failed to persist last segment'),
      );
    },
    [markSeen],
  );

  useFocusEffect(
    useCallback(() => {
      if (!askedFor) return;
      if (!isWide) choose(askedFor);
      navigation.setParams({ initialSegment: undefined });
    }, [askedFor, isWide, choose, navigation]),
  );

  return { value: segment, onChange: choose, customsAlert: hasUnseen };
}

export type SegmentChoice = ReturnType<typeof useSegment>;
