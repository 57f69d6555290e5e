/*
 * Sets up and steers a match between a named player and a character, without the player having to
 * chat for it. One route makes the match; the others look it up through namedChat, answer 404 if
 * there is none, and work on the same match that the rest of the world sees. They can set its
 * meters and messages, have the character write after a delay, or bring a date to a chosen stage.
 */
import type { FastifyRequest } from 'fastify';

import type { Endpoints } from '../http/endpoints';
import { notFound, Problem } from '../http/problems';
import { nextLine } from '../world/chat/lines';
import { fillChat } from '../world/chat/longHistory';
import { finishedPhoto, photoOffer, utter, voiceNote } from '../world/chat/media';
import { text } from '../world/chat/messages';
import { later } from '../world/chat/plans';
import { startMatch } from '../world/chat/startMatch';
import { setStrain, STRAIN } from '../world/chat/strain';
import type { Chat } from '../world/chat/types';
import { plan, plannedDate } from '../world/dates/invitations';
import { enter, offer } from '../world/dates/story';
import { matchState, matchWith } from '../world/matches';
import { STAMINA, staminaOf } from '../world/stamina';

import { namedPlayer } from './players';

const MATCH = '/sandbox/players/:email/matches/:character';

interface OfCouple {
  Params: { email: string; character: string };
}

interface Changes {
  stamina?: number;
  bad_xp?: number;
  xp?: number;
  /** So many take the place of those in the chat. */
  messages?: number;
  /** So many photos of the character's are added to the chat. */
  photos?: number;
}

/**
 * The upper bounds for stamina and strain come from the world's own constants, so a request cannot
 * set a value beyond what the world allows.
 */
const CHANGES = {
  type: 'object',
  additionalProperties: false,
  properties: {
    stamina: { type: 'integer', minimum: 0, maximum: STAMINA.maximum },
    bad_xp: { type: 'integer', minimum: 0, maximum: STRAIN.breaking },
    xp: { type: 'integer', minimum: 0 },
    messages: { type: 'integer', minimum: 1, maximum: 50000 },
    photos: { type: 'integer', minimum: 1, maximum: 500 },
  },
};

/**
 * Here kind and in_seconds are not optional, although a body may omit them: the schema's defaults
 * fill them in before the handler runs.
 */
interface Writing {
  kind: keyof typeof DRAFTS;
  text?: string;
  in_seconds: number;
}

/**
 * The keys are also the kinds that the schema accepts and the type of Writing's kind, so a new
 * entry here is at once open to requests. Each entry is called with the chat and the optional
 * text; without a text, the first picks a line itself.
 */
const DRAFTS = {
  text: (chat: Chat, words?: string) => text(words ?? nextLine(chat, 'news')),
  voice: voiceNote,
  photo: photoOffer,
};

const WRITING = {
  type: 'object',
  additionalProperties: false,
  properties: {
    kind: { enum: Object.keys(DRAFTS), default: 'text' },
    text: { type: 'string', minLength: 1 },
    in_seconds: { type: 'number', minimum: 0, default: 0 },
  },
};

interface Dating {
  stage: 'planned' | 'offered' | 'entered';
  wish?: string;
}

const DATING = {
  type: 'object',
  additionalProperties: false,
  properties: {
    stage: { enum: ['planned', 'offered', 'entered'], default: 'planned' },
    wish: { type: 'string' },
  },
};

/** A player's match with a character: makes it, changes it, and lets the character write or invite. */
export const chats: Endpoints = (app, world) => {
  const { clock } = world;

  // Puts the player, their match and the world's clock together in the form that the chat
  // functions take. An unknown player is refused first, then a missing match.
  function namedChat(request: FastifyRequest<OfCouple>): Chat {
    const player = namedPlayer(world, request);
    const match = matchWith(player, request.params.character);
    if (!match) {
      throw notFound('Match');
    }
    return { player, match, clock };
  }

  app.post<OfCouple>(MATCH, (request) => {
    const player = namedPlayer(world, request);
    const character = world.cast.withId(request.params.character);
    // The refusal lists the ids that would work, so whoever mistyped one can correct it from the
    // answer.
    if (!character) {
      const ids = world.cast.all().map(({ id }) => id);
      throw new Problem(404, `There are only ${ids.join(', ')}.`);
    }
    if (matchWith(player, character.id)) {
      throw new Problem(409, 'These two are a match already.');
    }
    const { match, first_message_expected_at } = startMatch(player, character, clock);
    return { ...matchState(match, clock), first_message_expected_at };
  });

  app.patch<OfCouple & { Body: Changes }>(MATCH, { schema: { body: CHANGES } }, (request) => {
    const chat = namedChat(request);
    const { match } = chat;
    const { stamina, bad_xp, xp, messages, photos = 0 } = request.body;
    // Compared with undefined because 0 is a valid stamina and must not be taken for a missing
    // one.
    if (stamina !== undefined) {
      match.stamina = staminaOf(stamina, clock);
    }
    // The history is filled before the photos are added. The other way round, the photos would be
    // among the messages that get replaced.
    if (messages !== undefined) {
      fillChat(chat, messages);
    }
    // Without photos in the body the count is 0 and the loop does not run.
    for (let count = 0; count < photos; count++) {
      utter(chat, finishedPhoto(chat), clock.now());
    }
    // Runs even when bad_xp is missing, and then passes the strain that the match already has.
    setStrain(match, bad_xp ?? match.badXp);
    match.xp = xp ?? match.xp;
    return { ...matchState(match, clock), messages: match.messages.length };
  });

  app.post<OfCouple & { Body: Writing }>(
    `${MATCH}/write`,
    { schema: { body: WRITING } },
    (request) => {
      const chat = namedChat(request);
      // The draft is made now but uttered only when the delay is over, so the answer holds a
      // message that may not be in the chat yet. A delay of 2.5 seconds is passed on as 2500
      // milliseconds.
      const draft = DRAFTS[request.body.kind](chat, request.body.text);
      later(chat, request.body.in_seconds * 1000, (at) => ({
        type: 'proactive_message',
        message: utter(chat, draft, at),
      }));
      return draft;
    },
  );

  app.post<OfCouple & { Body: Dating }>(
    `${MATCH}/date`,
    { schema: { body: DATING } },
    (request) => {
      const chat = namedChat(request);
      const { stage, wish } = request.body;
      // A match has room for one date, be it running or only planned, so a second request is
      // refused before anything is planned.
      if (chat.match.activeDate || plannedDate(chat.match)) {
        throw new Problem(409, 'These two have a date already.');
      }
      // Each stage begins with a plan. 'planned' stops there, 'offered' goes on to the offer, and
      // 'entered' goes straight in without calling offer here.
      const date = plan(chat, world.state.date_pace, wish);
      if (stage === 'offered') {
        offer(chat, date);
      } else if (stage === 'entered') {
        enter(chat, date, world.state.date_pace);
      }
      return { date_instance_id: date.id, title: date.scenario.title };
    },
  );
};
