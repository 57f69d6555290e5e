/*
 * Reads a match's stamina and refills it, for gems or for a free refill from the player's
 * inventory. Both routes find the match through ownMatch and report it as of the world's clock. A
 * refill is paid first, then its key is remembered, then the stamina is replaced, so a payment
 * that throws leaves the match as it was.
 */
import type { StaminaRefillResult } from '@/wallet/types';

import type { Endpoints } from '../http/endpoints';
import { payGems } from '../http/payGems';
import { Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { energyRecord } from '../world/energy';
import type { Player } from '../world/players';
import { perPlayer } from '../world/players';
import { rested, STAMINA, staminaRecord } from '../world/stamina';
import { inventoryOf } from '../world/wallet';

import type { OfMatch } from './matches';
import { ownMatch } from './matches';

interface Refill extends OfMatch {
  Headers: { 'idempotency-key': string };
  Body: { pay_with?: 'credit' };
}

const REFILL = {
  headers: {
    type: 'object',
    required: ['idempotency-key'],
    properties: { 'idempotency-key': { type: 'string', minLength: 1, maxLength: 200 } },
  },
  body: { type: 'object', properties: { pay_with: { const: 'credit' } } },
};

/** By match and idempotency key. */
const paidRefills = perPlayer(() => new Set<string>());

/**
 * Throws before it takes anything, so the count stops at zero: with 1 left, the first call leaves
 * 0 and the second answers 409.
 */
function payWithCredit(player: Player): void {
  const inventory = inventoryOf(player);
  if (inventory.stamina_refill === 0) {
    throw new Problem(409, 'You have no free refill left.', { code: 'NO_CREDIT' });
  }
  inventory.stamina_refill -= 1;
}

export const stamina: Endpoints = (app, world) => {
  const { clock } = world;

  app.get<OfMatch>('/api/matches/:matchId/stamina', (request) =>
    staminaRecord(ownMatch(world, request).stamina, clock),
  );

  app.post<Refill>('/api/matches/:matchId/stamina/refill', { schema: REFILL }, (request) => {
    const player = signedIn(world, request);
    const match = ownMatch(world, request);
    // The match is part of the key, so one idempotency key sent for two matches counts as two
    // refills.
    const key = `${match.id} ${request.headers['idempotency-key']}`;
    const isFull = staminaRecord(match.stamina, clock).current === STAMINA.maximum;
    // Full stamina or a known key skips the payment but still gets the normal answer, so a client
    // may repeat a request whose reply was lost.
    if (!isFull && !paidRefills(player).has(key)) {
      if (request.body.pay_with === 'credit') {
        payWithCredit(player);
      } else {
        payGems(player, STAMINA.refillCostGems, 'stamina');
      }
      // Reached only after a payment that did not throw. A refused request can therefore come
      // again with the same key.
      paidRefills(player).add(key);
      match.stamina = rested(clock);
    }
    return {
      stamina: staminaRecord(match.stamina, clock),
      gem_balance: player.gems,
      ...(world.state.user_energy_enabled && { energy: energyRecord(player, clock) }),
    } satisfies StaminaRefillResult;
  });
};
