/*
 * Sets a player's energy, the stamina of one or all of their matches, and their stock of free
 * refills and photos. The handler first settles which matches are meant, then applies the fields
 * that were sent, and finally reads everything back for the answer. Fields left out keep their
 * values.
 */
import type { Endpoints } from '../http/endpoints';
import { notFound } from '../http/problems';
import { ENERGY, energyOf, energyRecord, setEnergy } from '../world/energy';
import { matchesOf } from '../world/matches';
import { STAMINA, staminaOf, staminaRecord } from '../world/stamina';
import { inventoryOf } from '../world/wallet';

import type { OfPlayer } from './players';
import { namedPlayer } from './players';

/**
 * Numbers here are new totals, not amounts to add: stamina_refills of 3 leaves 3, however many
 * there were.
 */
interface Changes {
  energy?: number;
  is_unlimited?: boolean;
  stamina?: number;
  /** Whose stamina is meant. Without it, that of all the player's matches. */
  character_id?: string;
  stamina_refills?: number;
  ai_photos?: number;
}

const CHANGES = {
  type: 'object',
  additionalProperties: false,
  properties: {
    energy: { type: 'integer', minimum: 0, maximum: ENERGY.maximum },
    is_unlimited: { type: 'boolean' },
    stamina: { type: 'integer', minimum: 0, maximum: STAMINA.maximum },
    character_id: { type: 'string' },
    stamina_refills: { type: 'integer', minimum: 0 },
    ai_photos: { type: 'integer', minimum: 0 },
  },
};

/** A player's energy, the stamina of their matches, and the free items they hold. */
export const meters: Endpoints = (app, world) => {
  const { clock } = world;

  app.patch<OfPlayer & { Body: Changes }>(
    '/sandbox/players/:email/meters',
    { schema: { body: CHANGES } },
    (request) => {
      const player = namedPlayer(world, request);
      const { energy, is_unlimited, stamina, character_id, stamina_refills, ai_photos } =
        request.body;
      // Without a character_id each character's id is compared with itself, so all matches stay
      // in.
      const matches = matchesOf(player).filter(
        ({ character }) => character.id === (character_id ?? character.id),
      );
      // Only a named character can be missing. A player with no matches at all may still have the
      // other meters set. The check stands before the changes, so a 404 leaves everything as it
      // was.
      if (character_id !== undefined && matches.length === 0) {
        throw notFound('Match');
      }

      if (energy !== undefined) {
        setEnergy(player, energy, clock);
      }
      if (stamina !== undefined) {
        // staminaOf is called once for each match, so each gets the result of its own call.
        matches.forEach((match) => (match.stamina = staminaOf(stamina, clock)));
      }
      // With ?? a false or a 0 is taken as sent, and only a missing field falls back to the
      // present value.
      energyOf(player).unlimited = is_unlimited ?? energyOf(player).unlimited;
      inventoryOf(player).stamina_refill = stamina_refills ?? inventoryOf(player).stamina_refill;
      inventoryOf(player).ai_photo = ai_photos ?? inventoryOf(player).ai_photo;

      return {
        ...energyRecord(player, clock),
        stamina_refills: inventoryOf(player).stamina_refill,
        ai_photos: inventoryOf(player).ai_photo,
        stamina: Object.fromEntries(
          matches.map((match) => [match.character.id, staminaRecord(match.stamina, clock)]),
        ),
      };
    },
  );
};
