/*
 * Checks when the web nudge may show and how its links are built. The fake clock starts at the
 * moment the account was created, so the time advanced is also the account's age, and answers are
 * kept in the key-value store under a key for each user.
 */
import { keyValueStore } from '@/platform/keyValueStore';
import { settings } from '@/platform/settings';

import {
  buildMailtoUrl,
  buildWebLoginUrl,
  isWebNudgeEligible,
  markWebNudgeDismissed,
  snoozeWebNudge,
} from './webNudge';

const DAY = 86_400_000;
const CREATED_AT = '2030-01-01T00:00:00Z';

beforeEach(() => {
  jest.useFakeTimers({ now: Date.parse(CREATED_AT), doNotFake: ['nextTick'] });
  jest.replaceProperty(settings, 'webAppUrl', 'https://web.example');
  jest.replaceProperty(settings, 'relayEmailDomain', 'relay.example');
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('the nudge waits for an established user, and respects the answer of each', async () => {
  const ask = (userId: string, createdAt = CREATED_AT) => isWebNudgeEligible(userId, createdAt);
  jest.advanceTimersByTime(3 * DAY - 1);
  expect(await ask('anna')).toBe(false);
  // The limit is inclusive: one millisecond short of three days is too young, three days exactly
  // is enough.
  jest.advanceTimersByTime(1);
  expect(await ask('anna')).toBe(true);
  // A date that can't be parsed gives NaN, and no comparison with NaN holds, so the account counts
  // as too new.
  expect(await ask('anna', 'long ago')).toBe(false);

  await snoozeWebNudge('anna');
  jest.advanceTimersByTime(2 * DAY - 1);
  expect(await ask('anna')).toBe(false);
  // The snooze set on day 3 ends on day 5, and the nudge is back at that very millisecond.
  jest.advanceTimersByTime(1);
  expect(await ask('anna')).toBe(true);
  await markWebNudgeDismissed('anna');
  expect(await ask('anna')).toBe(false);
  expect(await ask('ben')).toBe(true);

  // Ben was eligible a moment ago. A failed read hides whether he has answered, so he isn't asked.
  jest.spyOn(keyValueStore, 'get').mockRejectedValue(new Error('locked'));
  expect(await ask('ben')).toBe(false);
});

test('the mail carries the link, and goes to no relay address', () => {
  expect(buildWebLoginUrl('google')).toBe('https://web.example/?login=google');
  expect(buildWebLoginUrl('password')).toBe('https://web.example/');
  const mailTo = (recipient: string | null) => buildMailtoUrl(recipient, 'Your link', 'a\nb & c');
  expect(mailTo('anna@example.com')).toBe(
    'mailto:anna@example.com?subject=Your%20link&body=a%0Ab%20%26%20c',
  );
  // The domain is compared in lower case. The link still opens a mail with subject and body, only
  // without a recipient.
  expect(mailTo('x1@Relay.Example')).toMatch(/^mailto:\?subject/);
  expect(mailTo(null)).toMatch(/^mailto:\?subject/);
});
