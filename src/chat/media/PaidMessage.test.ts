/*
 * Runs a paid message against a scripted server and a faked clock, and checks which copies it
 * takes, when it reads and what it tells its host. Reads, host calls, finds and refunds go into
 * one timed log, so a single comparison covers their order, their pace and the absence of further
 * ones.
 */
import { fakeMessage } from '../bubbles/fakeMessage';
import type { ChatMessage, UnlockStatus } from '../types';

import { PaidMessage } from './PaidMessage';

/**
 * The status is a loose string with a cast, so that a test can hand over one that the type doesn't
 * know, such as 'something new'.
 */
const note = (status?: string, more?: Partial<ChatMessage>) =>
  fakeMessage('audio', { voice_status: status as UnlockStatus }, more);

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/** The server answers its reads with these statuses in turn, and then with the last one for ever. */
function watch(first: ChatMessage, answers: string[] = [], latency = 0) {
  const start = Date.now();
  const log: string[] = [];
  // Entries begin with the seconds since the start on the faked clock, so '3 read' also proves the
  // poll interval of 3000 ms.
  const write = (text: string) => void log.push(`${(Date.now() - start) / 1000} ${text}`);
  const paid = new PaidMessage(first, {
    async fetchSingleMessage() {
      write('read');
      // The last answer is left in the list, which is why later reads go on getting it.
      const answer = answers.length > 1 ? answers.shift() : answers[0];
      if (latency) await new Promise((resolve) => setTimeout(resolve, latency));
      if (answer === 'offline') throw new Error('Network Error');
      return answer === 'gone' ? undefined : note(answer);
    },
  });
  paid.setHost({
    onMessageUpdated: ({ contents }) => write(`host: ${contents.voice_status}`),
    onFound: () => write('found'),
    onRefunded: () => write('refund'),
  });
  return { paid, log, close: paid.open() };
}

beforeEach(() => jest.useFakeTimers());

// A status that the app doesn't know counts as an end, so 'generating' can't replace it. One end
// may follow another, as 'failed' does 'ready'.
test.each([
  [undefined, 'generating', true],
  ['generating', undefined, false],
  ['generating', 'pending_payment', false],
  ['ready', 'generating', false],
  ['ready', 'failed', true],
  ['something new', 'generating', false],
])('holding %s, it takes %s: %s', (held, offered, isTaken) => {
  const { paid } = watch(note(held));
  expect(paid.acceptMessageUpdate(note(offered))).toBe(isTaken);
  expect(paid.get().message).toEqual(note(isTaken ? offered : held));
  // A message with another id isn't compared at all, so even one without a status replaces the
  // held one.
  expect(paid.acceptMessageUpdate(note(undefined, { message_id: 8 }))).toBe(true);
});

// An error, a missing message or an older status leaves the poll running without a word to the
// host. In the last case the read of second 3 takes 8 seconds, and no second read starts before
// its answer at 11. A refund is told before the update, because it is raised while the message is
// being stored.
test.each([
  {
    answers: ['offline', 'gone', 'pending_payment', 'ready'],
    log: ['3 read', '6 read', '9 read', '12 read', '12 host: ready', '12 found'],
  },
  {
    answers: ['generating', 'rejected'],
    log: ['3 read', '3 host: generating', '6 read', '6 refund', '6 host: rejected', '6 found'],
  },
  { answers: ['something new'], log: ['3 read', '3 host: something new', '3 found'] },
  {
    answers: ['failed'],
    latency: 8000,
    log: ['3 read', '11 refund', '11 host: failed', '11 found'],
  },
])('waits through $answers, one read at a time', async ({ answers, latency, log }) => {
  const watched = watch(note('generating'), answers, latency);
  await pass(60_000);
  expect(watched.log).toEqual(log);
});

test('reads only while the message is being made, at a pace that copies from the host don’t disturb', async () => {
  const { paid, log } = watch(note('pending_payment'), ['gone']);
  await pass(10_000);
  paid.acceptMessageUpdate(note('generating'));
  await pass(2000);
  paid.acceptMessageUpdate(note('generating'));
  paid.acceptMessageUpdate(note('pending_payment'));
  await pass(5000);
  paid.acceptMessageUpdate(note('failed'));
  await pass(60_000);
  // The wait begins at 10 s, so the first read falls at 13 s. The copies at 12 s must not restart
  // the interval, or that read would slip to 15 s. The failure at 17 s comes from the host, hence
  // a refund but no find.
  expect(log).toEqual(['13 read', '16 read', '17 refund']);
});

// The read starts at 3 s and would answer at 5 s; the interruption at 4 s falls in between.
test.each<[string, (watched: ReturnType<typeof watch>) => void]>([
  ['the bubble has gone', ({ close }) => close()],
  ['the host was faster', ({ paid }) => paid.acceptMessageUpdate(note('ready'))],
])('a read that is under way finds nothing when %s', async (_, interrupt) => {
  const watched = watch(note('generating'), ['ready'], 2000);
  await pass(4000);
  interrupt(watched);
  await pass(60_000);
  expect(watched.log).toEqual(['3 read']);
});

test('paying for an expired note starts it over, and keeps its reactions', async () => {
  const received_reactions = [{ emoji: '❤️' }];
  const { paid, log } = watch(note('expired', { received_reactions }), ['ready']);
  // The reply lacks reactions and carries a balance. The stored message must have the old
  // reactions and no balance, or the comparison below fails.
  const { received_reactions: _, ...reply } = { ...note('generating'), gem_balance: 5 };
  paid.takeReply(reply);
  expect(paid.get().message).toEqual(note('generating', { received_reactions }));
  await pass(60_000);
  expect(log).toEqual(['0 host: generating', '3 read', '3 host: ready', '3 found']);
});
