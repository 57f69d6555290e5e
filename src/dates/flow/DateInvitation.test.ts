import { getMatchState } from '@/chat/matchState';
import { pass } from '@/testing/clock';
import { lateReply, refusal } from '@/testing/fakeApi';
import { unreachable } from '@/testing/fakeNetwork';

import { dateKeys } from '../keys';
import type { DateStatus } from '../types';

import { FakeDates, GENERATING, PICNIC, READY, setOnline } from './fakeDates';

let dates: FakeDates;
let visit: ReturnType<FakeDates['visit']>;

const PREPARING = { dateInstanceId: 7, characterName: 'Mia' };
const NONE = { has_pending_date: false };
const ACCEPTED = {
  accepted: true,
  gems_charged: 50,
  gem_balance: 50,
  pending_date_status: 'pending',
  date_instance_id: 7,
};

const held = () => visit.invitation.get();
const closesComposer = () =>
  !!dates.cache.getQueryData<DateStatus>(dateKeys.dateStatus('m'))?.pending_date;

async function open() {
  visit = dates.visit();
  await pass(0);
}

async function outcomeOf<T>(action: Promise<T>): Promise<T> {
  await pass(10_000);
  return action;
}

beforeEach(() => {
  jest.useFakeTimers();
  dates = new FakeDates();
});

afterEach(() => visit.leave());

describe('the watch', () => {
  test('asks once where nothing is pending', async () => {
    await open();
    await pass(3_600_000);
    expect([dates.secondsOf('pending'), dates.secondsOf('status')]).toEqual([[0], [0]]);
  });

  test.each([
    {
      when: 'the date is written, though it fails on the way',
      replies: [GENERATING, { ...GENERATING, status: 'failed' }, GENERATING, READY],
      seconds: [0, 1.5, 3, 4.5],
    },
    {
      when: 'calls fail, and begins anew after a reply',
      replies: [GENERATING, unreachable, refusal(404), unreachable, GENERATING, unreachable, READY],
      seconds: [0, 1.5, 3.5, 7.5, 15.5, 17, 19],
    },
    {
      when: 'calls go on failing',
      replies: [GENERATING, ...Array.from({ length: 6 }, () => unreachable), READY],
      seconds: [0, 1.5, 3.5, 7.5, 15.5, 31.5, 61.5, 91.5],
    },
  ])('keeps its times while $when', async ({ replies: [first, ...rest], seconds }) => {
    dates.on('pending', first!, ...rest);
    await open();
    expect(held().preparing).toEqual(PREPARING);
    await pass(200_000);
    expect(dates.secondsOf('pending')).toEqual(seconds);
    expect(held()).toMatchObject({ preparing: null, ready: { triggerSource: 'user_requested' } });
  });

  test('cuts a wait short when the network returns, and only then', async () => {
    dates.on('pending', GENERATING, unreachable, unreachable, READY);
    await open();
    await pass(4000);
    setOnline(true);
    setOnline(false);
    await pass(1000);
    setOnline(true);
    await pass(60_000);
    expect(dates.secondsOf('pending')).toEqual([0, 1.5, 3.5, 5]);
  });

  test('drops a reply that comes after the chat was left, and asks nothing more', async () => {
    const late = lateReply();
    dates.on('pending', GENERATING, late.reply);
    await open();
    await pass(1500);
    visit.leave();
    const asked = dates.api.calls();
    late.send(READY);
    setOnline(false);
    setOnline(true);
    await pass(60_000);
    expect(held().ready).toBeNull();
    expect(dates.api.calls()).toEqual(asked);
  });

  test('is not stopped by a look from before the date was asked for', async () => {
    const late = lateReply();
    dates.on('pending', late.reply, unreachable);
    await open();
    visit.prepare(PREPARING);
    late.send(NONE);
    await pass(100);
    expect(held().preparing).toEqual(PREPARING);
  });

  test('opens the composer again when the date has gone', async () => {
    dates.pending = GENERATING;
    await open();
    expect(closesComposer()).toBe(true);
    dates.pending = NONE;
    await pass(1500);
    expect([held().preparing, closesComposer()]).toEqual([null, false]);
  });

  test.each([
    ['has failed', unreachable],
    ['has found the preparation failed', { ...GENERATING, status: 'failed' }],
  ])('begins by the status alone, when the first look %s', async (_, first) => {
    dates.pending = GENERATING;
    dates.on('pending', first, { ...GENERATING, status: 'ready' });
    await open();
    expect(held().preparing).toBeNull();
    await pass(1500);
    // Without a scenario, too: its card is the only way on.
    expect(held().ready).toMatchObject({ dateInstanceId: 7, triggerSource: 'character_initiated' });
  });
});

