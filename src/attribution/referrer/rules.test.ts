/*
 * Checks the pure rules for an install referrer, from the text of the link over the choice to wait
 * or send, up to the server's payload and the repair of a stored record. Times go in as plain
 * millisecond numbers, so no clock or store takes part. Most tables start from `pending`, a record
 * that the real reading code builds from LINK, so a change to reading moves the later expectations
 * too.
 */
import type { AfDecisionRead, InstallReferrerRecord } from '../types';

import { applyReadOutcome, canAttemptRead, classifyReadResult, parseReferrer } from './reading';
import { initialRecord, normalizeRecord } from './record';
import { buildAttributionPayload, decideEligibility } from './sending';

const DAY = 86_400_000;
const LINK = 'utm_source=pinterest&utm_medium=m&utm_campaign=c&utm_content=s&utm_term=a';
const read = (installReferrer: string | null) =>
  classifyReadResult(
    {
      installReferrer,
      installVersion: '1.1.5',
      referrerClickTimestampSeconds: 1,
      installBeginTimestampSeconds: 2,
    },
    null,
  );
/**
 * Read at time 0, so `now` in the tables below is also the record's age.
 */
const pending = applyReadOutcome(initialRecord(), read(LINK), 0);

// A plus becomes a blank before percent signs are decoded, so %2B survives as a plus, and just the
// first equals sign splits a pair. A malformed percent leaves the value untouched, plus included.
// Names are decoded too, and the later of two equal names wins.
test.each([
  ['utm_source=+Pinterest%20&&utm_term', { utm_source: 'pinterest', utm_term: null }],
  ['utm_source=a&utm_campaign=caf%C3%A9+Noir=1%2B1', { utm_campaign: 'café Noir=1+1' }],
  ['utm_source=a&utm_campaign=50%+off', { utm_campaign: '50%+off' }],
  ['utm_source=a&utm%5Fsource=b', { utm_source: 'b' }],
])('the link %s', (text, expected) => expect(parseReferrer(text)).toMatchObject(expected));

// A blank source counts as none. `constructor` exists on any plain object, so the lookup of known
// sources must not see inherited properties. 255 characters still fit, 256 don't.
test.each([
  ['no_referrer', ''],
  ['no_utm_source', 'utm_source=+&gclid=1'],
  ['unknown_source', 'utm_source=google-play'],
  ['unknown_source', 'utm_source=constructor'],
  ['invalid_fields', `utm_source=pinterest&utm_term=${'x'.repeat(256)}`],
  [undefined, `utm_source=pinterest&utm_term=${'x'.repeat(255)}`],
])('what speaks against a link: %s', (reason, text) => {
  expect(read(text)).toMatchObject(reason ? { kind: 'none', reason } : { kind: 'pending' });
});

test.each([
  [{ responseCode: 2, message: 'No' }, 'none', 'unsupported'],
  [{ responseCode: 4, message: 'No' }, 'none', 'permission_error'],
  [{ responseCode: 1, message: 'Later' }, 'retry', 'code_1:Later'],
  [{ message: 'Lost' }, 'retry', 'code_none:Lost'],
  [null, 'retry', 'no_result'],
])("the store's error %j", (error, kind, reason) => {
  expect(classifyReadResult(null, error)).toEqual({ kind, reason });
});

// Either limit is enough to refuse: 20 reads on the first day, or one read 30 days ago to the
// millisecond.
test.each([
  [19, 30 * DAY - 1, true],
  [20, 0, false],
  [1, 30 * DAY, false],
])(
  'after %i reads, %i ms from the first, another is allowed: %s',
  (read_attempts, now, allowed) => {
    const record = { ...initialRecord(), read_attempts, first_read_attempt_at: pending.fetched_at };
    expect(canAttemptRead(record, now)).toBe(allowed);
  },
);

const said = (media_source: string | null): AfDecisionRead => ({
  kind: 'present',
  decision: { af_status: '', media_source, received_at: '' },
});
const DECISIONS = {
  named: said('ads'),
  masked: said('restricted'),
  organic: said(null),
  absent: { kind: 'absent' },
  unavailable: { kind: 'unavailable' },
} as const;

// A named source rules the referrer out at any age, and a masked or empty one sends at once.
// Without a decision the version is judged before the age: 1.1 fails at 0 ms, while 1.1.5 waits
// for a full day. Parts compare as numbers, so 1.1.10 beats 1.1.5.
test.each([
  ['named', '1.1.5', 0, 'ineligible_named'],
  ['named', '1.1.5', 9 * DAY, 'ineligible_named'],
  ['masked', '1.0', 0, 'send'],
  ['organic', null, 0, 'send'],
  ['unavailable', '1.0', 9 * DAY, 'wait'],
  ['absent', '1.1.5', DAY - 1, 'wait'],
  ['absent', '1.1.5', DAY, 'send'],
  ['absent', '1.1.5.0', DAY, 'send'],
  ['absent', '1.1.10-beta', DAY, 'send'],
  ['absent', '2', DAY, 'send'],
  ['absent', '1.1.4', DAY, 'ineligible_pre_tracking'],
  ['absent', '1.1', 0, 'ineligible_pre_tracking'],
  ['absent', '2.x', DAY, 'ineligible_pre_tracking'],
  ['absent', null, DAY, 'ineligible_pre_tracking'],
] as const)('decision %s, version %s, after %i ms: %s', (name, install_version, now, expected) => {
  expect(decideEligibility({ ...pending, install_version }, DECISIONS[name], now)).toBe(expected);
});

test('a link in the words of the server', () => {
  expect(buildAttributionPayload(pending)).toEqual({
    attribution_type: 'utm',
    platform: 'android',
    media_source: 'pinterest_ads',
    campaign_id: 'c',
    adset_id: 's',
    ad_id: 'a',
    channel: 'm',
    is_organic: false,
    raw_data: {
      _source: 'play_install_referrer',
      install_referrer: LINK,
      utm_source: 'pinterest',
      referrer_click_ts: 1,
      install_begin_ts: 2,
    },
  });
});

const givenUp = { status: 'ineligible', send_attempts: 3, last_error: 'No' } as const;
// Unknown keys go and a lost version becomes null, but a record that contradicts itself starts
// again from nothing. One given up as organic is pending again with its failures forgotten; one
// given up as named stays so.
test.each<[object, InstallReferrerRecord]>([
  [{ stranger: 1 }, pending],
  [{ install_version: undefined }, { ...pending, install_version: null }],
  [{ ...givenUp, ineligible_reason: 'organic' }, pending],
  [
    { ...givenUp, ineligible_reason: 'named' },
    { ...pending, ...givenUp, ineligible_reason: 'named' },
  ],
  [{ ineligible_reason: undefined }, initialRecord()],
  [{ status: 'done' }, initialRecord()],
  [{ send_attempts: -1 }, initialRecord()],
  [{ fetched_at: 'once' }, initialRecord()],
  [{ utm: { utm_source: 'pinterest' } }, initialRecord()],
  [{ status: 'sent', raw: null }, initialRecord()],
])('a stored record with %p', (changes, expected) => {
  expect(normalizeRecord({ ...pending, ...changes })).toEqual(expected);
});
