/*
 * Checks the two meters that limit chatting: a character's stamina and a player's energy. The
 * first two tests build a World of their own and move its clock by hand. The last two go through
 * the API, with setMeters and setGems putting the player in the state each case starts from.
 */
import { call, SAM, serveEachTest, setGems, signIn } from '../testing';
import { energyRecord, setEnergy } from '../world/energy';
import { spendStamina, staminaOf, staminaRecord } from '../world/stamina';
import { World } from '../world/World';

import { payEnergy } from './energy';

const MINUTE = 60_000;

test('a character who runs out rests until the threshold, and loses no time towards a point', () => {
  const { clock } = new World();
  const stamina = staminaOf(2, clock);
  const state = () => staminaRecord(stamina, clock);

  // A point takes 6 minutes and the rest ends at 5 points, so recovering from zero takes 30
  // minutes. The 4 minutes that passed before the spending still count, which leaves 26.
  clock.advance(4 * MINUTE);
  expect([1, 2, 3].map(() => spendStamina(stamina, clock))).toEqual([true, true, false]);
  expect(state()).toMatchObject({ current: 0, is_resting: true, minutes_to_threshold: 26 });

  // Now 29 minutes have counted: 4 whole points and 5 minutes towards the fifth. Having points is
  // not enough while the character rests, so spending is still refused.
  clock.advance(25 * MINUTE);
  expect(spendStamina(stamina, clock)).toBe(false);
  expect(state()).toMatchObject({ current: 4, is_resting: true, minutes_to_threshold: 1 });

  // Minute 30 brings the fifth point and ends the rest. Spending it leaves 4, which is below the
  // threshold but does not start a new rest.
  clock.advance(MINUTE);
  expect(spendStamina(stamina, clock)).toBe(true);
  expect(state()).toMatchObject({ current: 4, is_resting: false, minutes_to_threshold: null });

  // Days at the maximum save nothing up.
  clock.advance(5000 * MINUTE);
  // One point spent from the full 30 leaves 29, and its return takes a whole 6 minutes from now.
  spendStamina(stamina, clock);
  expect(state().current).toBe(29);
  expect((Date.parse(state().stamina_full_at!) - clock.now()) / MINUTE).toBeCloseTo(6, 1);
});

test('messages are refused without energy, until a point is back or they are free', () => {
  const world = new World();
  const sam = world.players.withEmail(SAM)!;
  const send = () => payEnergy(world, sam);
  setEnergy(sam, 1, world.clock);
  send();
  expect(send).toThrow("You've used all your messages");

  // Moves the clock to the moment the next point is due, which pays for exactly one more message.
  world.clock.advance(Date.parse(energyRecord(sam, world.clock).next_regen_at!) - Date.now());
  send();
  expect(send).toThrow();

  // With energy switched off in the world's state, a player who has none left can still send.
  world.state.user_energy_enabled = false;
  expect(send).not.toThrow();
});

serveEachTest();

const setMeters = (body: object) => call('PATCH', `/sandbox/players/${SAM}/meters`, { body });

test('energy is restored for 50 gems, once', async () => {
  const token = (await signIn(SAM)).access_token;
  const restore = () => call('POST', '/api/energy/restore', { token, body: { source: 'gem' } });
  await setMeters({ energy: 0 });
  // One gem short of the price: the call answers 402 and the energy stays at zero.
  await setGems(49);
  expect((await restore()).status).toBe(402);
  expect((await call('GET', '/api/energy', { token })).body).toMatchObject({ energy: 0 });

  // The second restore charges nothing: 120 gems less a single payment of 50 leaves 70.
  await setGems(120);
  await restore();
  expect((await restore()).body).toMatchObject({ energy: 40, gem_balance: 70 });
});

test('a refill is paid once for each key, with gems or with a free one', async () => {
  const token = (await signIn(SAM)).access_token;
  const read = async <Body>(path: string) => (await call<Body>('GET', path, { token })).body;
  const { chats } = await read<{ chats: { match_id: string }[] }>('/api/matches');
  const path = `/api/matches/${chats[0]?.match_id}/stamina`;
  // Stamina is drained before each attempt, so the last number of the result tells whether this
  // call refilled it: 30 if it did, 0 if not. The middle number is the gem balance afterwards.
  const refill = async (key: string, body = {}) => {
    await setMeters({ stamina: 0 });
    const headers = { 'Idempotency-Key': key };
    const { status } = await call('POST', `${path}/refill`, { token, body, headers });
    const { gem_balance } = await read<{ gem_balance: number }>('/api/users/me/state');
    return [status, gem_balance, (await read<{ current: number }>(path)).current];
  };
  const credit = { pay_with: 'credit' };
  await setGems(60);
  await setMeters({ stamina_refills: 1 });

  expect(await refill('')).toEqual([400, 60, 0]);
  expect(await refill('a')).toEqual([200, 10, 30]);
  // The repeated key still answers 200, but takes no gems and refills nothing.
  expect(await refill('a')).toEqual([200, 10, 0]);
  // Ten gems do not cover the 50 asked. The refusal does not use up the key, so the next line
  // succeeds with the same one and the free refill.
  expect(await refill('b')).toEqual([402, 10, 0]);
  expect(await refill('b', credit)).toEqual([200, 10, 30]);
  // The single free refill went to key b, so a new key finds none left.
  expect(await refill('c', credit)).toEqual([409, 10, 0]);
});
