import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useRef, useState } from 'react';

import { waitAtMost } from '@/core/timeLimit';
import { useTranslation } from '@/i18n/translator';
import { toastManager } from '@/ui/toastManager';
import { useBusy } from '@/ui/useBusy';

import type { SaveProfile } from '../edit/useProfileForm';
import { personasQuery, reloadForNewAvatar, usePersonaSaving } from '../personaQueries';
import type { PersonaUpdate } from '../types';

import { useActivePersona } from './useActivePersona';

const NEWS_WAIT_MS = 3000;

/** The screen's side of the profile form: its persona, its way to the server and its save button. */
export function useProfileEditing() {
  const { t } = useTranslation();
  const cache = useQueryClient();
  const { savePersona } = usePersonaSaving();
  const active = useActivePersona();
  const { persona, loadActivePersona } = active;
  const [isDirty, onDirtyChange] = useState(false);
  const [isSubmitting, onSubmittingChange] = useState(false);
  const { run } = useBusy();
  const [hasSaved, setHasSaved] = useState(false);

  const registeredSave = useRef<SaveProfile>(undefined);
  const onSaveRef = useCallback((save: SaveProfile) => {
    registeredSave.current = save;
  }, []);

  const readPersona = async () => {
    await waitAtMost(NEWS_WAIT_MS, cache.prefetchQuery(personasQuery));
    // What comes later would be older than the save that follows.
    void cache.cancelQueries({ queryKey: personasQuery.queryKey });
    return cache.getQueryData(personasQuery.queryKey)?.active;
  };

  const handleSaveProfile = async (body: PersonaUpdate) => {
    if (!persona) return;
    await savePersona(persona, body);
    setHasSaved(true);
    await loadActivePersona();
  };

  return {
    ...active,
    isDirty,
    isSubmitting,
    save: () => run(async () => registeredSave.current?.()),
    form: {
      hasSaved,
      readPersona,
      onSave: handleSaveProfile,
      onSaveSuccess() {
        toastManager.show('success', { text1: t('settings.profileSaved') });
        onDirtyChange(false);
      },
      onAvatarUpload: () => reloadForNewAvatar(cache),
      onDirtyChange,
      onSubmittingChange,
      isSubmitting,
      onSaveRef,
    },
  };
}