describe('a request', () => {
  test('shows at once, is sent once, and leads to a ready date', async () => {
    dates.on('request', () => ((dates.pending = GENERATING), ACCEPTED));
    await open();
    const outcomes = [visit.invitation.request('Tea'), visit.invitation.request('Tea')];
    expect(dates.bubbles).toMatchObject([{ contents: { user_preference: 'Tea' } }]);
    await pass(100);

    expect(await Promise.all(outcomes)).toEqual([
      { kind: 'accepted', gemsCharged: 50 },
      { kind: 'ignored' },
    ]);
    expect(dates.askedFor('request')).toMatchObject([{ body: { user_preference: 'Tea' } }]);
    expect([dates.gains, dates.told]).toEqual([[{ gem_balance: 50 }], ['read messages']]);
    expect([held().preparing, closesComposer()]).toEqual([PREPARING, true]);
    dates.pending = READY;
    await pass(1500);
    expect(held().ready?.scenario.title).toBe('Picnic');
  });

  test.each([
    { reply: { accepted: false, rejection_reason: 'mood' }, kind: 'done', tries: [0] },
    { reply: { accepted: false, rejection_reason: 'pending_date' }, kind: 'refused', tries: [0] },
    { reply: refusal(402), kind: 'failed', tries: [0] },
    { reply: refusal(429), kind: 'failed', tries: [0, 1, 3] },
    { reply: refusal(500), kind: 'failed', tries: [0, 1, 3] },
    { reply: unreachable, kind: 'failed', tries: [0, 1, 3] },
  ])(
    '%#: is $kind after $tries.length tries, and leaves no bubble',
    async ({ reply, kind, tries }) => {
      dates.on('request', reply);
      await open();
      expect(await outcomeOf(visit.invitation.request())).toMatchObject({ kind });
      expect(dates.secondsOf('request')).toEqual(tries);
      expect([dates.bubbles, dates.gains, held().isRequesting]).toEqual([[], [], false]);
      expect(dates.secondsOf('status')).toHaveLength(kind === 'done' ? 1 : 2);
    },
  );

  test.each([
    { accepted: false, rejection_reason: 'insufficient_gems' },
    { accepted: false },
    refusal(409),
    unreachable,
  ])('that was paid for, though its reply got lost, still finds its date: %#', async (last) => {
    const lost = () => ((dates.pending = READY), unreachable());
    dates.on('request', lost, last);
    await open();
    expect(await outcomeOf(visit.invitation.request())).toEqual({ kind: 'done' });
    expect(held().ready).not.toBeNull();
    expect(dates.told).toEqual(['read wallet', 'read messages']);
  });

  test('stays in the chat until the messages could be read', async () => {
    dates.on('request', ACCEPTED);
    dates.canReadMessages = false;
    await open();
    await outcomeOf(visit.invitation.request());
    expect(dates.bubbles).toHaveLength(1);
  });

  test.each([
    { reply: ACCEPTED, bubbles: 1, gains: [{ gem_balance: 50 }], told: [] },
    { reply: refusal(500), bubbles: 0, gains: [], told: ['read wallet'] },
  ])(
    'answered after the chat was left, asks nothing more, and leaves $bubbles bubbles',
    async ({ reply, bubbles, gains, told }) => {
      const late = lateReply();
      dates.on('request', late.reply);
      await open();
      const asking = visit.invitation.request();
      await pass(100);
      visit.leave();
      const asked = dates.api.calls();
      late.send(reply);

      expect(await outcomeOf(asking)).toEqual({ kind: 'ignored' });
      expect(dates.api.calls()).toEqual(asked);
      expect([dates.bubbles.length, dates.gains, dates.told]).toEqual([bubbles, gains, told]);
    },
  );
});

