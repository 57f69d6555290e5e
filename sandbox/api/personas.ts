/*
 * Lets a player list, create, edit and activate personas, manage their photos, and read what the
 * chats say about the player. Routes that name a persona go through ownPersona, which searches
 * only the caller's own, so another player's id answers 404. Create and update both write through
 * change, and record turns the stored persona into the reply. Activation works on the session as
 * well as the player, because the tokens name the active persona.
 */
import type { FastifyRequest } from 'fastify';

import type {
  DatingPersonaState,
  NewPersona,
  Persona as PersonaRecord,
  PersonaUpdate,
} from '@/personas/types';

import { bodyWith } from '../http/bodies';
import type { Endpoints } from '../http/endpoints';
import { imageUrl } from '../http/imageUrl';
import { notFound, Problem } from '../http/problems';
import { readPicture } from '../http/readPicture';
import { signedIn } from '../http/signedIn';
import { insightOf, markProfileSeen, personalityOf } from '../world/personality';
import { personasOf, type Persona, type Player } from '../world/players';
import type { World } from '../world/World';

import { tokens } from './auth';

/**
 * Gives null for a persona without a photo. The version is part of the path, so replacing a photo
 * changes its address and a cached copy of the old one is not shown.
 */
export function avatarUrl(world: World, request: FastifyRequest, persona: Persona): string | null {
  const { persona_id: id, avatar } = persona;
  return avatar && imageUrl(world, request, `/images/personas/${id}/${avatar.version}`);
}

const GENDER = { enum: ['male', 'female', 'non-binary'] };

/**
 * Since no other keys are let through, change can copy what remains of a body onto the persona
 * without it overwriting persona_id or avatar.
 */
const PERSONA_FIELDS = {
  type: 'object',
  additionalProperties: false,
  properties: {
    name: { type: 'string', minLength: 1, maxLength: 100 },
    avatar_description: { type: 'string', maxLength: 500 },
    bio: { type: 'string', maxLength: 500 },
    gender: GENDER,
    interested_genders: { type: 'array', items: GENDER, uniqueItems: true },
    zodiac_sign: { type: 'string' },
    timezone: { type: 'string' },
    date_of_birth: { type: 'string', format: 'date' },
    birthday_edited_at: { type: 'string', format: 'date-time' },
    has_unseen_profile_content: { type: 'boolean' },
  },
};

/**
 * Most answers go straight onto the persona, while the description, time zone and time of the
 * birthday edit are kept in its details. The birthday check comes before any writing, so a refused
 * edit leaves nothing half changed.
 */
function change(persona: Persona, fields: PersonaUpdate): void {
  const {
    avatar_description,
    timezone,
    birthday_edited_at,
    has_unseen_profile_content: _,
    ...answers
  } = fields;
  const { details, date_of_birth: birthday } = persona;
  // Once an edit time is stored, only the same birthday passes. A body without a birthday compares
  // the stored one with itself, so the other fields can still be edited.
  if (details.birthday_edited_at && (answers.date_of_birth ?? birthday) !== birthday) {
    throw new Problem(400, 'Your birthday can only be changed once.');
  }
  // Fields missing from the body are missing from answers too, so their stored values stay.
  Object.assign(persona, answers);
  // A missing description keeps the old one, while an empty string replaces it, because ?? only
  // skips null and undefined.
  details.avatar_description = avatar_description ?? details.avatar_description;
  details.timezone = timezone ?? details.timezone;
  // The first edit time stays for good, and from then on it locks the birthday.
  details.birthday_edited_at ??= birthday_edited_at ?? null;
}

/**
 * Each key is the end of a path and each value computes the reply from the player. The loop
 * further down makes a route of every entry.
 */
const READINGS = {
  'dating-state': (player: Player): DatingPersonaState => ({
    traits: personalityOf(player).traits,
  }),
  'personality-profile': personalityOf,
  insight: insightOf,
};

