/*
 * Checks which triggers may still invite a user to allow notifications, and that the counts stay
 * right when calls overlap or a write fails. The tests put answers straight into the key-value
 * store or make them through the module, then compare the list of triggers that pass. Each starts
 * with an emptied store and a permission that is not granted.
 */
import { keyValueStore } from '@/platform/keyValueStore';
import { localNotifications } from '@/platform/localNotifications';

import {
  getCurrentSessionId,
  getPromptState,
  incrementMessagesSinceDismiss,
  isEligibleForPrimer,
  recordDismissal,
  type PrimerTriggerType,
} from './primerState';

const HIGH_VALUE: PrimerTriggerType[] = ['date_invite', 'level_up'];
const ALL: PrimerTriggerType[] = [
  'match',
  'message_sent',
  'character_photo',
  'returning_user',
  ...HIGH_VALUE,
];
/**
 * The module keeps one run id while it is loaded, so a dismissal stored with it counts as made in
 * this run.
 */
const thisRun = { last_dismiss_session: getCurrentSessionId() };
const permission = jest.spyOn(localNotifications, 'getPermission');

/**
 * The prefix must match the keys that primerState builds, or the stored fields would go unread and
 * anna would look like a new user.
 */
async function store(fields: Record<string, string>) {
  for (const [field, value] of Object.entries(fields)) {
    await keyValueStore.set(`push_primer:v2:anna:${field}`, value);
  }
}

async function eligible(userId = 'anna') {
  const answers = await Promise.all(ALL.map((trigger) => isEligibleForPrimer(userId, trigger)));
  return ALL.filter((_, at) => answers[at]);
}

beforeEach(async () => {
  // What Android says before it has ever asked.
  permission.mockResolvedValue({ status: 'denied', canAskAgain: true });
  await keyValueStore.removeMany(await keyValueStore.allKeys());
});

test.each<[string, Record<string, string>, PrimerTriggerType[]]>([
  ['never asked', {}, ALL],
  ['put off twice in earlier runs', { dismiss_count: '2', last_dismiss_session: 'old' }, ALL],
  ['put off three times', { dismiss_count: '3', last_dismiss_session: 'old' }, HIGH_VALUE],
  ['refused to the system', { os_denied: 'true' }, HIGH_VALUE],
  ['put off four messages ago', { ...thisRun, messages_since_dismiss: '4' }, []],
  ['put off five messages ago', { ...thisRun, messages_since_dismiss: '5' }, ALL],
  ['refused, and put off just now', { ...thisRun, os_denied: 'true' }, []],
])('%s', async (_, fields, triggers) => {
  await store(fields);
  expect(await eligible()).toEqual(triggers);
});

test('who has allowed notifications is never asked', async () => {
  permission.mockResolvedValue({ status: 'granted' });
  expect(await eligible()).toEqual([]);
});

test("messages sent in a hurry all count from the player's own dismissal on, without a wait", async () => {
  const send = (count: number) => {
    for (let sent = 0; sent < count; sent++) void incrementMessagesSinceDismiss('anna');
  };
  // Nine counts, then a dismissal that sets them back to 0, then four more: 4 is under 5, so anna
  // gets no trigger, while bob has keys of his own. One more makes 5 and opens them all.
  send(9);
  void recordDismissal('anna');
  send(4);
  expect([await eligible(), await eligible('bob')]).toEqual([[], ALL]);
  send(1);
  expect(await eligible()).toEqual(ALL);
});

test('counting goes on after a count that is no number and after a failed write', async () => {
  expectConsoleError(/Failed to record dismissal/);
  await store({ dismiss_count: 'NaN' });
  // The stored 'NaN' is read as 0. The first dismissal fails to write and leaves it in place, so
  // the second one stores 1.
  jest.spyOn(keyValueStore, 'setMany').mockRejectedValueOnce(new Error('full'));
  await recordDismissal('anna');
  await recordDismissal('anna');
  expect(await getPromptState('anna')).toMatchObject({ dismissCount: 1 });
});
