/*
 * Sells and hands out a character's voice notes and photos: unlocking, approving or declining, and
 * deleting. Paying comes first and yields an order, which carries the outcome and the way to undo
 * the payment; recording the note or accepting the offer then takes that order over. The state of
 * the message decides whether a call still costs anything.
 */
import type { FastifyRequest } from 'fastify';

import type { ImageApprovalResult, UpdatedMessage, VoiceUnlockResult } from '@/chat/types';

import type { Endpoints } from '../http/endpoints';
import { messageRecord } from '../http/messageRecord';
import { payGems } from '../http/payGems';
import { notFound, Problem } from '../http/problems';
import type { Order } from '../world/chat/media';
import { acceptOffer, isOpenOffer, PRICES, record } from '../world/chat/media';
import { changeMessage, removeMessage } from '../world/chat/messages';
import type { Message } from '../world/chat/types';
import { book } from '../world/ledger';
import { gainXp } from '../world/levels';
import type { Player } from '../world/players';
import { inventoryOf } from '../world/wallet';
import type { World } from '../world/World';

import type { OfMessage } from './chat';
import { CHAT, ownMessage } from './chat';

const PHOTO_XP = 5;

/**
 * A lack of gems throws here, before there is an order. The outcome is fixed at this moment, and
 * refund books the whole price back if the order fails later.
 */
export function orderForGems(world: World, player: Player, price: number): Order {
  payGems(player, price, 'photo or voice');
  return { outcome: world.state.media_outcome, refund: () => book(player, price, 'refund') };
}

/**
 * The caller makes sure that a credit is there. A failed photo gives back the credit, not gems.
 */
function orderForCredit(world: World, player: Player): Order {
  const inventory = inventoryOf(player);
  inventory.ai_photo--;
  return { outcome: world.state.media_outcome, refund: () => void inventory.ai_photo++ };
}

const offerGone = () => new Problem(409, 'This photo is no longer on offer.', { code: 'NO_OFFER' });

/** Voice notes and photos of a character. These calls carry no key: a repeated one costs nothing. */
export const chatMedia: Endpoints = (app, world) => {
  // Remembers how an accepted photo was paid, so a repeated approval reports the same. No entry
  // means that the offer was never accepted.
  const paidWith = new WeakMap<Message, ImageApprovalResult['paid_with']>();

  function updated(request: FastifyRequest, message: Message): UpdatedMessage {
    const { received_reactions: _, ...rest } = messageRecord(world, request, message);
    return rest;
  }

  app.post<OfMessage>(`${CHAT}/unlock_voice_message/:messageId`, (request): VoiceUnlockResult => {
    const { chat, message } = ownMessage(world, request);
    const status = message.contents.voice_status;
    if (!status) {
      throw notFound('Voice note');
    }
    // A note that is being made or ready is not paid again; one that failed or was rejected can be
    // bought anew.
    if (status !== 'generating' && status !== 'ready') {
      record(chat, message, orderForGems(world, chat.player, PRICES.voiceNote));
    }
    return { ...updated(request, message), gem_balance: chat.player.gems };
  });

  app.post<OfMessage>(
    `${CHAT}/approve_image_message/:messageId`,
    (request): ImageApprovalResult => {
      const { chat, message } = ownMessage(world, request);
      const { player, match, clock } = chat;
      // Read before the offer is accepted, since accepting closes it and only the first approval
      // earns XP.
      const isOpen = isOpenOffer(message);
      if (isOpen) {
        const hasCredit = inventoryOf(player).ai_photo > 0;
        acceptOffer(
          chat,
          message,
          hasCredit
            ? orderForCredit(world, player)
            : orderForGems(world, player, PRICES.offeredPhoto),
        );
        paidWith.set(message, hasCredit ? 'credit' : 'gems');
      }
      const paid_with = paidWith.get(message);
      if (!paid_with) {
        throw offerGone();
      }
      const bonus_xp = isOpen ? PHOTO_XP : 0;
      // The gem balance is read after this call, as a new level can bring gems: 300 become 310
      // with a photo paid by credit.
      const { level_up } = gainXp(player, match, bonus_xp, clock);
      return {
        ...updated(request, message),
        gem_balance: player.gems,
        paid_with,
        bonus_xp,
        level_up: level_up !== undefined,
        new_level: level_up?.new_level ?? null,
      };
    },
  );

  app.post<OfMessage>(`${CHAT}/decline_image_message/:messageId`, (request) => {
    const { chat, message } = ownMessage(world, request);
    // Declining twice succeeds; an accepted or lapsed offer gives 409.
    if (!isOpenOffer(message) && message.contents.status !== 'declined') {
      throw offerGone();
    }
    changeMessage(chat, message, { status: 'declined' });
    return updated(request, message);
  });

  app.delete<OfMessage>('/api/matches/:matchId/gallery/:messageId', (request) => {
    const { chat, message } = ownMessage(world, request);
    // A text, the player's own photo or an unfinished one is answered as if it did not exist.
    if (message.sender_type !== 'character' || message.contents.status !== 'ready') {
      throw notFound('Photo');
    }
    removeMessage(chat, message);
    return { success: true };
  });
};
