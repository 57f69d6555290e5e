/*
 * Adds two upload routes to a chat, one for a photo of the player's own and one for a couple
 * selfie. Both find the player's chat and read the form first, then let oncePerKey decide between
 * making a new message and repeating the id of an earlier one. Checks on the state of the chat and
 * the order for payment sit inside the callback given to oncePerKey, so a key that has already
 * made a message skips them.
 */
import type { FastifyRequest } from 'fastify';

import type { CoupleSelfieUploadResult, PhotoUploadResult } from '@/chat/types';

import type { Endpoints } from '../http/endpoints';
import { invalid, Problem } from '../http/problems';
import { readPicture } from '../http/readPicture';
import type { Order } from '../world/chat/media';
import { PRICES, showPhoto, takeCoupleSelfie } from '../world/chat/media';
import type { Chat, Message, Upload } from '../world/chat/types';
import type { Player } from '../world/players';
import { perPlayer } from '../world/players';
import { hasFreeSelfie, spendFreeSelfie } from '../world/wallet';
import type { World } from '../world/World';

import { CHAT, refuseIfBroken, refuseUnlessListening } from './chat';
import { orderForGems } from './chatMedia';
import { dateOf } from './dates';
import type { OfMatch } from './matches';
import { ownChat } from './matches';

interface Uploading extends OfMatch {
  Headers: { 'x-idempotency-key'?: string };
}

const KEYED = {
  type: 'object',
  properties: { 'x-idempotency-key': { type: 'string', minLength: 1, maxLength: 200 } },
};

const MOST_CAPTION = 200;
const MOST_SELFIE_BYTES = 3 * 1024 * 1024;

/** The id of the message that each path and key has made. */
const paidUploads = perPlayer(() => new Map<string, number>());

function textPart({ body }: FastifyRequest, part: string): string | undefined {
  // A body that is no form, a missing part, a file under this name and blank text all end as
  // undefined, so callers have one case to test.
  const value = body instanceof FormData ? body.get(part) : null;
  return (typeof value === 'string' && value.trim()) || undefined;
}

async function readUpload(request: FastifyRequest, part: string): Promise<Upload> {
  const caption = textPart(request, 'caption');
  // A form sends each line break as two characters.
  if (caption && caption.replaceAll('\r\n', '\n').length > MOST_CAPTION) {
    throw invalid({ caption: `At most ${MOST_CAPTION} characters` });
  }
  return { ...(await readPicture(request.body, part)), caption };
}

function oncePerKey(request: FastifyRequest<Uploading>, { player }: Chat, make: () => Message) {
  const given = request.headers['x-idempotency-key'];
  // The URL is part of the key, so the same header value sent to another match or to the other
  // route makes a message of its own.
  const key = `${request.url} ${given}`;
  // When make throws, nothing has been stored yet, so the same key can be tried again.
  const message_id = paidUploads(player).get(key) ?? make().message_id;
  if (given) {
    paidUploads(player).set(key, message_id);
  }
  return { message_id, gem_balance: player.gems };
}

function orderForPromo(world: World, player: Player): Order {
  return { outcome: world.state.media_outcome, refund: spendFreeSelfie(player) };
}

export const chatUploads: Endpoints = (app, world) => {
  app.post<Uploading>(
    `${CHAT}/upload-photo`,
    { schema: { headers: { ...KEYED, required: ['x-idempotency-key'] } } },
    async (request): Promise<PhotoUploadResult> => {
      const chat = ownChat(world, request);
      const upload = await readUpload(request, 'file');
      return oncePerKey(request, chat, () => {
        refuseUnlessListening(chat);
        return showPhoto(chat, upload, orderForGems(world, chat.player, PRICES.ownPhoto));
      });
    },
  );

  app.post<Uploading>(
    `${CHAT}/couple-selfie`,
    { schema: { headers: KEYED } },
    async (request): Promise<CoupleSelfieUploadResult> => {
      const chat = ownChat(world, request);
      const upload = await readUpload(request, 'image');
      // The limit is inclusive: a picture of exactly 3,145,728 bytes still passes.
      if (upload.bytes.length > MOST_SELFIE_BYTES) {
        throw new Problem(400, 'Please choose a photo of at most 3 MB.', { code: 'INVALID_IMAGE' });
      }
      const dateId = textPart(request, 'date_instance_id');
      // An id that this match does not know ends as "not found" inside dateOf. Without an id the
      // selfie belongs to no date and cannot be free.
      if (dateId && dateOf(chat.match, dateId).stage !== 'completed') {
        throw new Problem(409, 'This date is not over yet.', { code: 'DATE_STATE' });
      }
      const is_free = !!dateId && hasFreeSelfie(chat.player);
      // Whoever was promised a free one must not be charged.
      if (!is_free && textPart(request, 'expect_free') === 'true') {
        throw new Problem(409, 'Free selfie promo is not available.', { code: 'NO_PROMO' });
      }
      const paid = oncePerKey(request, chat, () => {
        // Runs before the order is built, because building a promo order already spends the free
        // selfie.
        refuseIfBroken(chat);
        const order = is_free
          ? orderForPromo(world, chat.player)
          : orderForGems(world, chat.player, PRICES.coupleSelfie);
        return takeCoupleSelfie(chat, upload, order, dateId);
      });
      return { ...paid, is_free };
    },
  );
};
