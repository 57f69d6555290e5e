/*
 * Checks which decision can be recovered from two stored texts, the decision itself and the buffer
 * it was made of, and that one failing listener doesn't silence the next. Reads run on the shared
 * key value store, with emptyStore before each test.
 */
import { keyValueStore } from '@/platform/keyValueStore';

import { emptyStore, fakeSurroundings } from './fakeSurroundings';
import { AttributionSignalEmitter, readAfInstallDecision } from './signals';

/**
 * Written out instead of imported, so a changed key fails here; phones would no longer find what
 * they had stored.
 */
const [BUFFER, DECISION] = ['@af_install_attribution', '@af_install_decision'];
const [MONDAY, TUESDAY] = ['2026-03-02T00:00:00.000Z', '2026-03-03T00:00:00.000Z'];
const data = { af_status: 'Non-organic', media_source: 'buffered' };
const buffer = (received_at: string) => JSON.stringify({ v: 2, received_at, data });
const legacy = JSON.stringify(data);
const decision = (received_at?: string) => JSON.stringify({ media_source: 'stored', received_at });
const present = (media_source: string, received_at: string) => ({
  kind: 'present',
  decision: { media_source, received_at },
});

beforeEach(emptyStore);

// An empty text counts as nothing stored. Of two times the later wins and a tie keeps the stored
// decision; a buffer without a time loses to any dated decision and alone is dated 1970.
test.each([
  ['nothing', '', '', { kind: 'absent' }],
  ['a newer buffer', decision(MONDAY), buffer(TUESDAY), present('buffered', TUESDAY)],
  ['its own buffer', decision(MONDAY), buffer(MONDAY), present('stored', MONDAY)],
  ['a legacy buffer', decision(MONDAY), legacy, present('stored', MONDAY)],
  ['a legacy buffer alone', '', legacy, present('buffered', '1970-01-01T00:00:00.000Z')],
  ['a broken buffer', decision(MONDAY), '{', present('stored', MONDAY)],
  ['a broken decision', '{', buffer(MONDAY), present('buffered', MONDAY)],
  ['a decision without a time', decision(), '', { kind: 'absent' }],
])('the decision that the store supports, with %s', async (_, stored, buffered, expected) => {
  await keyValueStore.setMany({ [DECISION]: stored, [BUFFER]: buffered });
  expect(await readAfInstallDecision(keyValueStore)).toMatchObject(expected);
});

// One failed read spoils the answer even though the other text is fine, since the lost one might
// have been newer.
test.each([BUFFER, DECISION])('nothing is known while %s cannot be read', async (key) => {
  await keyValueStore.setMany({ [DECISION]: decision(MONDAY), [BUFFER]: buffer(TUESDAY) });
  const { store, broken } = fakeSurroundings();
  broken.get.add(key);
  expect(await readAfInstallDecision(store)).toEqual({ kind: 'unavailable' });
});

test('a listener that throws keeps the decision from nobody', () => {
  const signals = new AttributionSignalEmitter();
  const later = jest.fn();
  // Registered first, so an error that escaped would keep `later` from being called.
  signals.onDecision(() => JSON.parse('{'));
  signals.onDecision(later);
  const organic = { af_status: 'Organic', media_source: null, received_at: MONDAY };
  signals.emitDecision(organic);
  expect(later.mock.calls).toEqual([[organic]]);
  expect(signals.getLastDecision()).toBe(organic);
});