export const personas: Endpoints = (app, world) => {
  const ownPersona = (request: FastifyRequest<{ Params: { personaId: string } }>) => {
    // The id in the path is text, so the stored id is turned into text for the comparison.
    const persona = personasOf(signedIn(world, request)).find(
      ({ persona_id }) => String(persona_id) === request.params.personaId,
    );
    if (!persona) {
      throw notFound('Persona');
    }
    return persona;
  };

  // Missing answers become undefined and so drop out of the JSON, while a missing name becomes an
  // empty string. The details are spread last, so that their birthday_edited_at replaces the null
  // above them.
  const record = (request: FastifyRequest, persona: Persona): PersonaRecord => ({
    persona_id: persona.persona_id,
    name: persona.name ?? '',
    avatar_url: avatarUrl(world, request, persona),
    bio: persona.bio ?? undefined,
    gender: persona.gender ?? undefined,
    interested_genders: persona.interested_genders,
    zodiac_sign: persona.zodiac_sign ?? undefined,
    date_of_birth: persona.date_of_birth ?? undefined,
    birthday_edited_at: null,
    ...persona.details,
  });

  // The persona an account starts with stays out of the list until it has a name.
  app.get('/api/personas', (request) => ({
    personas: personasOf(signedIn(world, request))
      .filter(({ name }) => name !== null)
      .map((persona) => record(request, persona)),
  }));

  app.post<{ Body: NewPersona }>(
    '/api/personas/create',
    { schema: { body: { ...PERSONA_FIELDS, required: ['name', 'interested_genders'] } } },
    (request) => {
      const player = signedIn(world, request);
      // An account starts with a nameless persona, which its tokens name: the first takes its place.
      const persona = player.persona.name === null ? player.persona : world.players.blankPersona();
      // The starting persona is already in the player's list, and pushing it again would show it
      // twice.
      if (persona !== player.persona) personasOf(player).push(persona);
      change(persona, request.body);
      return record(request, persona);
    },
  );

  app.post<{ Params: { personaId: string }; Body: { refresh_token: string } }>(
    '/api/personas/:personaId/activate',
    bodyWith('refresh_token', { type: 'string' }),
    (request) => {
      const player = signedIn(world, request);
      // Looked up before the refresh token is rotated, so a wrong persona id does not use the
      // token up.
      const persona = ownPersona(request);
      const session = world.sessions.rotate(request.body.refresh_token);
      // This refuses both a token with no session and one that belongs to another player, and the
      // active persona has not changed yet.
      if (session?.player !== player) {
        throw new Problem(401, 'The refresh token is not valid.', { code: 'TOKEN_INVALID' });
      }
      // Must come before the tokens are made, or they would still name the previous persona.
      player.persona = persona;
      return { ...tokens(world, player, session.refreshToken), persona_id: persona.persona_id };
    },
  );

  // The chats belong to the account, and so does what they tell.
  for (const [path, read] of Object.entries(READINGS)) {
    app.get<{ Params: { personaId: string } }>(`/api/personas/:personaId/${path}`, (request) => {
      // Called only for its 404. The reading is taken from the player, so all personas of one
      // account give the same answer.
      ownPersona(request);
      return read(signedIn(world, request));
    });
  }

  app.get<{ Params: { personaId: string } }>('/api/personas/:personaId', (request) =>
    record(request, ownPersona(request)),
  );

  app.post<{ Params: { personaId: string }; Body: PersonaUpdate }>(
    '/api/personas/:personaId/update',
    { schema: { body: PERSONA_FIELDS } },
    (request) => {
      const persona = ownPersona(request);
      change(persona, request.body);
      // The flag is not stored on the persona, as change leaves it out. Only an explicit false
      // marks the profile as seen; true or a missing flag does nothing.
      if (request.body.has_unseen_profile_content === false)
        markProfileSeen(signedIn(world, request));
      return record(request, persona);
    },
  );

  app.post<{ Params: { personaId: string }; Body: FormData | undefined }>(
    '/api/personas/:personaId/avatar',
    async (request) => {
      const persona = ownPersona(request);
      const picture = await readPicture(request.body, 'file');
      // The upload has been read in full by now, so one that fails leaves the old photo in place.
      // A first photo gets version 1 and its replacement version 2.
      persona.avatar = { ...picture, version: (persona.avatar?.version ?? 0) + 1 };
      return { message: 'Photo uploaded!', avatar_url: avatarUrl(world, request, persona) };
    },
  );

  app.delete<{ Params: { personaId: string } }>('/api/personas/:personaId/avatar', (request) => {
    const persona = ownPersona(request);
    if (!persona.avatar) {
      throw notFound('Photo');
    }
    // Without an avatar, the image routes answer 404 for addresses that were handed out earlier.
    persona.avatar = null;
    return { success: true };
  });
};
