/*
 * Runs the start-up comparison between the stored preference, the language last set in the system
 * and what the system holds now. Each row seeds the records and the sandbox device, lets the
 * reconciliation finish under fake timers, then compares the returned state, the system's
 * languages and the stored records.
 */
import { AppState } from 'react-native';

import type { LanguageCode } from '@/i18n/languages';
import { keyValueStore } from '@/platform/keyValueStore';
import { pass } from '@/testing/clock';

import { reconcileWithOsLocale } from './osReconciliation';
import { RECORDS } from './records';
import type { Preference } from './state';

interface Start {
  preference: Preference;
  /** What the app last set in the system. */
  synced?: LanguageCode;
  pending?: LanguageCode;
  /** What the system holds now. */
  os: string[];
  /**
   * Leaves out the `bridgeBooted` mark, so that an empty system with nothing synced gets the
   * choice written to it.
   */
  isFirst?: boolean;
}

interface Outcome {
  preference: Preference;
  osLocale: LanguageCode | null;
  os: string[];
}

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
});
afterEach(() => jest.useRealTimers());

// The order of checks decides the rows. With `fr` synced, `ja` pending and `de` in the system, the
// signal differs from the synced code, so the pending write is dropped and `de` adopted. In the
// last row `es-ES` is not available, so the empty system is not taken for a clearing and `fr`
// stays recorded.
it.each<[string, Start, Outcome]>([
  [
    'an app that learns to talk to the system tells it the choice',
    { preference: 'fr', os: [], isFirst: true },
    { preference: 'fr', osLocale: 'fr', os: ['fr'] },
  ],
  [
    'a language chosen in the system settings becomes the choice',
    { preference: 'fr', synced: 'fr', os: ['ja-JP'] },
    { preference: 'ja', osLocale: 'ja', os: ['ja-JP'] },
  ],
  [
    'a language cleared in the system settings means: follow the device',
    { preference: 'fr', synced: 'fr', os: [] },
    { preference: 'system', osLocale: null, os: [] },
  ],
  [
    'a write that waited is made',
    { preference: 'ja', synced: 'fr', pending: 'ja', os: ['fr'] },
    { preference: 'ja', osLocale: 'ja', os: ['ja'] },
  ],
  [
    'a write that waited gives way to a newer choice in the system settings',
    { preference: 'ja', synced: 'fr', pending: 'ja', os: ['de'] },
    { preference: 'de', osLocale: 'de', os: ['de'] },
  ],
  [
    'a system left behind by a lost write follows the choice',
    { preference: 'ja', synced: 'fr', os: ['fr'] },
    { preference: 'ja', osLocale: 'ja', os: ['ja'] },
  ],
  [
    'a choice that the installed app does not know clears the old one from the system',
    { preference: 'pt-BR', synced: 'fr', os: ['fr'] },
    { preference: 'pt-BR', osLocale: null, os: [] },
  ],
  [
    'a language that is not on offer is left until the server has spoken',
    { preference: 'es-ES', synced: 'fr', os: [] },
    { preference: 'es-ES', osLocale: 'fr', os: [] },
  ],
])('%s', async (_name, start, outcome) => {
  // Records outlast a row, and one without `synced` or `pending` must read null.
  await keyValueStore.removeMany(Object.values(RECORDS));
  const records = {
    [RECORDS.osLocale]: start.synced,
    [RECORDS.pendingOsWrite]: start.pending,
    [RECORDS.bridgeBooted]: start.isFirst ? undefined : 'v1',
  };
  for (const [key, value] of Object.entries(records)) {
    if (value) await keyValueStore.set(key, value);
  }
  sandboxDevice.osLanguages = start.os;

  // Not awaited yet: a step that waits on a timer can only end once `pass` moves the clock.
  const settled = reconcileWithOsLocale(start.preference);
  await pass(5000);
  expect({ ...(await settled), os: sandboxDevice.osLanguages }).toEqual(outcome);
  expect(await keyValueStore.get(RECORDS.osLocale)).toBe(outcome.osLocale);
  // Holds for each row: a pending write is cleared by being made or by being dropped.
  expect(await keyValueStore.get(RECORDS.pendingOsWrite)).toBeNull();
});
