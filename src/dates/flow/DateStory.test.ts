import { getMatchState } from '@/chat/matchState';
import { getState } from '@/core/reviewGate';
import { firebaseAnalytics } from '@/platform/firebaseAnalytics';
import { keyValueStore } from '@/platform/keyValueStore';
import { pass } from '@/testing/clock';
import { lateReply, refusal } from '@/testing/fakeApi';
import { silence, unreachable } from '@/testing/fakeNetwork';

import { dateKeys } from '../keys';
import type { DateDetails } from '../types';

import { COMPLETION, ENDING, FakeDates, PICNIC, scene, setOnline } from './fakeDates';

let dates: FakeDates;
let visit: ReturnType<FakeDates['visit']>;
let phases: string[];

const NEXT = scene(1);
const UNWRITTEN = scene(1, { status: 'generating', character_dialogue: '' });
const WRITING = { status: 'generating' };
const PROCESSING = { status: 'processing', turn_number: 1 };
const OLD_FORM = {
  date_instance_id: 7,
  scenario_name: 'A meadow',
  scenario_title: 'Picnic',
  current_turn: 1,
  current_scene: NEXT,
  scenes_history: [scene(0)],
};

const details = () => dates.cache.getQueryData<DateDetails>(dateKeys.detail('m', 7));
const lines = () => details()?.scenes_history?.map((each) => each.character_dialogue);
const ending = () => visit.finale.get().ending;
const read = () => visit.story.endingRead(ENDING.scene_id);

async function open() {
  const began = Date.now();
  visit = dates.visit();
  phases = [];
  visit.story.subscribe(() => {
    const { phase } = visit.story.get();
    if (!phases.at(-1)?.startsWith(phase)) phases.push(`${phase} ${Date.now() - began}`);
  });
  await pass(0);
}

async function outcomeOf<T>(action: Promise<T>): Promise<T> {
  await pass(10_000);
  return action;
}

beforeEach(async () => {
  await keyValueStore.remove('review_prompt:v1:date_completion_count');
  jest.useFakeTimers();
  dates = new FakeDates();
  dates.active = PICNIC;
});

afterEach(() => visit.leave());

