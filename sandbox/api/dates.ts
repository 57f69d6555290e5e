/*
 * Serves the life of a date inside a match: its status, the plan, entering, choosing through the
 * turns, completing or skipping, and the selfies taken on it. Each route first resolves the
 * player's own chat, then the date within that match, and leaves the story to the world's modules,
 * passing the date_pace switch where something has to be written. The stage of the date decides
 * which calls are accepted, and a call that comes at the wrong stage mostly gets a 409 with
 * DATE_STATE.
 */
import type { FastifyRequest } from 'fastify';

import type { ChoiceResult, DateSelfie, PendingDateStatus, SceneStatus } from '@/dates/types';

import type { Endpoints } from '../http/endpoints';
import { messageRecord } from '../http/messageRecord';
import { invalid, notFound, Problem } from '../http/problems';
import type { Match } from '../world/chat/types';
import { complete, skip } from '../world/dates/endings';
import { dateStatus, plannedDate, request as ask } from '../world/dates/invitations';
import { choiceResult, choose, detailsOf, enter, progressOf, takes } from '../world/dates/story';
import type { Outing } from '../world/dates/types';

import type { OfMatch } from './matches';
import { ownChat } from './matches';

const DATE = '/api/matches/:matchId/date';

interface OfDate {
  Params: { matchId: string; dateId: string };
}

interface Choosing {
  choice_id: string;
  turn_number?: number;
  custom_text?: string;
}

/**
 * Null is accepted because the wish, and with it the whole body, is optional.
 */
const WISH = {
  type: ['object', 'null'],
  properties: { user_preference: { type: 'string', maxLength: 200 } },
};

/**
 * Only the choice "custom" has to bring a text, and the pattern demands at least one character
 * that is not blank.
 */
const CHOOSING = {
  type: 'object',
  required: ['choice_id'],
  properties: {
    choice_id: { type: 'string' },
    turn_number: { type: 'integer', minimum: 0 },
    custom_text: { type: 'string', pattern: '\\S', maxLength: 500 },
  },
  if: { properties: { choice_id: { const: 'custom' } } },
  then: { required: ['custom_text'] },
};

const LOST_THREAD = 'The writer has lost the thread.';

/**
 * Compares ids as text, since they come from paths and forms. The search stays within one match,
 * so a date with somebody else is not found.
 */
export function dateOf({ dates }: Match, dateId: string): Outing {
  const date = dates.find(({ id }) => String(id) === dateId);
  if (!date) {
    throw notFound('Date');
  }
  return date;
}

const notNow = (detail: string) => new Problem(409, detail, { code: 'DATE_STATE' });

