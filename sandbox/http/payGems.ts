import { book } from '../world/ledger';
import type { Player } from '../world/players';

import { Problem } from './problems';

/** How an endpoint's refusal differs from the usual one. */
interface Refusal {
  status?: number;
  fields?: Record<string, unknown>;
}

/** Takes the price from the player's gems; where they don't suffice the reply is a 402. */
export function payGems(
  player: Player,
  price: number,
  reason: string,
  { status = 402, fields }: Refusal = {},
): void {
  if (player.gems < price) {
    throw new Problem(status, `You need ${price} gems and have ${player.gems}.`, {
      code: 'INSUFFICIENT_GEMS',
      fields: { required_gems: price, gem_balance: player.gems, ...fields },
    });
  }
  book(player, -price, reason);
}
