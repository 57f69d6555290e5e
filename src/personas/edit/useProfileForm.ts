import { useEffect, useState } from 'react';

import { APIService } from '@/api/apiService';
import { extractErrorMessage } from '@/api/errorText';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';

import type { Persona, PersonaUpdate } from '../types';

import { differs, formOf, updateOf, type ProfileForm } from './profileForm';

/** Never fails: the form tells of its own failures. */
export type SaveProfile = () => Promise<void>;

export interface ProfileFormHost {
  persona: Persona;
  onSave?: (body: PersonaUpdate) => Promise<void>;
  onSaveSuccess?: () => void;
  onDirtyChange?: (isDirty: boolean) => void;
  onSubmittingChange?: (isSubmitting: boolean) => void;
  /** For a host with a save button of its own. The last one that it got is the valid one. */
  onSaveRef?: (save: SaveProfile) => void;
}

export function useProfileForm(host: ProfileFormHost) {
  const { persona, onSave, onSaveSuccess, onDirtyChange, onSubmittingChange, onSaveRef } = host;
  const { t } = useTranslation();
  // Without edits the form follows the persona. With them, a reload takes nothing away.
  const [edited, setEdited] = useState<ProfileForm | null>(null);
  const [isSaving, setIsSaving] = useState(false);
  if (edited && !differs(edited, persona)) setEdited(null);
  const form = edited ?? formOf(persona);
  const isDirty = edited !== null;

  const change = (fields: Partial<ProfileForm>) =>
    setEdited((current) => ({ ...(current ?? formOf(persona)), ...fields }));

  const markSaving = (isRunning: boolean) => {
    setIsSaving(isRunning);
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
      await onSave?.(updateOf(form, persona));
      setEdited(null);
      if (!session.aborted) onSaveSuccess?.();
    } catch (error) {
      if (session.aborted) return;
      void showAlert(t('common.errorTitle'), extractErrorMessage(error, t('profile.saveError')));
    } finally {
      markSaving(false);
    }
  };

  useEffect(() => onDirtyChange?.(isDirty), [onDirtyChange, isDirty]);
  useEffect(() => onSaveRef?.(save));

  return { form, isDirty, isSaving, change, save };
}
