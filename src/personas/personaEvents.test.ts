/*
 * Checks that a throwing listener doesn't stop the others, that the two events stay apart and that
 * a listener can leave.
 */
import { PersonaEventEmitter } from './personaEvents';

test('each change reaches its own listeners, past one that throws', () => {
  expectConsoleError(/^Error in persona changed listener:/);
  const heard: unknown[] = [];
  PersonaEventEmitter.onPersonaChanged(() => {
    throw new Error('broken');
  });
  const leave = PersonaEventEmitter.onPersonaChanged((id) => heard.push(id));
  PersonaEventEmitter.onPreferencesChanged(() => heard.push('preferences'));

  PersonaEventEmitter.emitPersonaChanged(7);
  PersonaEventEmitter.emitPreferencesChanged();
  leave();
  // Sent after leave(), so 8 must be missing from heard.
  PersonaEventEmitter.emitPersonaChanged(8);

  expect(heard).toEqual([7, 'preferences']);
});
