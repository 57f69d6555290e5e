/*
 * Provides the sample chat messages of the gallery and lets their buttons answer without a server.
 * Building the samples also files them by id in a map, and the replaced `APIService` methods read
 * and update that map. A purchase first puts a message into its generating state and, after a
 * short delay, into its finished one, which a later fetch by id then returns. Importing the module
 * is enough to replace those methods on the shared service object, for whatever else uses it too.
 */
import { APIService } from '@/api/apiService';
import type { ChatMessage, MessageContents, MessageType, SenderType } from '@/chat/types';
import { assetAddress } from '@/platform/browser/assetAddress';
import { Wallet } from '@/wallet/Wallet';

import { portrait } from './PictureSection';

const MAKING_MS = 2500;
const DAY_MS = 24 * 3600 * 1000;

export const AVATAR = portrait('#FF8FA3', '#5838fa');
const PHOTO = portrait('#4A90E2', '#1ABC9C');
/**
 * Half the default height, so this one is 600 by 400, a landscape picture.
 */
const WIDE_PHOTO = portrait('#F1C40F', '#C0392B', 400);
const SOUND = assetAddress(require('@assets/sounds/match.mp3'));

/**
 * Holds the current state of the messages. Updates put a new object under the id, so the objects
 * in `SAMPLES` keep their first state.
 */
const stored = new Map<number, ChatMessage>();

/**
 * Builds a message and files it. Each emoji becomes a reaction of its own and repeats are kept, so
 * ❤️, 😂, ❤️ gives three entries. The time is counted back from the moment the module loads.
 */
function sample(
  sender_type: SenderType,
  type: MessageType,
  contents: MessageContents,
  { emojis = [] as string[], daysAgo = 0 } = {},
): ChatMessage {
  // The id is the map's size plus one, so ids run 1, 2, 3 in the order of the calls. They stay
  // unique because nothing is ever removed from the map.
  const message = {
    message_id: stored.size + 1,
    match_id: 'gallery',
    sender_id: sender_type,
    sender_type,
    type,
    contents,
    received_reactions: emojis.map((emoji) => ({ emoji })),
    timestamp: new Date(Date.now() - daysAgo * DAY_MS).toISOString(),
  };
  stored.set(message.message_id, message);
  return message;
}

/**
 * The caller's contents come last and win over the defaults: a note given a cost of 5000 loses the
 * 10, and the ready one lasts 2 seconds and not 7.
 */
const note = (contents: MessageContents, emojis?: string[]) => {
  const spoken = { text: 'The fog is in. Listen: that was the horn.', duration_seconds: 7 };
  return sample('character', 'audio', { ...spoken, gem_cost: 10, ...contents }, { emojis });
};
/**
 * The flags come first, so contents may override them. Offers made without a `gem_cost` count as
 * free in `sell`.
 */
const offer = (contents: MessageContents) =>
  sample('character', 'image', { ai_generated: true, pending_approval: true, ...contents });

/** Oldest first, by what they show. */
export const SAMPLES: Record<string, ChatMessage[]> = {
  'Texts: narration, emphasis, reactions, times': [
    sample('character', 'text', { text: '*wipes off the soot* You came.' }, { daysAgo: 400 }),
    sample('character', 'text', { text: 'I *really* **do** like fog.' }, { daysAgo: 9 }),
    sample('user', 'text', { text: '*waves* Hi' }, { emojis: ['❤️', '😂', '❤️'], daysAgo: 1 }),
    sample(
      'character',
      'text',
      { text: 'She looks up. “Mind the stairs.” A lamp swings.', narration_format: 'quote_spoken' },
      { emojis: ['👍', '👍'] },
    ),
    sample('user', 'text', { text: `Haa${'a'.repeat(60)}r` }),
  ],
  'Marks, the system and dates': [
    sample('user', 'text', { text: 'Good night', sent_while_resting: true }),
    sample('system', 'text', { text: 'Mara has accepted your apology' }),
    sample('character', 'text', { text: 'One more chance.', is_revival_message: true }),
    sample('user', 'date_request', { user_preference: 'Somewhere with a view' }),
    sample('character', 'date_response', { text: '*takes her coat* The lamp room, then.' }),
  ],
  'Voice notes: locked, too dear, in the making, ready, failed, declined': [
    note({}),
    note({ gem_cost: 5000 }),
    note({ voice_status: 'generating' }),
    note({ voice_status: 'ready', audio_url: SOUND, duration_seconds: 2 }, ['❤️']),
    note({ voice_status: 'failed' }),
    note({ voice_status: 'declined' }),
  ],
  'Photo offers: open, in the making, ready, expired, failed': [
    offer({ gem_cost: 30 }),
    offer({ status: 'generating' }),
    offer({ status: 'ready', image_url: PHOTO }),
    offer({ status: 'expired' }),
    offer({ status: 'failed' }),
  ],
  'The character’s photos': [
    sample('character', 'image', { image_url: PHOTO, caption: 'The *view*.' }, { emojis: ['😍'] }),
    sample('character', 'image', { couple_selfie: true, status: 'generating' }),
  ],
  'The user’s photos: sending, sent, refused': [
    sample('user', 'image', { local_uri: WIDE_PHOTO, sending: true }),
    sample('user', 'image', { image_url: WIDE_PHOTO, caption: 'My lamp' }, { emojis: ['🔥'] }),
    sample('user', 'image', { status: 'rejected' }),
  ],
};

export const wallet = new Wallet(null);
// Enough for the notes at 10 and the offer at 30, but not for the note at 5000, which is how that
// sample comes to be too dear.
wallet.set({ hasLoaded: true, gemBalance: 420 });

/**
 * Merges one level deep: named contents are replaced and the others stay. The id must already be
 * filed, since an unknown one gives no `held` and the next line throws.
 */
function change(id: number, contents: MessageContents): ChatMessage {
  const held = stored.get(id)!;
  const message = { ...held, contents: { ...held.contents, ...contents } };
  stored.set(id, message);
  return message;
}

/**
 * Returns the message as it is while being made. The timer is set first but cannot fire before
 * this call has finished, so `making` is always written before `made`.
 */
function sell(id: number, making: MessageContents, made: MessageContents) {
  setTimeout(() => change(id, made), MAKING_MS);
  const message = change(id, making);
  // The wallet itself is not changed here, and the new balance is part of the answer: 420 less a
  // note at 10 gives 410, and less the offer at 30 gives 390.
  return { ...message, gem_balance: wallet.get().gemBalance - (message.contents.gem_cost ?? 0) };
}

// The gallery has no server, and its bubbles should still answer.
Object.assign(APIService, {
  // Answers with undefined for an id that was never filed. The other replacements turn the id into
  // a number first, because a map does not find the key 3 when asked for "3".
  fetchSingleMessage: async (_, id) => stored.get(id),
  unlockVoiceMessage: async (_, id) =>
    sell(Number(id), { voice_status: 'generating' }, { voice_status: 'ready', audio_url: SOUND }),
  approveAIImage: async (_, id) => ({
    ...sell(Number(id), { status: 'generating' }, { status: 'ready', image_url: PHOTO }),
    paid_with: 'gems',
    bonus_xp: 0,
    level_up: false,
  }),
  declineAIImage: async (_, id) => change(Number(id), { status: 'declined' }),
} satisfies Partial<typeof APIService>);
