/*
 * Takes voice notes and photos from offer to result. A draft is stored as a message, a paid order
 * sets it to generating, and a plan queued with `later` writes the outcome once it is due. Message
 * objects are shared with those plans, which therefore see any change made in between.
 */
import type { MessageContents } from '@/chat/types';

import { nextLine } from './lines';
import { addMessage, changeMessage } from './messages';
import { later } from './plans';
import { secondsOf } from './speech';
import type { Chat, Draft, Message, Upload } from './types';

export const PRICES = { voiceNote: 10, offeredPhoto: 30, ownPhoto: 15, coupleSelfie: 199 };

const TAKES_MS = { voiceNote: 4000, offeredPhoto: 6000, ownPhoto: 4000, coupleSelfie: 8000 };
const OFFER_STANDS_MS = 24 * 3600 * 1000;

export type MediaOutcome = 'ready' | 'failed' | 'rejected';

/** Something that was paid for: how it is going to end, and how to give the price back. */
export interface Order {
  /**
   * Fixed when the order is placed, though it shows only after the delay.
   */
  outcome: MediaOutcome;
  refund(): void;
}

/**
 * The length follows from the text: twelve syllables and pauses give 2.04 seconds.
 */
export function voiceNote(chat: Chat): Draft {
  const text = nextLine(chat, 'spoken');
  return {
    type: 'audio',
    contents: {
      text,
      voice_status: 'pending_payment',
      gem_cost: PRICES.voiceNote,
      duration_seconds: secondsOf(text),
    },
  };
}

export const photoOffer = (): Draft => ({
  type: 'image',
  contents: {
    ai_generated: true,
    pending_approval: true,
    status: 'pending_payment',
    gem_cost: PRICES.offeredPhoto,
  },
});

export const finishedPhoto = (chat: Chat): Draft => ({
  type: 'image',
  contents: { ai_generated: true, status: 'ready', caption: nextLine(chat, 'caption') },
});

/**
 * Voice notes keep their state in `voice_status`, so they don't count as offers here and never
 * lapse.
 */
export const isOpenOffer = ({ contents }: Message) => contents.status === 'pending_payment';

/** Stores what the character says. An offer that nobody answers lapses. */
export function utter(chat: Chat, draft: Draft, at: number): Message {
  const message = addMessage(chat, 'character', draft, at);
  if (isOpenOffer(message)) {
    chat.match.plans.push({
      at: at + OFFER_STANDS_MS,
      // Asks again, because the offer may have been accepted during the day.
      happen() {
        if (isOpenOffer(message)) {
          changeMessage(chat, message, { status: 'expired' });
        }
      },
    });
  }
  return message;
}

/**
 * Has a side effect: call it once per order, or a failed one is refunded twice.
 */
function isFulfilled({ outcome, refund }: Order): boolean {
  if (outcome !== 'ready') {
    refund();
  }
  return outcome === 'ready';
}

export function record(chat: Chat, note: Message, order: Order): void {
  changeMessage(chat, note, { voice_status: 'generating' });
  later(chat, TAKES_MS.voiceNote, () =>
    changeMessage(chat, note, { voice_status: isFulfilled(order) ? 'ready' : order.outcome }),
  );
}

function develop(chat: Chat, photo: Message, ms: number, order: Order, done: MessageContents) {
  changeMessage(chat, photo, { status: 'generating' });
  later(chat, ms, () => {
    if (!isFulfilled(order)) {
      // Returns nothing, so `catchUp` reports no arrival for a failed photo.
      return changeMessage(chat, photo, { status: order.outcome });
    }
    changeMessage(chat, photo, { status: 'ready', ...done });
    return { type: 'ai_image_ready', message: photo };
  });
}

export function acceptOffer(chat: Chat, offer: Message, order: Order): void {
  // No longer an offer, the app draws it as a photo that can be opened and deleted.
  const done = { pending_approval: false, caption: nextLine(chat, 'caption') };
  // The caption is picked on acceptance, so its line counts as said even if the photo fails.
  develop(chat, offer, TAKES_MS.offeredPhoto, order, done);
}

export function takeCoupleSelfie(
  chat: Chat,
  upload: Upload,
  order: Order,
  dateId?: string,
): Message {
  const selfie = addMessage(chat, 'character', {
    type: 'image',
    contents: { ai_generated: true, couple_selfie: true, date_instance_id: dateId },
  });
  // Filed under the message id, by which `removeMessage` deletes it again.
  chat.match.uploads.set(selfie.message_id, upload);
  develop(chat, selfie, TAKES_MS.coupleSelfie, order, { caption: nextLine(chat, 'together') });
  return selfie;
}

/** The character sees the player's photo only once it has been checked. */
export function showPhoto(chat: Chat, upload: Upload, order: Order): Message {
  const { match } = chat;
  const contents = { processing: true, caption: upload.caption };
  const message = addMessage(chat, 'user', { type: 'image', contents });
  match.uploads.set(message.message_id, upload);
  later(chat, TAKES_MS.ownPhoto, (at) => {
    changeMessage(chat, message, { processing: false, status: order.outcome });
    // `isFulfilled` stands first so that a refund happens even after a break-up. The answer counts
    // from `at`, the end of the check: 4 seconds plus 3 for reading, at the earliest.
    if (isFulfilled(order) && !match.broken) {
      match.unanswered.push({ message, at });
    }
  });
  return message;
}
