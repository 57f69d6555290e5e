import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useRef, useState } from 'react';

import { APIService } from '@/api/apiService';
import { useTranslation } from '@/i18n/translator';
import { toastManager } from '@/ui/toastManager';
import { useBusy } from '@/ui/useBusy';

import { holds } from '../edit/profileForm';
import type { SaveProfile } from '../edit/useProfileForm';
import { personaKeys } from '../keys';
import { PersonaEventEmitter } from '../personaEvents';
import { reloadForNewAvatar, writePersonas } from '../personaQueries';
import type { PersonaUpdate } from '../types';

import { useActivePersona } from './useActivePersona';

/** The screen's side of the profile form: its persona, its way to the server and its save button. */
export function useProfileEditing() {
  const { t } = useTranslation();
  const cache = useQueryClient();
  const active = useActivePersona();
  const { persona, loadActivePersona } = active;
  const [isDirty, onDirtyChange] = useState(false);
  const [isSubmitting, onSubmittingChange] = useState(false);
  const { run } = useBusy();

  const registeredSave = useRef<SaveProfile>(undefined);
  const onSaveRef = useCallback((save: SaveProfile) => {
    registeredSave.current = save;
  }, []);

  const handleSaveProfile = async (body: PersonaUpdate) => {
    if (!persona) return;
    const { persona_id, interested_genders } = persona;
    await writePersonas(
      cache,
      () => APIService.updatePersona(persona_id, body),
      (stored) => stored.persona_id === persona_id && holds(stored, body),
    );
    void cache.invalidateQueries({ queryKey: personaKeys.persona(persona_id) });
    if (body.interested_genders && String(body.interested_genders) !== String(interested_genders)) {
      PersonaEventEmitter.emitPreferencesChanged();
    }
    await loadActivePersona();
  };

  return {
    ...active,
    isDirty,
    isSubmitting,
    save: () => run(async () => registeredSave.current?.()),
    form: {
      onSave: handleSaveProfile,
      onSaveSuccess() {
        toastManager.show('success', { text1: t('settings.profileSaved') });
        onDirtyChange(false);
      },
      onAvatarUpload: () => reloadForNewAvatar(cache),
      onDirtyChange,
      onSubmittingChange,
      onSaveRef,
    },
  };
}
