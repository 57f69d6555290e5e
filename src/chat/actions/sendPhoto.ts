import { API_ENDPOINTS } from '@/api/endpoints';
import { isTransient } from '@/api/failures';
import type { PickedImage } from '@/ui/useImagePicker';
import { idempotencyKey, payOnce } from '@/wallet/payOnce';
import type { Wallet } from '@/wallet/Wallet';

import type { Visit } from '../conversation/Visit';
import type { ChatMessage, CoupleSelfieUploadResult, PhotoUploadResult } from '../types';

import { followUp, paidCall } from './paidCall';
import { upload } from './upload';

const { CHAT } = API_ENDPOINTS.MATCHES;
const LOOK_AGAIN_MS = 3000;
const LATEST = 30;

/** The photo shows at once, and stays unless it is sure that the server doesn't have it. */
export async function sendPhoto(chat: Visit, wallet: Wallet, photo: PickedImage, caption: string) {
  const { match, messages, conversation, events } = chat;
  const contents = { local_uri: photo.uri, ...(caption && { caption }) };
  const pending = messages.write('image', { ...contents, sending: true });
  const name = `photo/${match.matchId}`;
  const outcome = await payOnce(
    wallet,
    async () => {
      // The last one may have arrived after all, and would pass for this one.
      if (wallet.inDoubt.has(name)) await messages.tellApart(pending, conversation.readLatest());
      return upload<PhotoUploadResult>({
        url: CHAT.UPLOAD_PHOTO(match.matchId),
        field: 'file',
        photo,
        caption,
        key: idempotencyKey('photo-send', match.matchId),
        fallback: 'Upload failed',
      });
    },
    async () => {
      await conversation.lookUp();
      return !messages.has(pending.message_id);
    },
  );
  if (outcome.result !== 'failed') wallet.inDoubt.delete(name);
  else if (isTransient(outcome.error)) wallet.inDoubt.add(name);
  followUp(chat, outcome);

  if (outcome.result === 'failed') messages.remove(pending.message_id);
  if (outcome.result === 'answered') {
    const { message_id, gem_balance } = outcome.reply;
    events.gained({ gem_balance });
    // As one that is being checked it keeps the poll going, even if the read below fails.
    messages.settle(pending.message_id, {
      ...pending,
      message_id,
      match_id: match.matchId,
      contents: { ...contents, processing: true },
    });
    await conversation.sync();
  }
  return outcome;
}

/** The picture of the two comes as a message of the character, which is still being made. */
export async function sendCoupleSelfie(
  chat: Visit,
  wallet: Wallet,
  photo: PickedImage,
  caption: string,
) {
  const { match, messages, conversation, server, events } = chat;
  // Without the messages from before, an older selfie would pass for the new one.
  const newestBefore = messages.isRead ? messages.newestId : Infinity;
  const hasCome = (latest: readonly ChatMessage[]) =>
    latest.some((one) => one.message_id > newestBefore && one.contents.couple_selfie);
  const outcome = await paidCall<CoupleSelfieUploadResult>(
    chat,
    wallet,
    // Who has seen what came of the last try, and sends one more, wants one more.
    `selfie after ${newestBefore}`,
    () => uploadCoupleSelfie(match.matchId, photo, caption),
    async () => {
      const page = await server.getMessages(match.matchId, { limit: LATEST });
      return hasCome(page.messages) ? {} : null;
    },
  );

  if (outcome.result === 'answered') {
    events.gained({ gem_balance: outcome.reply.gem_balance });
    await conversation.lookUp();
    if (!hasCome(messages.get())) conversation.awaitReply(LOOK_AGAIN_MS);
  }
  return outcome;
}

const uploadCoupleSelfie = (matchId: string, photo: PickedImage, caption: string) =>
  upload<CoupleSelfieUploadResult>({
    url: CHAT.COUPLE_SELFIE(matchId),
    field: 'image',
    photo,
    caption,
    key: idempotencyKey('couple-selfie', matchId),
    textByStatus: { 402: 'Not enough gems', 403: 'No active match with this character' },
    fallback: 'Failed to generate couple selfie',
  });
