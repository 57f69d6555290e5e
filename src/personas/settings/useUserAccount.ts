import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';

import { APIService } from '@/api/apiService';
import type { UserAccount } from '@/api/types';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';

import { accountQuery } from '../personaQueries';

/** Read when the screen opens, and again in each new language. */
export function useUserAccount(): UserAccount | undefined {
  const { t } = useTranslation();
  const { data, refetch } = useQuery({ ...accountQuery, enabled: false });

  useEffect(() => {
    const session = APIService.sessionSignal;
    void refetch().then(({ error }) => {
      if (error && !session.aborted) logger.error('Failed to load user data:', error);
    });
  }, [refetch, t]);

  return data;
}
