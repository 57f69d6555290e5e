import { useQuery } from '@tanstack/react-query';
import { useCallback, useEffect, useState } from 'react';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { useAppRefresh } from '@/ui/useAppForeground';

import { personasQuery } from '../personaQueries';

/**
 * Only a load that was asked for here shows as loading or as failed. Whoever else renews the list does
 * so unseen, and leaves the form where it is.
 */
export function useActivePersona() {
  const { t } = useTranslation();
  const { data, refetch } = useQuery({ ...personasQuery, enabled: false });
  const [status, setStatus] = useState<'loading' | 'failed' | 'loaded'>('loading');

  const loadActivePersona = useCallback(async () => {
    const session = APIService.sessionSignal;
    setStatus('loading');
    const { error } = await refetch();
    if (session.aborted) return;
    if (error) logger.error('Failed to load persona:', error);
    setStatus(error ? 'failed' : 'loaded');
  }, [refetch]);

  // eslint-disable-next-line react-hooks/set-state-in-effect -- a new language brings the spinner back
  useEffect(() => void loadActivePersona(), [loadActivePersona, t]);
  useAppRefresh(() => {
    if (status === 'failed') void loadActivePersona();
  }, [status, loadActivePersona]);

  const persona = data?.active;
  const explain = () => {
    if (status === 'failed') return t('settings.loadProfileError');
    if (persona) return null;
    return t(data?.activeId ? 'settings.activePersonaNotFound' : 'settings.noActivePersona');
  };

  return { persona, isLoading: status === 'loading', error: explain(), loadActivePersona };
}
