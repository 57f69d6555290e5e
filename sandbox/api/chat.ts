/*
 * Gives the app its chat routes: reading a page, sending, marking as read, reacting and asking for
 * a suggestion. A handler first finds the signed-in player's own match through ownChat, lets the
 * refusal checks throw where they apply, and leaves the work to the functions of the world. The
 * last sending of a match is kept, so that a repeat is answered without being carried out again.
 * The path prefix and ownMessage also serve the media routes on the same chats.
 */
import type { FastifyRequest } from 'fastify';

import type { MessagePage, SendMessageResponse } from '@/chat/types';

import { replyIfChanged } from '../http/conditional';
import type { Endpoints } from '../http/endpoints';
import { messageRecord } from '../http/messageRecord';
import { notFound, Problem } from '../http/problems';
import type { PageRequest } from '../world/chat/messages';
import { messagePage, react } from '../world/chat/messages';
import { send } from '../world/chat/send';
import { suggest } from '../world/chat/suggest';
import type { Chat, Match } from '../world/chat/types';
import { matchState } from '../world/matches';
import { wakesAt } from '../world/stamina';
import type { World } from '../world/World';

import { payEnergy } from './energy';
import type { OfMatch } from './matches';
import { ownChat } from './matches';

export const CHAT = '/api/matches/:matchId/chat';

export interface OfMessage {
  Params: { matchId: string; messageId: string };
}

/** The signed-in player's chat and its message that the path names. */
export function ownMessage(world: World, request: FastifyRequest<OfMessage>) {
  const chat = ownChat(world, request);
  // An id that is no number becomes NaN, which equals nothing, so it ends in the same 404 as an
  // unknown one.
  const id = Number(request.params.messageId);
  const message = chat.match.messages.find(({ message_id }) => message_id === id);
  if (!message) {
    throw notFound('Message');
  }
  return { chat, message };
}

export function refuseIfBroken({ match }: Chat): void {
  if (match.broken) {
    throw new Problem(403, `${match.character.name} is waiting for an apology.`, {
      code: 'RELATIONSHIP_BROKEN',
    });
  }
}

const MOST_UNANSWERED = 3;

/** The app tells a date and a rest from other refusals by their wording. */
export function refuseUnlessListening(chat: Chat): void {
  const { match, clock } = chat;
  refuseIfBroken(chat);
  if (match.activeDate?.has_entered) {
    throw new Problem(409, 'A date is in progress. Finish it first.', { code: 'DATE_IN_PROGRESS' });
  }
  // Both must hold: a resting character takes messages until three wait, so the fourth is refused,
  // and an awake one is never refused here.
  if (match.unanswered.length >= MOST_UNANSWERED && wakesAt(match.stamina, clock) !== null) {
    throw new Problem(409, `${match.character.name} is currently resting.`, { code: 'RESTING' });
  }
}

const ID = { type: 'integer', minimum: 1 };

const PAGE_REQUEST = {
  type: 'object',
  properties: {
    skip: { type: 'integer', minimum: 0, default: 0 },
    limit: { type: 'integer', minimum: 1, maximum: 100, default: 50 },
    before_message_id: ID,
    after_message_id: ID,
    since: { type: 'number', minimum: 0 },
    include_state: { type: 'boolean', default: false },
  },
};

/**
 * One character that is not white space is required, so trimming before the sending never leaves
 * an empty text.
 */
const SENDING = {
  type: 'object',
  required: ['content'],
  properties: {
    content: { type: 'string', pattern: '\\S', maxLength: 4000 },
    last_seen_message_id: ID,
  },
};

const REACTION = {
  type: 'object',
  required: ['emoji'],
  properties: { emoji: { enum: ['❤️', '👍', '👎', '😂', '‼️', '❓', '😮'] } },
};

export const chat: Endpoints = (app, world) => {
  const { clock } = world;
  // Holds one sending per match, so only the latest can be recognised as a repeat. The entry goes
  // when the match itself is dropped.
  const lastSendings = new WeakMap<Match, { key: string; reply: SendMessageResponse }>();

  app.get<OfMatch & { Querystring: PageRequest & { include_state: boolean } }>(
    `${CHAT}/messages`,
    { schema: { querystring: PAGE_REQUEST } },
    (request, reply) => {
      const { include_state: withState, ...wanted } = request.query;
      const chat = ownChat(world, request);
      const state = withState && { match_state: matchState(chat.match, clock) };
      const page = messagePage(chat, wanted);
      const messages = page.messages.map((message) => messageRecord(world, request, message));
      // The tag leaves the cursors for news out, so a read of them alone can be answered by 304.
      const { skip, limit, before_message_id } = wanted;
      // The state is in the tag beside the revision because it is computed from the clock as well.
      const tagged = [chat.match.revision, skip, limit, before_message_id, state];
      return replyIfChanged(
        request,
        reply,
        { ...page, messages, ...state } satisfies MessagePage,
        tagged,
      );
    },
  );

  app.post<OfMatch & { Body: { content: string; last_seen_message_id?: number } }>(
    `${CHAT}/send`,
    { schema: { body: SENDING } },
    (request): SendMessageResponse => {
      const chat = ownChat(world, request);
      const { content, last_seen_message_id: lastSeen } = request.body;
      const key = `${lastSeen} ${content}`;
      const last = lastSendings.get(chat.match);
      // The same words after the same message: the app never got the reply, and tries again.
      if (lastSeen !== undefined && last?.key === key) {
        // The level-up belongs to the first sending, so it is taken from the kept reply, while the
        // rest of the state is current.
        const { level_up } = last.reply.match_state;
        return {
          ...last.reply,
          character_responses: last.reply.character_responses.map((message) =>
            messageRecord(world, request, message),
          ),
          match_state: { ...matchState(chat.match, clock), level_up },
        };
      }
      // The order matters: a refused message must cost no energy, and a lack of energy must stop
      // it before it is stored. Only a sending that went through is remembered, so a refused one
      // can be tried again in the same words.
      refuseUnlessListening(chat);
      payEnergy(world, chat.player);
      const reply = send(chat, content.trim());
      lastSendings.set(chat.match, { key, reply });
      return reply;
    },
  );

  app.post<OfMatch>(`${CHAT}/mark_read`, (request) => {
    const { match } = ownChat(world, request);
    match.readUpTo = match.lastMessageId;
    return { success: true };
  });

  app.post<OfMessage & { Body: { emoji: string } }>(
    `${CHAT}/messages/:messageId/react`,
    { schema: { body: REACTION } },
    (request) => {
      const { chat, message } = ownMessage(world, request);
      react(chat, message, 'user', request.body.emoji);
      return { reactions: message.received_reactions };
    },
  );

  app.post<OfMatch>(`${CHAT}/suggest`, (request) => {
    const chat = ownChat(world, request);
    // A date or a rest does not stop suggestions, unlike sending.
    refuseIfBroken(chat);
    return { suggestion: suggest(chat) };
  });
};
