/*
 * Checks the order and the times of RevealSequence, and the delays of buildSpinSchedule. A reveal
 * case has the inputs it changes, the acts keyed by the millisecond at which they happen, and the
 * expected log. The fake clock starts at 0 for each test, so the times in the log count from the
 * opening.
 */
import { RevealSequence, type RevealInputs } from './RevealSequence';
import { buildSpinSchedule } from './spinSchedule';

beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

type Act = (sequence: RevealSequence, reply: () => void) => void;
const skip: Act = (sequence) => sequence.skip();
const reply: Act = (_, answer) => answer();
const SHAKES = '0 shaking, 0 shake 1, 490 shake 2, 980 shake 3';

test.each<[string, Partial<RevealInputs>, Record<number, Act>, string]>([
  ['gems', {}, {}, `${SHAKES}, 1470 burst, 2020 counting, 3120 landed, 3120 won`],
  [
    'a box, which waits for its reel',
    { kind: 'box' },
    { 100: (sequence) => sequence.reelLanded(), 5000: (sequence) => sequence.reelLanded() },
    `${SHAKES}, 1470 burst, 2020 reel, 5000 landed, 5000 won`,
  ],
  [
    "a late reply, which can't be skipped to",
    { hasReward: false },
    { 100: skip, 2000: skip, 4000: reply },
    `${SHAKES}, 1470 waiting, 4000 burst, 4550 counting, 5650 landed, 5650 won`,
  ],
  ['a skip', {}, { 100: skip, 200: skip }, '0 shaking, 0 shake 1, 100 landed, 100 won'],
  ['less motion', { hasReward: false, reducedMotion: true }, { 700: reply }, '700 landed, 700 won'],
])('the reveal of %s', (_, changes, acts, expected) => {
  const seen: string[] = [];
  const see = (what: string) => void seen.push(`${Date.now()} ${what}`);
  const inputs: RevealInputs = {
    hasReward: true,
    kind: 'gems',
    reducedMotion: false,
    onShakeBurst: (burst) => see(`shake ${burst}`),
    onLanded: () => see('won'),
    ...changes,
  };
  const sequence = new RevealSequence(inputs);
  // The last phase seen, so that a notification which leaves the phase alone adds nothing to the
  // log.
  let { phase } = sequence.get();
  sequence.subscribe(() => {
    if (sequence.get().phase !== phase) see((phase = sequence.get().phase));
  });
  const answer = () => sequence.update({ ...inputs, hasReward: true });
  // The keys of a record are strings, hence Number. The two last arguments are handed on to the
  // act by setTimeout.
  for (const [time, act] of Object.entries(acts)) setTimeout(act, Number(time), sequence, answer);

  sequence.open();
  // Opening twice must change nothing: the expected logs have no second start.
  sequence.open();
  jest.runAllTimers();
  expect(seen.join(', ')).toBe(expected);
});

// Two items, target 0 and three loops make 6 steps; step 1 rests 60 + 390 × (1/5)³, which rounds
// to 63. Target -1 wraps round to item 1 and so makes 7 steps.
test.each([
  [2, 0, 3, [60, 63, 85, 144, 260, 450]],
  [2, -1, 3, [60, 62, 74, 109, 176, 286, 450]],
  [3, 1, 0, [450]],
  [1, 0, 3, []],
])('a reel of %i items slows down to item %i after %i loops', (count, target, loops, delays) => {
  expect(buildSpinSchedule(count, target, loops)).toEqual(delays);
});
