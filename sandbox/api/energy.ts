import type { Endpoints } from '../http/endpoints';
import { payGems } from '../http/payGems';
import { Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { ENERGY, energyRecord, setEnergy, spendEnergy } from '../world/energy';
import type { Player } from '../world/players';
import type { World } from '../world/World';

/** Counts a message against the player's energy, where that is switched on; else it is refused. */
export function payEnergy(world: World, player: Player): void {
  if (world.state.user_energy_enabled && !spendEnergy(player, world.clock)) {
    throw new Problem(403, "You've used all your messages.", {
      code: 'ENERGY_DEPLETED',
      fields: { type: '/problems/energy-depleted' },
    });
  }
}

const RESTORE = { type: 'object', required: ['source'], properties: { source: { const: 'gem' } } };

export const energy: Endpoints = (app, world) => {
  const { clock } = world;

  app.get('/api/energy', (request) => energyRecord(signedIn(world, request), clock));

  app.post('/api/energy/restore', { schema: { body: RESTORE } }, (request) => {
    const player = signedIn(world, request);
    // The request carries no key: one that is repeated after a lost reply must not be paid twice.
    if (energyRecord(player, clock).next_regen_at !== null) {
      payGems(player, ENERGY.restoreCostGems, 'energy');
      setEnergy(player, ENERGY.maximum, clock);
    }
    return { ...energyRecord(player, clock), gem_balance: player.gems };
  });
};