describe('entering', () => {
  test.each([
    { date: 'a ready date', held: { pending: READY }, tries: [0] },
    {
      date: 'an offered one',
      held: { active: { ...PICNIC, has_entered: false } },
      tries: [0, 1, 3],
    },
  ])('$date is tried at $tries, and can be tried anew', async ({ held: there, tries }) => {
    Object.assign(dates, there);
    dates.on('enter', unreachable);
    await open();
    expect(await outcomeOf(visit.invitation.enter())).toMatchObject({ kind: 'failed' });
    expect(dates.secondsOf('enter')).toEqual(tries);

    // No read after it is needed to be on the date.
    dates.on('enter', dates.enter);
    dates.on('state', unreachable);
    expect(await outcomeOf(visit.invitation.enter())).toEqual({ kind: 'done' });
    expect(getMatchState(dates.cache, 'm')?.active_date).toMatchObject(PICNIC);
    expect(held()).toMatchObject({ ready: null, isEntering: false });
  });

  test('whose reply got lost is no failure, and leaves no card for after the date', async () => {
    dates.pending = READY;
    dates.on('enter', () => (dates.enter(), unreachable()));
    await open();
    expect(await outcomeOf(visit.invitation.enter())).toEqual({ kind: 'done' });
    expect([getMatchState(dates.cache, 'm')?.active_date, held().ready]).toEqual([PICNIC, null]);
  });

  test.each([
    { end: 'takes the card', reply: refusal(409), isOver: true },
    { end: 'leaves it after too many calls', reply: refusal(429), isOver: false },
    { end: 'leaves it after a lost call', reply: unreachable, isOver: false },
  ])('a date that the server tells of no more $end', async ({ reply, isOver }) => {
    dates.pending = READY;
    await open();
    dates.pending = NONE;
    dates.on('enter', reply);
    expect(await outcomeOf(visit.invitation.enter())).toMatchObject({ kind: 'failed' });
    expect(held().ready === null).toBe(isOver);
  });

  test('in vain takes only the card of that date, not of the next', async () => {
    dates.pending = READY;
    dates.on('enter', refusal(409));
    await open();
    await outcomeOf(visit.invitation.enter());
    for (const next of [{ ...READY, date_instance_id: 8 }, NONE]) {
      dates.pending = next;
      visit.comeBack();
      await pass(100);
    }
    expect(held().ready).toMatchObject({ dateInstanceId: 8 });
  });
});

test('a skip of a date that goes on elsewhere leads to that date', async () => {
  dates.pending = READY;
  await open();
  dates.enter();
  dates.on('skip', { success: false });
  expect(await outcomeOf(visit.invitation.skip())).toEqual({ kind: 'ignored' });
  expect(getMatchState(dates.cache, 'm')?.active_date).toMatchObject({ has_entered: true });
});

test('a skip takes the card only when it has succeeded, and then for good', async () => {
  const answer = { message_id: 9, sender_type: 'character', contents: {}, created_at: 'then' };
  dates.pending = READY;
  dates.on('skip', { success: false }, refusal(500), {
    success: true,
    acknowledgment_message: answer,
  });
  await open();
  expect(await outcomeOf(visit.invitation.skip())).toEqual({ kind: 'ignored' });
  expect(await outcomeOf(visit.invitation.skip())).toMatchObject({ kind: 'failed' });
  expect(held().ready).not.toBeNull();

  const late = lateReply();
  dates.on('pending', late.reply);
  dates.on('status', unreachable);
  visit.comeBack();
  expect(await outcomeOf(visit.invitation.skip())).toEqual({ kind: 'done' });
  late.send(READY);
  await pass(100);
  expect([held().ready, closesComposer()]).toEqual([null, false]);
  expect(dates.bubbles).toMatchObject([
    { message_id: 9, match_id: 'm', sender_id: 'mia', type: 'text', timestamp: 'then' },
  ]);
});

test.each([
  { skip: 'of a date that is over', reply: { success: false }, looks: [NONE], kind: 'ignored' },
  { skip: 'whose reply got lost', reply: unreachable, looks: [NONE], kind: 'done' },
  { skip: 'without any reply', reply: unreachable, looks: [unreachable, NONE], kind: 'failed' },
])('a skip $skip is $kind, and leaves no card', async ({ reply, looks, kind }) => {
  const [first, ...rest] = looks;
  dates.pending = READY;
  dates.on('skip', reply);
  await open();
  dates.on('pending', first!, ...rest);
  expect(await outcomeOf(visit.invitation.skip())).toMatchObject({ kind });
  expect([held().ready, dates.told]).toEqual([null, ['read messages']]);
});
