/*
 * Moves drafts along as the clock runs and serves the pictures and sounds their owners choose
 * from. On each pass a player's newest draft is worked on, and a push goes out when that work
 * reports news. The two routes store no files: they rebuild a character from the draft and draw or
 * speak it on request.
 */
import { asTimePasses } from '../http/asTimePasses';
import type { Endpoints } from '../http/endpoints';
import { notFound } from '../http/problems';
import { speak } from '../world/chat/speech';
import { draftsOf, workOn } from '../world/creation/drafts';
import { characterOf } from '../world/creation/sketch';
import type { Draft } from '../world/creation/types';
import { drawPortrait } from '../world/portraits';

import type { OfDraft } from './drafts';
import type { Sizing } from './images';
import { requireSignedAddress, SIZING } from './images';

type OfOption = OfDraft & { Params: { index: string } };

/**
 * Any status but image_review is announced as a voice audition, so another status worth announcing
 * needs a case of its own.
 */
function newsOf({ id, name, status }: Draft) {
  const [type, title, body] =
    status === 'image_review'
      ? ['image_options_ready', `${name} has sat for the painter`, 'Come and pick a look.']
      : ['voice_audition_ready', `${name} has something to say`, 'Come and pick a voice.'];
  return { notification: { title, body }, data: { type, draft_id: id } };
}

/** Moves drafts on by the world's clock, tells their owners, and serves the looks and voices made. */
export const draftWork: Endpoints = (app, world) => {
  asTimePasses(app, () => {
    for (const player of world.players.all()) {
      // The first is enough: new drafts go to the front, and none can be started while another is
      // active.
      const [draft] = draftsOf(player);
      if (draft && workOn(draft, world.clock.now(), world.state.creation_outcome)) {
        world.push.send(player, newsOf(draft));
      }
    }
  });

  // Searches the drafts of all players, since these requests name no player. An index that is out
  // of range or not a number finds no look and ends as not found.
  function candidate(draftId: string, lookIndex: number, voice?: number) {
    const draft = world.players
      .all()
      .flatMap((player) => draftsOf(player))
      .find(({ id }) => id === draftId);
    const look = draft?.looks[lookIndex];
    if (!draft || !look) {
      throw notFound('File');
    }
    return characterOf(draft, look, voice);
  }

  // Registering a scope of its own keeps the address check to the two routes inside it.
  void app.register(async (host) => {
    requireSignedAddress(host, world);

    host.get<OfOption & { Querystring: Sizing }>(
      '/images/drafts/:draftId/:index',
      { schema: { querystring: SIZING } },
      ({ params, query }, reply) => {
        const character = candidate(params.draftId, Number(params.index));
        const size = { width: query.w, height: query.h };
        return reply.type('image/svg+xml').send(drawPortrait(character, 0, size));
      },
    );

    host.get<OfOption>('/sounds/drafts/:draftId/:index', ({ params }, reply) => {
      // The address carries a voice index but no look, so the first look stands in for whichever
      // was chosen.
      const character = candidate(params.draftId, 0, Number(params.index));
      return reply.type('audio/wav').send(speak(character, character.bio));
    });
  });
};