describe('a choice', () => {
  const AT_ONCE = ['submitted 0', 'arriving 0', 'idle 300'];
  const POLLED = ['submitted 0', 'generating 0', 'arriving 1500', 'idle 1800'];
  const WAITED_FOR = ['submitted 0', 'generating 300', 'arriving 1500', 'idle 1800'];

  test.each([
    { reply: { status: 'ready', scene: NEXT }, steps: AT_ONCE, reads: 1 },
    { reply: { status: 'resync', scene: NEXT }, steps: AT_ONCE, reads: 1 },
    { reply: { date_state: OLD_FORM }, steps: AT_ONCE, reads: 1 },
    { reply: PROCESSING, steps: WAITED_FOR, reads: 1 },
    { reply: { status: 'processing' }, steps: WAITED_FOR, reads: 1 },
    { reply: { status: 'failed', recorded_choice_id: 'a' }, steps: POLLED, reads: 1 },
    { reply: { status: 'ready', recorded_choice_id: 'a' }, steps: POLLED, reads: 2 },
  ])('answered $reply leads to the next scene', async ({ reply, steps, reads }) => {
    dates.on('response', reply);
    dates.on('scene', { status: 'failed' }, { status: 'ready', scene: NEXT });
    await open();
    expect(await outcomeOf(visit.story.choose('a'))).toEqual({ kind: 'done' });

    expect(phases).toEqual(steps);
    expect(details()).toMatchObject({ title: 'Picnic', current_turn: 1 });
    expect(lines()).toEqual(['Line 0', 'Line 1']);
    expect(dates.askedFor('scene').map(({ call }) => call.at(-1))).toEqual(
      steps === AT_ONCE ? [] : ['1', '1'],
    );
    expect(dates.secondsOf('details')).toHaveLength(reads);
  });

  test.each([
    {
      reply: { status: 'failed', message: 'No' },
      outcome: { kind: 'rejected', message: 'No' },
      reads: 1,
    },
    { reply: { status: 'queued' }, outcome: { kind: 'done' }, reads: 2 },
    { reply: refusal(409), outcome: { kind: 'failed' }, reads: 2 },
  ])('%#: that ends as $outcome.kind can be made again', async ({ reply, outcome, reads }) => {
    dates.on('response', reply, { status: 'ready', scene: NEXT });
    await open();
    expect(await outcomeOf(visit.story.choose('a'))).toMatchObject(outcome);
    expect(phases).toEqual(['submitted 0', 'idle 0']);
    expect(dates.secondsOf('details')).toHaveLength(reads);

    await outcomeOf(visit.story.choose('custom', 'Hello'));
    expect(dates.askedFor('response').map(({ body }) => body)).toEqual([
      { choice_id: 'a', turn_number: 0 },
      { choice_id: 'custom', turn_number: 0, custom_text: 'Hello' },
    ]);
  });

  test('shuts out a second one, and gives way to one that the server recorded earlier', async () => {
    dates.on('response', { ...PROCESSING, recorded_choice_id: 'b' });
    dates.on('scene', WRITING);
    await open();
    void visit.story.choose('a');
    expect(await visit.story.choose('custom', 'Wait')).toEqual({ kind: 'ignored' });
    expect(visit.story.get().choice).toBe('a');
    await pass(100);
    expect(visit.story.get().choice).toBe('b');
    expect(dates.askedFor('response')).toHaveLength(1);
  });

  test('that is tried again never answers the scene that it has brought already', async () => {
    dates.on('response', () => ((dates.scenes = [scene(0), NEXT]), unreachable()));
    await open();
    expect(await outcomeOf(visit.story.choose('a'))).toMatchObject({ kind: 'failed' });
    expect(await visit.story.choose('a', undefined, 0)).toEqual({ kind: 'ignored' });
    expect(visit.story.turn).toBe(1);
  });

  test.each([
    { held: UNWRITTEN, line: 'Line 1' },
    { held: scene(1, { character_dialogue: 'Being read' }), line: 'Being read' },
  ])('"resync" replaces only a scene that is unwritten: $line', async ({ held, line }) => {
    const late = lateReply();
    dates.on('response', late.reply);
    await open();
    void visit.story.choose('a');
    dates.scenes = [scene(0), held];
    await outcomeOf(dates.cache.invalidateQueries({ queryKey: dateKeys.all }));
    late.send({ status: 'resync', scene: NEXT });
    await pass(1000);
    expect([lines(), visit.story.get().phase]).toEqual([['Line 0', line], 'idle']);
    expect(dates.secondsOf('state')).toHaveLength(2);
  });

  test('keeps its scene against a read of the details that began before', async () => {
    const late = lateReply();
    dates.on('response', { status: 'ready', scene: NEXT });
    await open();
    dates.on('details', late.reply);
    void dates.cache.invalidateQueries({ queryKey: dateKeys.all });
    await outcomeOf(visit.story.choose('a'));
    late.send(dates.details());
    await pass(100);
    expect(lines()).toEqual(['Line 0', 'Line 1']);
  });
});

describe('a scene that is being written', () => {
  beforeEach(() => {
    dates.scenes = [scene(0, { user_choice_id: 'b' }), UNWRITTEN];
  });

  test('is awaited by one poll, however often the user leaves and comes back', async () => {
    const late = lateReply();
    dates.on('scene', late.reply, WRITING, WRITING, { status: 'ready', scene: NEXT });
    await open();
    await pass(1000);
    visit.leave();
    await open();
    late.send({ status: 'ready', scene: scene(1, { character_dialogue: 'Late' }) });
    await pass(500);
    visit.comeBack();
    expect(visit.story.get()).toEqual({ phase: 'generating', choice: 'b' });

    await pass(60_000);
    expect(dates.secondsOf('scene')).toEqual([0, 1, 2.5, 4]);
    expect(lines()).toEqual(['Line 0', 'Line 1']);
    expect(visit.story.get()).toEqual({ phase: 'idle', choice: null });
  });

  test('is asked for less often while that fails, and at once when the network is back', async () => {
    dates.on('scene', unreachable, unreachable, unreachable, { status: 'ready', scene: NEXT });
    await open();
    setOnline(false);
    await pass(7000);
    setOnline(true);
    await pass(60_000);
    expect(dates.secondsOf('scene')).toEqual([0, 2, 6, 7]);
  });
});

