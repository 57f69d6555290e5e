import { getMatchState, putMatchState, putStamina } from '../matchState';

import { AWAKE, endVisits, FakeChat, openVisit, resting } from './fakeChat';

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const MINUTE = 60_000;
const AT_REST = {
  isRefilling: false,
  isAwakeShown: false,
  isBannerHeld: false,
  isBannerLeaving: false,
};
const WOKEN = { ...AT_REST, isAwakeShown: true, isBannerLeaving: true };

async function visitSleeper() {
  const server = FakeChat.begun();
  server.state.stamina = resting();
  const chat = openVisit({ server });
  await pass(0);
  return { ...chat, stamina: () => getMatchState(chat.cache, 'm')?.stamina };
}

beforeEach(() => jest.useFakeTimers({ now: 1_800_000_000_000 }));
afterEach(endVisits);

test('the gauge fills without a request; the character is awake, once, when the server says so', async () => {
  const { server, cache, waking, stamina } = await visitSleeper();
  await pass(6 * MINUTE);
  expect(stamina()).toMatchObject({ current: 2, is_resting: true });
  await pass(6 * MINUTE + 1000);
  expect(server.times()).toEqual([0, 720.1]);
  expect(waking.get()).toEqual(AT_REST);

  await putMatchState(cache, 'm', { ...server.state, stamina: { ...AWAKE, current: 3 } });
  expect(waking.get()).toEqual(WOKEN);
  expect(server.asked.at(-1)?.query).toEqual({ limit: 30 });

  waking.awakeHidden();
  waking.bannerLeft();
  await putStamina(cache, 'm', { ...AWAKE, current: 4 });
  expect(waking.get()).toEqual(AT_REST);
});

test('a new point puts no minutes back on the wait', async () => {
  const { cache, stamina } = await visitSleeper();
  const later = { ...resting(), minutes_to_threshold: 8 };
  await pass(4 * MINUTE);
  await putStamina(cache, 'm', later);
  await pass(2 * MINUTE);
  expect(stamina()).toMatchObject({ current: 2, minutes_to_threshold: 8 });
});

test('a paid wake-up is told only after the gauge has filled', async () => {
  const { cache, waking } = await visitSleeper();
  waking.refill();
  await putStamina(cache, 'm', AWAKE);
  await pass(1000);
  expect(waking.get()).toEqual({ ...AT_REST, isRefilling: true, isBannerHeld: true });

  waking.refillShown();
  expect(waking.get()).toEqual(WOKEN);
});

test('a read of the stamina that a wake-up overtakes puts nobody back to sleep', async () => {
  const { server, cache, relationship, stamina } = await visitSleeper();
  server.latency = () => 2000;
  void relationship.loadStamina();
  await putStamina(cache, 'm', AWAKE);
  await pass(2000);
  expect(stamina()).toEqual(AWAKE);

  void relationship.loadStamina();
  await pass(2000);
  expect(stamina()?.is_resting).toBe(true);
});