/** None of these calls carries a key: one that is repeated gets the answer of the first. */
export const dates: Endpoints = (app, world) => {
  const { clock } = world;

  function ownDate(request: FastifyRequest<OfDate>) {
    const chat = ownChat(world, request);
    return { chat, date: dateOf(chat.match, request.params.dateId) };
  }

  app.get<OfMatch>(`${DATE}/status`, (request) => dateStatus(ownChat(world, request)));

  app.get<OfMatch>(`${DATE}/pending`, (request): PendingDateStatus => {
    const date = plannedDate(ownChat(world, request).match);
    if (!date) {
      return { has_pending_date: false };
    }
    const status = progressOf(date, clock);
    // The scenario is held back until the plan is ready, so a client polling early learns the
    // status and nothing of the story.
    const { title, setting } = date.scenario;
    return {
      has_pending_date: true,
      status,
      date_instance_id: date.id,
      scenario: status === 'ready' ? { title, setting } : null,
      trigger_source: date.isRequested ? 'user_request' : 'milestone',
      error_message: status === 'failed' ? LOST_THREAD : null,
    };
  });

  app.post<OfMatch & { Body?: { user_preference?: string } }>(
    `${DATE}/request`,
    { schema: { body: WISH } },
    (request) => ask(ownChat(world, request), world.state.date_pace, request.body?.user_preference),
  );

  app.get<OfDate>(`${DATE}/:dateId`, (request) => {
    const { chat, date } = ownDate(request);
    return detailsOf(chat, date);
  });

  app.post<OfDate>(`${DATE}/:dateId/enter`, (request) => {
    const { chat, date } = ownDate(request);
    // A date that is already entered passes both checks, so entering again is not refused here.
    if (date.stage === 'completed' || date.stage === 'skipped') {
      throw notNow('This date is over.');
    }
    if (date.stage === 'planned' && progressOf(date, clock) !== 'ready') {
      throw notNow('This date is still being planned.');
    }
    enter(chat, date, world.state.date_pace);
    return { date_state: detailsOf(chat, date) };
  });

  app.post<OfDate & { Body: Choosing }>(
    `${DATE}/:dateId/response`,
    { schema: { body: CHOOSING } },
    (request): ChoiceResult => {
      const { chat, date } = ownDate(request);
      if (date.stage !== 'entered') {
        throw notNow('You are not on this date.');
      }
      // Turns count from 0: with three of them the current one is 2, which is also the default
      // when the client names none.
      const current = date.turns.length - 1;
      const { choice_id, custom_text, turn_number = current } = request.body;
      // Only the latest turn can still be decided. An answer for an earlier one skips this block
      // and is told how that turn stands, which is how a first choice survives a repeated call.
      if (turn_number === current) {
        if (!takes(date, choice_id, clock)) {
          throw invalid({ choice_id: 'This scene offers no such choice' });
        }
        // Returns before choose, so the turn stays open and can be answered again.
        if (world.state.date_pace === 'refusing') {
          return { status: 'failed', message: LOST_THREAD };
        }
        choose(chat, date, world.state.date_pace, choice_id, custom_text?.trim());
      }
      // Uses the turn number from before choose, which may have added a turn since.
      return choiceResult(date, turn_number, clock);
    },
  );

  app.get<{ Params: OfDate['Params'] & { turn: string } }>(
    `${DATE}/:dateId/scene/:turn`,
    (request): SceneStatus => {
      // A turn that is no number, negative or too high finds nothing in the array and ends as the
      // 404 below.
      const turn = ownDate(request).date.turns[Number(request.params.turn)];
      if (!turn) {
        throw notFound('Scene');
      }
      const status = progressOf(turn, clock);
      return {
        status,
        scene: status === 'ready' ? turn.record : null,
        error_message: status === 'failed' ? LOST_THREAD : null,
      };
    },
  );

  app.post<OfDate>(`${DATE}/:dateId/complete`, (request) => {
    const { chat, date } = ownDate(request);
    const last = date.turns.at(-1);
    // The end is a last turn without a scene. A date with no turns has not begun and is refused as
    // well.
    if (!last || last.scene) {
      throw notNow('This date has not come to its end.');
    }
    // The result is stored on the date, so a repeated call returns it without settling the
    // experience a second time.
    return (date.completion ??= complete(chat, date));
  });

  app.post<OfDate>(`${DATE}/:dateId/skip`, (request) => {
    const { chat, date } = ownDate(request);
    // A repeated skip finds the stored result and returns it. A date that is past planning and was
    // not skipped answers with success false.
    if (date.stage === 'planned') {
      date.skip = skip(chat, date);
    }
    return date.skip ?? { success: false };
  });

  app.get<OfDate>(`${DATE}/:dateId/selfies`, (request) => {
    const { chat, date } = ownDate(request);
    // Selfies are ordinary chat messages marked with their date. The mark is text, so the id is
    // converted before comparing.
    const selfies = chat.match.messages
      .filter(({ contents }) => contents.couple_selfie)
      .filter(({ contents }) => contents.date_instance_id === String(date.id))
      .map((message) => messageRecord(world, request, message))
      .flatMap(({ message_id, contents: { status, image_url } }): DateSelfie[] =>
        status === 'ready' || status === 'generating' ? [{ message_id, status, image_url }] : [],
      );
    return { selfies };
  });
};
