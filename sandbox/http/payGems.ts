import type { Player } from '../world/players';

import { Problem } from './problems';

/** Takes the price from the player's gems; where they don't suffice the reply is a 402. */
export function payGems(player: Player, price: number): void {
  if (player.gems < price) {
    throw new Problem(402, `You need ${price} gems and have ${player.gems}.`, {
      code: 'INSUFFICIENT_GEMS',
      fields: { required_gems: price, gem_balance: player.gems },
    });
  }
  player.gems -= price;
}
