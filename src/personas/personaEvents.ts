import type { Id } from '@/api/types';
import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';

const personaChanged = new ListenerList<[personaId: Id]>('Error in persona changed listener:');
const preferencesChanged = new ListenerList('Error in preferences changed listener:');

/** Tells the screens that show characters and chats that what they loaded no longer fits. */
export const PersonaEventEmitter = {
  onPersonaChanged: personaChanged.subscribe,
  emitPersonaChanged(personaId: Id): void {
    logger.log('Persona changed event emitted:', personaId);
    personaChanged.emit(personaId);
  },

  onPreferencesChanged: preferencesChanged.subscribe,
  emitPreferencesChanged(): void {
    logger.log('Preferences changed event emitted');
    preferencesChanged.emit();
  },
};
