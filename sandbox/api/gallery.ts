/*
 * Serves a match's gallery, unlocks album photos for gems and lists the facts learned so far. A
 * gallery page is cut from one list, chat photos followed by the album, that is built anew for
 * each request. Whether an album photo is open is decided by maySee, both when listing and when
 * unlocking, so the two agree.
 */
import type { FastifyRequest } from 'fastify';

import type {
  GalleryImage,
  GalleryPage,
  ImageUnlockResult,
  RelationshipFacts,
} from '@/discovery/types';

import type { Endpoints } from '../http/endpoints';
import { portraitUrl, veiledUrl } from '../http/imageUrl';
import { messageRecord } from '../http/messageRecord';
import { payGems } from '../http/payGems';
import { notFound, Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { ALBUM, maySee, notePurchase } from '../world/album';
import type { Chat } from '../world/chat/types';
import { levelAt } from '../world/levels';
import { loreOf } from '../world/lore';
import { matchWith } from '../world/matches';
import { momentsOf } from '../world/moments';

import type { OfCharacter } from './characters';
import type { OfMatch } from './matches';
import { ownChat, ownMatch } from './matches';

/**
 * The pattern makes sure that placeOf can read a number from the cursor, and the minimum of 1 that
 * a page is never asked to be empty.
 */
const PAGE = {
  type: 'object',
  properties: {
    limit: { type: 'integer', minimum: 1, maximum: 100, default: 24 },
    cursor: { type: 'string', pattern: '^(msg|album)_\\d+$' },
  },
};

/** The chat's photos, newest first, then the album. A cursor keeps its place if its photo goes. */
function placeOf(imageId: string): number {
  // Gives places that rise in the order shown: msg_6 is -6, msg_5 is -5, album_1 is 1. This needs
  // message ids that grow with time.
  const [kind, number] = imageId.split('_');
  return kind === 'msg' ? -Number(number) : Number(number);
}

/** What a match has to show: photos, secrets and shared moments. */
export const gallery: Endpoints = (app, world) => {
  function chatPhotos(request: FastifyRequest, { match }: Chat): GalleryImage[] {
    // filter makes a new array, so reverse does not turn the chat itself around.
    return match.messages
      .filter((message) => message.sender_type === 'character' && message.type === 'image')
      .reverse()
      .flatMap((message) => {
        const { image_url: url, caption } = messageRecord(world, request, message).contents;
        const free = { requires_gem_unlock: false, gem_cost: null, unlock_level: null };
        const image_id = `msg_${message.message_id}`;
        // A message without an image address yields an empty list, which flatMap drops.
        return url
          ? [
              {
                image_id,
                url,
                image_type: 'chat',
                is_unlocked: true,
                ...free,
                caption: caption ?? undefined,
              },
            ]
          : [];
      });
  }

  function albumPhotos(request: FastifyRequest, { player, match }: Chat): GalleryImage[] {
    return ALBUM.map((photo) => {
      // Decides the address too: a locked photo is sent with a veiled one, so the app never
      // receives the real address early.
      const is_unlocked = maySee(player, match, photo);
      // The price and level are still given after unlocking; only requires_gem_unlock turns false.
      return {
        image_id: photo.id,
        url: (is_unlocked ? portraitUrl : veiledUrl)(
          world,
          request,
          match.character,
          photo.picture,
        ),
        image_type: photo.gems ? 'premium' : 'reward',
        is_unlocked,
        requires_gem_unlock: !is_unlocked && photo.gems !== undefined,
        gem_cost: photo.gems ?? null,
        unlock_level: photo.level ?? null,
      };
    });
  }

  app.get<OfMatch & { Querystring: { limit: number; cursor?: string } }>(
    '/api/matches/:matchId/gallery',
    { schema: { querystring: PAGE } },
    (request): GalleryPage => {
      const chat = ownChat(world, request);
      const { limit, cursor } = request.query;
      // Compares places instead of looking for the cursor's photo. After msg_5 the page goes on
      // with msg_4, since -4 > -5, whether or not msg_5 still exists.
      const rest = [...chatPhotos(request, chat), ...albumPhotos(request, chat)].filter(
        ({ image_id }) => !cursor || placeOf(image_id) > placeOf(cursor),
      );
      const images = rest.slice(0, limit);
      const has_more = rest.length > limit;
      // The last image exists whenever there is more, as the limit is at least 1.
      return { images, has_more, next_cursor: has_more ? images.at(-1)!.image_id : null };
    },
  );

  app.post<OfCharacter & { Params: { imageId: string } }>(
    '/api/characters/:characterId/images/:imageId/unlock',
    (request): ImageUnlockResult => {
      const player = signedIn(world, request);
      const match = matchWith(player, request.params.characterId);
      const photo = ALBUM.find(({ id }) => id === request.params.imageId);
      if (!match || !photo) {
        throw notFound('Photo');
      }
      // Comes before the payment, so a request repeated after a purchase succeeds and costs 0
      // gems.
      if (maySee(player, match, photo)) {
        return { success: true, gem_balance: player.gems, gems_spent: 0 };
      }
      // A photo without a price opens by level alone, so gems cannot buy it.
      if (photo.gems === undefined) {
        throw new Problem(403, `This photo unlocks at level ${photo.level}.`);
      }
      // Paid first: too few gems end the request here, and the photo stays locked.
      payGems(player, photo.gems, 'gallery');
      notePurchase(player, match, photo);
      return { success: true, gem_balance: player.gems, gems_spent: photo.gems };
    },
  );

  app.get<OfMatch>('/api/matches/:matchId/facts', (request): RelationshipFacts => {
    const match = ownMatch(world, request);
    // The level is worked out from the xp at each request, so new lore appears as soon as the xp
    // reaches it.
    return {
      secrets: momentsOf(match),
      lorebook_secrets: loreOf(match.character, levelAt(match.xp)).map(({ entry_id, content }) => ({
        fact_id: entry_id,
        content,
      })),
    };
  });
};
