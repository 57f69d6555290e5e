import { useEffect, useState } from 'react';

import { APIService } from '@/api/apiService';
import { extractErrorMessage } from '@/api/errorText';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';

import type { Persona, PersonaUpdate } from '../types';

import { editsIn, updateOf, withEdits, type ProfileEdits } from './profileForm';

/** Never fails: the form tells of its own failures. */
export type SaveProfile = () => Promise<void>;

export interface ProfileFormHost {
  persona: Persona;
  /** As the server has it by now, where that can be read: another device may have changed it. */
  readPersona?: () => Promise<Persona | undefined>;
  onSave?: (body: PersonaUpdate) => Promise<void>;
  onSaveSuccess?: () => void;
  onDirtyChange?: (isDirty: boolean) => void;
  onSubmittingChange?: (isSubmitting: boolean) => void;
  /** As it was told last, maybe by an earlier form. */
  isSubmitting?: boolean;
  /** For a host with a save button of its own. The last one that it got is the valid one. */
  onSaveRef?: (save: SaveProfile) => void;
}

export function useProfileForm(host: ProfileFormHost) {
  const { persona, readPersona, onSave, onSaveSuccess } = host;
  const { onDirtyChange, onSubmittingChange, onSaveRef } = host;
  const { t } = useTranslation();
  const [edits, setEdits] = useState<ProfileEdits>({});
  const [isOwnSaveRunning, setIsOwnSaveRunning] = useState(false);
  const isSaving = isOwnSaveRunning || Boolean(host.isSubmitting);
  const form = withEdits(persona, edits);
  const unsaved = editsIn(form, persona);
  const isDirty = Object.keys(unsaved).length > 0;
  // What the server has by now is no edit, or it would come back once another device changes it.
  if (Object.keys(unsaved).length < Object.keys(edits).length) setEdits(unsaved);

  const change = (fields: ProfileEdits) =>
    setEdits((current) => editsIn({ ...withEdits(persona, current), ...fields }, persona));

  const markSaving = (isRunning: boolean) => {
    setIsOwnSaveRunning(isRunning);
    onSubmittingChange?.(isRunning);
  };

  const save: SaveProfile = async () => {
    if (!form.name.trim()) {
      void showAlert(t('profile.validationErrorTitle'), t('profile.nameRequired'));
      return;
    }
    const session = APIService.sessionSignal;
    markSaving(true);
    try {
      const stored = (await readPersona?.()) ?? persona;
      if (session.aborted) return;
      await onSave?.(updateOf(withEdits(stored, edits), stored));
      setEdits({});
      if (!session.aborted) onSaveSuccess?.();
    } catch (error) {
      if (session.aborted) return;
      // As they were sent: if only the reply was lost, equal texts show that the server has them.
      change({ name: form.name.trim(), bio: form.bio.trim() });
      void showAlert(t('common.errorTitle'), extractErrorMessage(error, t('profile.saveError')));
    } finally {
      markSaving(false);
    }
  };

  useEffect(() => onDirtyChange?.(isDirty), [onDirtyChange, isDirty]);
  useEffect(() => onSaveRef?.(save));

  return { form, isDirty, isSaving, change, save };
}
