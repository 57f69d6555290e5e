import { useFocusEffect } from '@react-navigation/native';
import { skipToken, useQuery } from '@tanstack/react-query';
import { useCallback, useState } from 'react';

import { APIService } from '@/api/apiService';
import { extractErrorMessage } from '@/api/errorText';
import type { Id } from '@/api/types';
import { logger } from '@/core/logger';
import { translator } from '@/i18n/translator';
import { useNotifications } from '@/notifications/NotificationProvider';
import { showAlert } from '@/ui/alerts';

import { personaKeys } from '../keys';
import { accountQuery, ASKED_ONCE, personasQuery, useRepeatedRead } from '../personaQueries';

/** Read again at every visit of the tab. A failure leaves the record that there was. */
export function useAccount() {
  const { data: user, isError, refetch } = useQuery({ ...accountQuery, enabled: false });
  useRepeatedRead({ isError, refetch });

  const loadUserData = useCallback(async () => {
    const session = APIService.sessionSignal;
    const { error } = await refetch();
    if (error && !session.aborted) {
      const message = extractErrorMessage(error, translator.t('profile.loadProfileError'));
      await showAlert(translator.t('common.errorTitle'), message);
    }
  }, [refetch]);
  useFocusEffect(useCallback(() => void loadUserData(), [loadUserData]));

  return user;
}

/**
 * Read again at every visit of the tab. A failure leaves the list that there was. Whoever else renews
 * the list does so unseen: the spinner would take an open radar away.
 */
export function usePersonas() {
  const { data, isError, refetch } = useQuery({ ...personasQuery, enabled: false });
  const [isFetching, setFetching] = useState(true);
  useRepeatedRead({ isError, refetch });

  const loadPersonas = useCallback(async () => {
    const session = APIService.sessionSignal;
    setFetching(true);
    const { error } = await refetch();
    setFetching(false);
    if (error && !session.aborted) logger.error('Failed to load personas:', error);
  }, [refetch]);
  useFocusEffect(useCallback(() => void loadPersonas(), [loadPersonas]));

  const { personas = [], activeId, active } = data ?? {};
  return { personas, activeId, active, isFetching, isError, loadPersonas };
}

export function useDatingState(personaId?: Id | null) {
  const { data, isFetching, isError, refetch } = useQuery({
    ...ASKED_ONCE,
    queryKey: personaKeys.datingState(personaId),
    queryFn: personaId ? () => APIService.getDatingPersonaState(personaId) : skipToken,
  });
  useRepeatedRead({ isError, refetch });
  return {
    datingState: isError ? null : (data ?? null),
    isLoading: isFetching,
    loadError: isError,
    onRetry: () => void refetch(),
  };
}

/** Takes the dot off the tab at every visit. */
export function useMarkSeen(personaId?: Id | null): void {
  const clear = useNotifications((centre) => centre.clearProfileUnseenContent);
  useFocusEffect(
    useCallback(() => {
      if (personaId) void clear(personaId);
    }, [clear, personaId]),
  );
}