test.each([{ scenes: [] }, { scenes: null }])(
  'an opening scene that is missing ($scenes) is asked for with growing pauses, until the chat is left',
  async ({ scenes }) => {
    dates.scenes = scenes;
    dates.on('enter', dates.enter, refusal(500), dates.enter);
    await open();
    await pass(100_000);
    visit.leave();
    await pass(100_000);
    expect(dates.secondsOf('enter')).toEqual([0, 2, 6, 14, 30, 60, 90]);

    dates.on('enter', () => ((dates.scenes = [scene(0)]), dates.enter()));
    await open();
    await pass(100_000);
    expect([lines(), dates.secondsOf('enter').slice(7)]).toEqual([['Line 0'], [200]]);
  },
);

describe('an ending', () => {
  const LEVEL = { previous_level: 2, new_level: 3 };
  const TOLD = { ...OLD_FORM, outcome: 'success', summary: 'The sun shone.' };

  test.each([
    { by: 'the reply', reply: { status: 'ready', scene: ENDING } },
    { by: '"resync"', reply: { status: 'resync', scene: ENDING } },
    { by: 'the poll', reply: PROCESSING },
    {
      by: 'the old form',
      reply: { is_ending: true, date_state: { ...TOLD, current_scene: ENDING } },
      summary: TOLD.summary,
    },
    { by: 'the next start of the app', reply: null },
  ])('brought by $by completes the date once, when it was read', async ({ reply, summary }) => {
    dates.on('scene', { status: 'ready', scene: ENDING });
    if (reply) dates.on('response', reply);
    else dates.scenes = [scene(0), ENDING];
    await open();
    await outcomeOf(visit.story.choose('a'));
    visit.comeBack();
    await pass(60_000);
    expect([dates.secondsOf('complete'), visit.story.get().phase]).toEqual([[], 'idle']);

    read();
    visit.comeBack();
    read();
    await pass(10_000);
    expect(dates.askedFor('complete')).toHaveLength(1);
    expect(ending()).toMatchObject({
      state: { outcome: 'success', scenario_title: 'Picnic', scenario_name: 'A meadow' },
      result: COMPLETION,
    });
    expect(ending()?.state.summary).toBe(summary);
    expect(details()).toBeUndefined();
  });

  test('that has no scene completes the date at once', async () => {
    dates.on('response', { is_ending: true, date_state: TOLD });
    await open();
    await outcomeOf(visit.story.choose('a'));
    expect(dates.secondsOf('complete')).toEqual([0]);
    expect(ending()).toMatchObject({ state: { summary: TOLD.summary }, result: COMPLETION });
  });

  test('that was read is not told again when the chat is opened anew', async () => {
    dates.scenes = [ENDING];
    dates.on('complete', lateReply().reply, dates.complete);
    await open();
    read();
    await pass(100);
    visit.leave();
    await open();
    await pass(100);
    expect(ending()?.result).toEqual(COMPLETION);
  });

  test('hands on what it has brought, and leads back to the chat though no read succeeds', async () => {
    const logEvent = jest.spyOn(firebaseAnalytics, 'logEvent');
    dates.scenes = [ENDING];
    dates.on('state', { match_id: 'm', active_date: PICNIC }, unreachable);
    dates.on('complete', { ...COMPLETION, level_up: LEVEL, analytics_events: ['first', 'second'] });
    await open();
    read();
    await pass(100);
    expect(dates.gains).toEqual([{ level_up: LEVEL }]);
    expect(logEvent.mock.calls.map(([name]) => name)).toEqual(['first', 'second']);
    expect((await getState()).dateCompletionCount).toBe(1);

    void visit.finale.closeEnding();
    await pass(499);
    expect([ending(), getMatchState(dates.cache, 'm')?.active_date]).toEqual([null, null]);
    expect(dates.told).toEqual(['read messages', 'read messages']);
    await pass(1);
    expect(dates.told.at(-1)).toBe('ask for review');
  });

  test.each([
    { reply: { ...COMPLETION, level_up: LEVEL }, gains: [{ level_up: LEVEL }], told: [] },
    { reply: refusal(504), gains: [], told: ['read wallet'] },
  ])('answered after the chat was left, still pays: $gains $told', async ({ reply, ...paid }) => {
    const late = lateReply();
    dates.scenes = [ENDING];
    dates.on('complete', late.reply);
    await open();
    read();
    await pass(100);
    visit.leave();
    late.send(reply);
    await pass(10_000);
    expect(dates).toMatchObject(paid);
  });

  test.each([
    ['the finish button', () => void visit.story.finish()],
    ['a return to the chat', () => visit.comeBack()],
    ['the network’s return', () => [false, true].forEach(setOnline)],
  ])('whose completion has failed shows without results, and waits for %s', async (_, retry) => {
    dates.scenes = [ENDING];
    dates.on('complete', unreachable, unreachable, unreachable, dates.complete);
    await open();
    read();
    await pass(10_000);
    expect(ending()).toMatchObject({ state: { relationship_delta: 12 }, result: null });
    await outcomeOf(visit.finale.closeEnding());
    expect(dates.secondsOf('complete')).toEqual([0, 1, 3]);
    expect(dates.told).not.toContain('ask for review');

    retry();
    await pass(100);
    expect(ending()?.result).toEqual(COMPLETION);
  });
});

