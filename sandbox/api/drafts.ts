/*
 * Leads a draft through its steps over HTTP: interview, summary, looks, voice and finalizing. Most
 * routes fetch the draft with own, which refuses a wrong step, then change its status with moveTo
 * and answer with the full record. No route here leads out of image_gen or avatar_gen; drafts are
 * moved on from there as the clock runs. Checks and payments come before changes, so that a
 * refused request leaves the draft at its step.
 */
import type { FastifyRequest } from 'fastify';

import type {
  CharacterVisibility,
  CreationDraft,
  CreationDraftStatus,
  FinalizeResult,
  InterviewReply,
} from '@/creation/types';

import { bodyWith } from '../http/bodies';
import { finalizedPush } from '../http/characterPush';
import type { Endpoints } from '../http/endpoints';
import { imageUrl } from '../http/imageUrl';
import { payGems } from '../http/payGems';
import { notFound, Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import {
  CREATION,
  draftsOf,
  isActive,
  moveTo,
  newDraft,
  percentOf,
} from '../world/creation/drafts';
import { creatorOf } from '../world/creation/handles';
import { interview, isReadyForSummary } from '../world/creation/interview';
import { answersOf, characterOf, summaryOf, VOICE_PITCHES } from '../world/creation/sketch';
import type { Draft } from '../world/creation/types';
import { objectionTo } from '../world/creation/words';
import { grantsOf } from '../world/wallet';

import { taglineOf } from './characters';
import { claimHandle, CREATION_API, ownedMatch, requireHandle, VISIBILITY } from './creators';

export interface OfDraft {
  Params: { draftId: string };
}

const DRAFTS = `${CREATION_API}/drafts`;
const DRAFT = `${DRAFTS}/:draftId`;

/**
 * Counted after trimming, so spaces around a message do not use up the allowance.
 */
const LONGEST_MESSAGE = 500;
const SUMMARY_HOLDS_MS = 30 * 60 * 1000;
/**
 * A summary can still be talked over, and a failed draft can return to the interview instead of
 * being lost.
 */
const STILL_TALKING: CreationDraftStatus[] = ['interview', 'summary_pending', 'failed'];

/**
 * A name has 2 to 20 characters: one letter, then 1 to 19 letters, combining marks, digits,
 * apostrophes, spaces or hyphens.
 */
const START = {
  type: 'object',
  required: ['name', 'gender'],
  properties: {
    name: { type: 'string', pattern: "^\\p{L}[\\p{L}\\p{M}\\p{N}' -]{1,19}$" },
    gender: { enum: ['male', 'female', 'non-binary'] },
  },
};

const REROLL = { type: 'object', properties: { refinement: { type: 'string', maxLength: 100 } } };

const HINTS = {
  minor: 'Everybody here is an adult. Try their hair, their build or what they wear.',
  explicit: 'Our painter only does people with clothes on. Try an outfit, or a hairstyle.',
};

/**
 * Keys are made from positions, so the order of the looks and of the voices must not change
 * between showing them and choosing one.
 */
const lookKey = (index: number) => `look-${index}`;
const voiceId = (index: number) => `voice-${index}`;

/**
 * The default covers a draft without answers, where at(-1) gives undefined. A new reason from
 * objectionTo needs an entry in HINTS as well.
 */
function refuseIfBlocked(text = ''): void {
  const reason = objectionTo(text);
  if (reason) {
    throw new Problem(422, 'This description cannot be used.', {
      code: 'CONTENT_BLOCKED',
      fields: { reason, hint: HINTS[reason] },
    });
  }
}

/**
 * Builds the key of each position and compares, rather than reading a number out of the id. With
 * four looks, look-3 gives 3, while look-4 and look-03 are both not found.
 */
function indexOf(id: string, options: unknown[], idAt: (index: number) => string): number {
  const index = options.findIndex((_, at) => idAt(at) === id);
  if (index < 0) {
    throw notFound('Option');
  }
  return index;
}

/** A character in the making, from the name to the first match. */
export const drafts: Endpoints = (app, world) => {
  const { clock } = world;

  /** The player's draft that the path names, which must stand at one of the statuses if any are given. */
  function own(request: FastifyRequest<OfDraft>, ...statuses: CreationDraftStatus[]) {
    const player = signedIn(world, request);
    // Only the player's own drafts are searched, so the id of somebody else's draft gets the same
    // answer as one that does not exist.
    const draft = draftsOf(player).find(({ id }) => id === request.params.draftId);
    if (!draft) {
      throw notFound('Draft');
    }
    if (statuses.length > 0 && !statuses.includes(draft.status)) {
      throw new Problem(409, 'The draft is at another step.', { code: 'INVALID_STATE' });
    }
    return { player, draft };
  }

  // What the app sees of a draft. Voices are offered only during voice_review, and the list is
  // empty at other steps. Image and sound addresses lead to the routes that make them on request.
  const record = (request: FastifyRequest, draft: Draft): CreationDraft => ({
    draft_id: draft.id,
    status: draft.status,
    name: draft.name,
    gender: draft.gender,
    error: draft.error,
    paid_with: draft.paidWith,
    transcript: draft.transcript,
    ready_for_summary: isReadyForSummary(draft),
    image_pool: draft.looks.map((_, index) => ({
      image_key: lookKey(index),
      image_url: imageUrl(world, request, `/images/drafts/${draft.id}/${index}`),
    })),
    last_refinement_text: draft.refinement,
    voice_candidates: (draft.status === 'voice_review' ? VOICE_PITCHES : []).map((_, index) => ({
      voice_id: voiceId(index),
      sample_audio_url: imageUrl(world, request, `/sounds/drafts/${draft.id}/${index}`),
    })),
    progress_pct: percentOf(draft, clock.now()),
  });

  // The status changes first, so that the record shows the new step.
  function moved(request: FastifyRequest, draft: Draft, status: CreationDraftStatus) {
    moveTo(draft, status, clock.now());
    return record(request, draft);
  }

  app.post<{ Body: Pick<Draft, 'name' | 'gender'> }>(
    DRAFTS,
    { schema: { body: START } },
    (request) => {
      const player = signedIn(world, request);
      // Comes before any payment: a second start, such as a double tap, costs neither a credit nor
      // gems.
      if (draftsOf(player).some(isActive)) {
        throw new Problem(409, 'You already have a draft in progress.', {
          code: 'DRAFT_IN_PROGRESS',
        });
      }
      // A free credit is used before gems. With one credit left the draft is paid by free_credit
      // and the count drops to 0; the next one costs gems. If the gems do not suffice, payGems
      // ends the request before a draft exists.
      const grants = grantsOf(player);
      const paidWith = grants.freeCharacterCreations > 0 ? 'free_credit' : 'gems';
      if (paidWith === 'gems') {
        payGems(player, CREATION.costGems, 'character');
      } else {
        grants.freeCharacterCreations--;
      }
      const { name, gender } = request.body;
      const draft = newDraft({ name, gender, paidWith, since: clock.now() });
      // Newest first, an order that the timed work relies on when it takes just the first draft.
      draftsOf(player).unshift(draft);
      return record(request, draft);
    },
  );

  app.get(`${DRAFTS}/active`, (request) => {
    const draft = draftsOf(signedIn(world, request)).find(isActive);
    if (!draft) {
      throw notFound('Draft');
    }
    return record(request, draft);
  });

  app.get<OfDraft>(`${DRAFT}/state`, (request) => record(request, own(request).draft));

  app.delete<OfDraft>(DRAFT, (request, reply) => {
    const { draft } = own(request);
    // A draft that is already over keeps its status, and the reply is 204 all the same, so
    // deleting twice does no harm. A discarded draft stays in the list.
    if (isActive(draft)) {
      moveTo(draft, 'discarded', clock.now());
    }
    return reply.code(204).send();
  });

  app.post<OfDraft & { Body: { message: string } }>(
    `${DRAFT}/messages`,
    bodyWith('message', { type: 'string' }),
    (request): InterviewReply => {
      const { draft } = own(request, ...STILL_TALKING);
      const message = request.body.message.trim();
      if (!message || message.length > LONGEST_MESSAGE) {
        throw new Problem(422, `A message has 1 to ${LONGEST_MESSAGE} characters.`);
      }
      // Also brings a draft back from summary_pending or failed.
      moveTo(draft, 'interview', clock.now());
      // Makes the last summary void, as it does not cover the new message: any time is past 0, so
      // generate refuses until a new summary is asked for.
      draft.summaryHoldsUntil = 0;
      // The fields are worked out in this order, so readiness is judged after the interview has
      // taken in the message.
      return {
        ai_response: interview(draft, message),
        ready_for_summary: isReadyForSummary(draft),
      };
    },
  );

  app.post<OfDraft>(`${DRAFT}/summary`, (request) => {
    const { draft } = own(request, ...STILL_TALKING);
    // Checks the newest answer while the status is still unchanged, so a refused draft can go on
    // with another message.
    refuseIfBlocked(answersOf(draft).at(-1));
    moveTo(draft, 'summary_pending', clock.now());
    // A summary made at 12:00 can be used until just before 12:30; asking again starts a new half
    // hour.
    draft.summaryHoldsUntil = clock.now() + SUMMARY_HOLDS_MS;
    return summaryOf(draft);
  });

  app.post<OfDraft>(`${DRAFT}/generate`, (request) => {
    const { draft } = own(request, ...STILL_TALKING);
    if (clock.now() >= draft.summaryHoldsUntil) {
      throw new Problem(409, 'Ask for a new summary first.', { code: 'SUMMARY_REQUIRED' });
    }
    // From here on the draft is no longer among the STILL_TALKING steps, so messages and summaries
    // are refused.
    return moved(request, draft, 'summary_complete');
  });

  app.post<OfDraft & { Body: { refinement?: string } }>(
    `${DRAFT}/images/reroll`,
    { schema: { body: REROLL } },
    (request) => {
      const { player, draft } = own(request, 'image_review');
      const { refinement = '' } = request.body;
      // The text is judged before the payment, so that a blocked refinement costs no gems.
      refuseIfBlocked(refinement);
      payGems(player, CREATION.rerollCostGems, 'looks');
      // Replaces the earlier refinement, even when this request brings none.
      draft.refinement = refinement;
      return moved(request, draft, 'image_gen');
    },
  );

  app.post<OfDraft & { Body: { image_key: string } }>(
    `${DRAFT}/images/select`,
    bodyWith('image_key', { type: 'string' }),
    (request) => {
      const { draft } = own(request, 'image_review');
      // An unknown key throws here, before the look or the status has changed.
      draft.look = indexOf(request.body.image_key, draft.looks, lookKey);
      return moved(request, draft, 'avatar_gen');
    },
  );

  app.post<OfDraft & { Body: { voice_id: string } }>(
    `${DRAFT}/voice/select`,
    bodyWith('voice_id', { type: 'string' }),
    (request) => {
      const { draft } = own(request, 'voice_review');
      draft.voice = indexOf(request.body.voice_id, VOICE_PITCHES, voiceId);
      // The status stays at voice_review, so the player can change their mind until finalizing.
      return record(request, draft);
    },
  );

  app.post<OfDraft & { Body: { visibility: CharacterVisibility; username?: string } }>(
    `${DRAFT}/finalize`,
    bodyWith('visibility', VISIBILITY),
    (request): FinalizeResult => {
      const { player, draft } = own(request, 'voice_review');
      const { visibility, username } = request.body;
      // Compared with undefined because both are indexes, and 0 is a valid choice.
      if (draft.look === undefined || draft.voice === undefined) {
        throw new Problem(409, 'Choose a voice first.', { code: 'VOICE_REQUIRED' });
      }
      if (visibility === 'public') {
        // A username counts only for a player without a handle; one who has a handle keeps it, and
        // the name sent along is ignored. A private character needs neither.
        if (username && !creatorOf(player).handle) {
          claimHandle(world, player, username);
        }
        requireHandle(player);
      }
      // The draft becomes a character only after all the checks, so a handle that is refused
      // leaves it at voice_review for another try.
      const character = characterOf(draft, draft.looks[draft.look]!, draft.voice);
      world.cast.join(character, player, visibility);
      // Once finalized, a repeated request fails the status check in own, so the character cannot
      // join the cast twice.
      moveTo(draft, 'finalized', clock.now());
      world.push.send(player, finalizedPush(world, request, character));
      const match = ownedMatch(world, player, character);
      return { character_id: character.id, tagline: taglineOf(character), ...match };
    },
  );
};
