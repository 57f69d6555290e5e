import { typingEtaStore, type TypingEtaKind } from '@/api/typingEta';

import type { ChatMessage, MatchState } from '../types';

import { endVisits, FakeChat, openVisit, resting } from './fakeChat';

const START = 1_800_000_000_000;
const at = (seconds: number) => new Date(START + seconds * 1000).toISOString();

beforeEach(() => jest.useFakeTimers({ now: START }));
afterEach(endVisits);

interface Case {
  newest?: Partial<ChatMessage>;
  state?: Partial<MatchState>;
  eta?: TypingEtaKind;
  expected?: 'reply' | 'firstWords';
}

const mine = { sender_type: 'user', timestamp: at(-50) } as const;
const longAgo = { ...mine, timestamp: at(-500) };

test.each<[string, Case, number[]]>([
  ['for the rest of the minute after a message of the user', { newest: mine }, [0, 10]],
  [
    'not once it has a reaction',
    { newest: { ...mine, received_reactions: [{ emoji: '👍' }] } },
    [],
  ],
  ['not of somebody who has left', { newest: mine, state: { state: 'broken' } }, []],
  ['not of somebody who rests', { newest: mine, state: { stamina: resting() } }, []],
  ["for a minute from the server's estimate", { newest: longAgo, eta: 'reply' }, [30, 90]],
  [
    'for a reply also when the greeting has long come',
    { newest: longAgo, eta: 'reply', state: { first_message_pending: false } },
    [30, 90],
  ],
  [
    'not for a greeting that has come',
    { eta: 'greeting', state: { first_message_pending: false } },
    [],
  ],
  [
    'not for an estimate that a message has answered',
    { newest: { timestamp: at(0) }, eta: 'reply' },
    [],
  ],
  ['not for our own guess', { newest: longAgo, eta: 'fallback' }, []],
  ['for 15 seconds at most for a reply that never shows', { expected: 'reply' }, [0, 15]],
  ['for a minute after a wake-up', { newest: longAgo, expected: 'firstWords' }, [0, 60]],
  ['not after a wake-up with nothing to answer', { expected: 'firstWords' }, []],
])('the dots show %s', async (_, { newest, state, eta, expected }, turns) => {
  const server = new FakeChat();
  server.say('character', { timestamp: at(-600), ...newest });
  Object.assign(server.state, state);
  if (eta) typingEtaStore.setEta('m', at(30), eta);
  const { typing } = openVisit({ server });
  const seconds: number[] = [];
  typing.subscribe(() => seconds.push((Date.now() - START) / 1000));

  await jest.advanceTimersByTimeAsync(0);
  if (expected) typing.expect(expected, true);
  await jest.advanceTimersByTimeAsync(300_000);
  expect(seconds).toEqual(turns);
});
