/*
 * Registers a callback with asTimePasses that walks the matches of each player, hands catchUp a
 * chat built from player, match and the world's shared clock, and turns each arrival it returns
 * into one push to that player.
 */
import { asTimePasses } from '../http/asTimePasses';
import { aboutCharacter } from '../http/characterPush';
import type { Endpoints } from '../http/endpoints';
import type { Origin } from '../http/imageUrl';
import { catchUp } from '../world/chat/catchUp';
import { previewOf } from '../world/chat/messages';
import type { Arrival, Chat } from '../world/chat/types';
import { matchesOf } from '../world/matches';

/** Brings every chat up to the world's clock before anybody looks, and pushes what has arrived. */
export const chatPushes: Endpoints = (app, world) => {
  const { clock } = world;

  function push({ player, match }: Chat, { type, message }: Arrival, origin?: Origin): void {
    const { character } = match;
    // Asterisks are dropped from the preview, so "*smiles* Hi" would be announced as "smiles Hi".
    world.push.send(player, {
      notification: { title: character.name, body: previewOf(message).replaceAll('*', '') },
      data: {
        type,
        match_id: match.id,
        ...aboutCharacter(world, origin, character),
      },
    });
  }

  asTimePasses(app, (origin) => {
    for (const player of world.players.all()) {
      for (const match of matchesOf(player)) {
        const chat = { player, match, clock };
        catchUp(chat).forEach((arrival) => push(chat, arrival, origin));
      }
    }
  });
};