test('an ending that the server can’t take is told once, and again only with its results', async () => {
  dates.scenes = [ENDING];
  dates.on('complete', unreachable);
  await open();
  read();
  await pass(10_000);
  await outcomeOf(visit.finale.closeEnding());
  visit.comeBack();
  await pass(10_000);
  expect([dates.secondsOf('complete').length, ending()]).toEqual([6, null]);

  dates.on('complete', dates.complete);
  visit.comeBack();
  await pass(100);
  expect(ending()?.result).toEqual(COMPLETION);
});

describe('the finish button', () => {
  beforeEach(() => {
    dates.scenes = [scene(0, { choices: [] })];
    dates.settled = { outcome: 'failed', synopsis: 'It rained.', relationship_delta: 12 };
  });

  test('tapped twice completes once, tells what was settled, and asks for no review', async () => {
    dates.on('complete', () => ({ ...dates.complete(), relationship_delta: 0 }));
    await open();
    const taps = Promise.all([visit.story.finish(), visit.story.finish()]);
    expect(await outcomeOf(taps)).toEqual([{ kind: 'done' }, { kind: 'ignored' }]);
    expect(dates.secondsOf('complete')).toEqual([0]);
    expect(ending()?.state).toMatchObject({
      outcome: 'failed',
      summary: 'It rained.',
      relationship_delta: 0,
    });

    await outcomeOf(visit.finale.closeEnding());
    expect(dates.told).not.toContain('ask for review');
  });

  test.each([
    { last: COMPLETION, kind: 'done', outcome: 'failed' },
    { last: unreachable, kind: 'failed', outcome: undefined },
  ])('whose replies are lost asks once more ($kind), and brings the card', async (row) => {
    const lost = () => (dates.complete(), unreachable());
    dates.on('complete', lost, lost, lost, row.last);
    await open();
    expect(await outcomeOf(visit.story.finish())).toMatchObject({ kind: row.kind });
    expect(ending()?.state.outcome).toBe(row.outcome);
    expect(dates.told.slice(0, 2)).toEqual(['read wallet', 'read messages']);
  });

  test.each([unreachable, silence])(
    'shows no ending for a failure, but one without its last read: %p',
    async (read) => {
      dates.on('complete', refusal(409), dates.complete);
      await open();
      expect(await outcomeOf(visit.story.finish())).toMatchObject({ kind: 'failed' });
      expect(ending()).toBeNull();

      dates.on('details', read);
      expect(await outcomeOf(visit.story.finish())).toEqual({ kind: 'done' });
      expect(ending()?.result).toEqual(COMPLETION);
    },
  );
});
