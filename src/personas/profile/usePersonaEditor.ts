import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import type { PersonaBody } from '../persona/form';
import { reloadForNewAvatar, usePersonaSaving } from '../personaQueries';
import type { Persona } from '../types';

/** The tab's side of the persona's dialog: whom it is open for, and its way to the server. */
export function usePersonaEditor(loadPersonas: () => Promise<void>) {
  const cache = useQueryClient();
  const { savePersona, saveNewPersona } = usePersonaSaving();
  const [opened, setOpened] = useState<{ persona?: Persona } | null>(null);
  const persona = opened?.persona;

  const handleSavePersona = async (body: PersonaBody) => {
    if (persona) await savePersona(persona, body);
    else await saveNewPersona({ interested_genders: [], ...body });
    await loadPersonas();
  };

  return {
    handleCreatePersona: () => setOpened({}),
    handleEditPersona: (chosen: Persona) => setOpened({ persona: chosen }),
    dialog: {
      visible: opened !== null,
      persona,
      onClose: () => setOpened(null),
      onSave: handleSavePersona,
      onAvatarUpload: () => reloadForNewAvatar(cache),
    },
  };
}
