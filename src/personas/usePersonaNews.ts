import { useEffect } from 'react';

import { PersonaEventEmitter } from './personaEvents';

/** Calls `reload` when another persona or other preferences have made what was loaded unfit. */
export function usePersonaNews(reload: () => unknown): void {
  useEffect(() => PersonaEventEmitter.onPersonaChanged(() => void reload()), [reload]);
  useEffect(() => PersonaEventEmitter.onPreferencesChanged(() => void reload()), [reload]);
}
