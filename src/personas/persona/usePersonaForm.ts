/*
 * Keeps the answers of the persona form and saves them: a check comes first, then onSave, and the
 * form closes only once that has succeeded.
 */
import { useState } from 'react';

import { APIService } from '@/api/apiService';
import { extractErrorMessage } from '@/api/errorText';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { useBusy } from '@/ui/useBusy';

import type { Persona } from '../types';

import { bodyOf, complaintAbout, formOf, type PersonaBody, type PersonaForm } from './form';

export interface PersonaFormOptions {
  visible: boolean;
  /** Without one, the form creates a persona. */
  persona?: Persona;
  onClose: () => void;
  /** A rejection is shown, and the form stays as it is. */
  onSave: (body: PersonaBody) => Promise<void>;
}

export function usePersonaForm({ visible, persona, onClose, onSave }: PersonaFormOptions) {
  const { t } = useTranslation();
  const { isBusy: isSaving, run } = useBusy();
  const [form, setForm] = useState(() => formOf(persona));
  // What the answers were last filled for. Opening, closing or another persona object refills them
  // during the render, before old answers can appear, and drops what wasn't saved. Both states
  // must be set together: with the old filledFor, the condition would hold again in each render.
  const [filledFor, setFilledFor] = useState({ visible, persona });
  if (filledFor.visible !== visible || filledFor.persona !== persona) {
    setFilledFor({ visible, persona });
    setForm(formOf(persona));
  }

  const change = (fields: Partial<PersonaForm>) => setForm((before) => ({ ...before, ...fields }));

  const handleSave = () =>
    run(async () => {
      const complaint = complaintAbout(form, !persona);
      if (complaint) return void showAlert(t('persona.validationError'), t(complaint));
      // Taken before the wait, so that it belongs to the session that began the save. If that has
      // ended, its error isn't shown.
      const session = APIService.sessionSignal;
      try {
        await onSave(bodyOf(form));
        onClose();
      } catch (error) {
        if (session.aborted) return;
        void showAlert(t('common.errorTitle'), extractErrorMessage(error, t('persona.saveError')));
      }
    });

  return { form, change, handleSave, isSaving };
}
