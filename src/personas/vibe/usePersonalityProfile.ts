import { useIsFocused } from '@react-navigation/native';
import { skipToken, useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { APIService } from '@/api/apiService';
import type { Id } from '@/api/types';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';

import { personaKeys } from '../keys';
import { ASKED_ONCE, useRepeatedRead } from '../personaQueries';

async function fetchProfile(personaId: Id) {
  const session = APIService.sessionSignal;
  try {
    return await APIService.getPersonalityProfile(personaId);
  } catch (error) {
    if (!session.aborted) logger.error('Failed to fetch personality profile', error, { personaId });
    throw error;
  }
}

/** The server words it in the app's language: a new one is asked for once the tab is seen again. */
export function usePersonalityProfile(personaId?: Id | null) {
  const { language } = useTranslation().i18n;
  const [seenIn, setSeenIn] = useState(language);
  if (useIsFocused() && seenIn !== language) setSeenIn(language);

  const profile = useQuery({
    ...ASKED_ONCE,
    queryKey: personaKeys.personality(personaId, seenIn),
    queryFn: personaId ? () => fetchProfile(personaId) : skipToken,
  });
  useRepeatedRead(profile);
  return profile;
}
