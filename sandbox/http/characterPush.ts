/*
 * Builds the content of pushes about a character, with a portrait address only where it is known
 * under which name the app reaches the server.
 */
import type { Character } from '../world/characters';
import type { Push } from '../world/PushService';
import type { World } from '../world/World';

import { portraitUrl, type Origin } from './imageUrl';

/** What a push says of the character whom it is about. */
export const aboutCharacter = (world: World, origin: Origin | undefined, character: Character) => ({
  character_id: character.id,
  character_name: character.name,
  ...(origin && { avatar_url: portraitUrl(world, origin, character) }),
});

/**
 * Needs an origin, unlike `aboutCharacter`, so this push has its `avatar_url` in every case.
 */
export const finalizedPush = (world: World, origin: Origin, character: Character): Push => ({
  notification: { title: `${character.name} is here`, body: 'Go and say hello.' },
  data: { type: 'character_finalized', ...aboutCharacter(world, origin, character) },
});
