import type { TypingEtaEntry } from '@/api/typingEta';

import {
  computeListPollDelay,
  computePollDelay,
  isRule1Active,
  rule2IndicatorState,
  shouldEvict,
  type EvictionInput,
  type ListPollRow,
  type PollDelayInput,
  type Rule1Input,
} from './pacing';

const now = 1_800_000_000_000;
const MINUTE = 60_000;
const at = (ms: number) => new Date(now + ms).toISOString();
const due = (ms: number): TypingEtaEntry => ({ eta: at(ms), kind: 'reply', createdAt: now });
const unreadable = { ...due(0), eta: 'soon' };

test.each<[Partial<Rule1Input>, boolean]>([
  [{ newestTimestamp: at(-59_999) }, true],
  [{ newestTimestamp: at(-60_000) }, false],
  [{ newestTimestamp: at(5000) }, true],
  [{ newestTimestamp: 'today' }, false],
  [{ state: 'ACTIVE', availability: 'Online' }, true],
  [{ state: undefined }, false],
  [{ availability: 'busy' }, false],
])('with %j a reply is imminent: %s', (change, isImminent) => {
  const chat = { state: 'active', availability: 'online', newestSenderType: 'user', now };
  expect(isRule1Active({ ...chat, newestTimestamp: at(0), ...change })).toBe(isImminent);
});

test('an estimate that cannot be read shows nothing', () => {
  expect(rule2IndicatorState(unreadable, now)).toEqual({
    visible: false,
    showFromMs: Infinity,
    clearAtMs: -Infinity,
  });
});

test.each<[Partial<PollDelayInput>, number | null]>([
  [{ rule1Active: true, etaEntry: due(3 * MINUTE) }, 10_000],
  [{ rule1Active: true, ownSendInFlight: true }, null],
  [{ etaEntry: due(3 * MINUTE), isEmptyChat: true }, 190_000],
  [{ etaEntry: due(-5000) }, 5000],
  [{ etaEntry: due(-5 * MINUTE) }, 10_000],
  [{ etaEntry: unreadable }, 10_000],
  [{ isEmptyChat: true }, 10_000],
  [{ isEmptyChat: true, emptyChatFirstSeenMs: now - 9 * MINUTE }, 10_000],
  [{ isEmptyChat: true, emptyChatFirstSeenMs: now - 11 * MINUTE }, null],
  [{ isEmptyChat: true, firstMessagePending: false }, null],
])('a chat with %j looks again in %s ms', (change, delay) => {
  const idle = { rule1Active: false, ownSendInFlight: false, etaEntry: null, isEmptyChat: false };
  expect(computePollDelay({ ...idle, now, ...change })).toBe(delay);
});

const written = {
  state: 'active',
  availability: 'online',
  lastMessageSenderType: 'user',
  lastMessageTimestamp: at(0),
};

test.each<[Partial<ListPollRow>[], number | null]>([
  [[{}], null],
  [[written, { etaEntry: due(MINUTE) }], 10_000],
  [[{ ...written, etaEntry: due(-6000) }], 4000],
  [[{ isEmptyChat: true, imminentMs: 2000 }], 2000],
])('a list of %j looks again in %s ms', (changes, delay) => {
  const rows = changes.map((row) => ({ matchId: 'm', etaEntry: null, isEmptyChat: false, ...row }));
  expect(computeListPollDelay(rows, now)).toBe(delay);
});

test.each<[TypingEtaEntry, Partial<EvictionInput>, boolean]>([
  [due(0), { characterMessageTimestamp: at(-1) }, false],
  [due(0), { characterMessageTimestamp: at(0) }, true],
  [due(-10 * MINUTE), {}, false],
  [due(-10 * MINUTE - 1), {}, true],
  [unreadable, {}, false],
])('the estimate %j with %j is over: %s', (entry, facts, isOver) => {
  expect(shouldEvict(entry, { characterMessageTimestamp: null, now, ...facts })).toBe(isOver);
});
