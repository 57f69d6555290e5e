/*
 * Drives the check-in routes as one player and moves the server's clock to reach later days: first
 * repeated claims within a day, then six daily claims followed by a gap.
 */
import type { CheckInClaimResult, CheckInStatus } from '@/store/types';
import type { UserState } from '@/wallet/types';

import { asSam, moveClock, serveEachTest, setGems } from '../testing';

serveEachTest();

const timezone = 'Asia/Kolkata';
const read = async () =>
  (await asSam<CheckInStatus>('GET', `/api/check-in/status?timezone=${timezone}`)).body;
const claim = (idempotency_key: string) =>
  asSam<CheckInClaimResult>('POST', '/api/check-in/claim', { timezone, idempotency_key });
const wallet = async () => (await asSam<UserState>('GET', '/api/users/me/state')).body;

test("two devices claim once, the same key gives the same claim, and the player's midnight the next", async () => {
  await setGems(0);
  const first = await claim('phone');
  expect((await claim('tablet')).status).toBe(409);
  expect((await claim('phone')).body).toEqual(first.body);
  // Midnight in Asia/Kolkata, at UTC+05:30, is 18:30 UTC, hence the time expected for the next
  // claim.
  expect(await wallet()).toMatchObject({
    gem_balance: 10,
    daily_check_in: { claimable: false, next_claim_at: expect.stringMatching(/T18:30:00/) },
  });
});

test('a streak outlasts the track, fills the wallet with items, and ends with a missed day', async () => {
  for (const day of ['1', '2', '3', '4', '5', '6']) {
    await claim(day);
    await moveClock(86_400);
  }
  // The seventh claim earns day 2, which fits a track of five days: 6 mod 5 + 1 = 2.
  expect(await read()).toMatchObject({
    claimable: true,
    streak: 6,
    next_day: 2,
    inventory: { stamina_refill: 1, ai_photo: 2, free_date_couple_selfie: 2 },
  });
  // The loop ended one day after the last claim, so one more leaves a whole day unclaimed.
  await moveClock(86_400);
  expect(await read()).toMatchObject({ claimable: true, streak: 0, next_day: 1 });
});
