import type {
  ApologyResponse,
  ChatMessage,
  ChatSummary,
  CoupleSelfieUploadResult,
  ImageApprovalResult,
  MatchState,
  MessagePage,
  MessageQuery,
  Reaction,
  Reported,
  SendMessageResponse,
  UpdatedMessage,
  VoiceUnlockResult,
} from '@/chat/types';
import type { GalleryPage, RelationshipFacts } from '@/discovery/types';
import type { StaminaPayment, StaminaRefillResult, StaminaState } from '@/wallet/types';

import { API_ENDPOINTS } from '../endpoints';
import { isNotFound } from '../failures';
import { appendXhrFile, type LocalFile } from '../multipart';
import { normalizeMatchState } from '../normalizeMatchState';
import type { Id } from '../types';
import { typingEtaStore } from '../typingEta';

import type { ApiClient } from './apiClient';

const { MATCHES } = API_ENDPOINTS;
const { CHAT } = MATCHES;

const SUGGESTION_TIMEOUT_MS = 30_000;
/** A chat looks for news one look at a time, and a push may have told of some meanwhile. */
const NEWS_TIMEOUT_MS = 20_000;

/** Messages still being sent have negative ids, which mean nothing to the server. */
const toPositiveCursor = (value: unknown) =>
  Number.isInteger(value) && Number(value) > 0 ? Number(value) : undefined;

/** Matches and what is said in them. */
export const chatCalls = (client: ApiClient) => ({
  async getChats(): Promise<{ chats: ChatSummary[] }> {
    const { data } = await client.conditionalGet<{ chats: Reported<ChatSummary>[] }>(
      MATCHES.LIST,
      'matches',
    );
    return { ...data, chats: data.chats.map(normalizeMatchState) };
  },
  deleteMatch: (matchId: Id) => client.delete<unknown>(MATCHES.DELETE(matchId)),
  getMatchState: async (matchId: Id): Promise<MatchState> =>
    normalizeMatchState(await client.get<Reported<MatchState>>(MATCHES.STATE(matchId))),
  getMatchStamina: (matchId: Id) => client.get<StaminaState>(MATCHES.STAMINA(matchId)),
  refillStamina: (matchId: Id, idempotencyKey: string, payWith: StaminaPayment = 'gems') =>
    client.request<StaminaRefillResult>({
      method: 'post',
      url: MATCHES.STAMINA_REFILL(matchId),
      data: payWith === 'credit' ? { pay_with: 'credit' } : {},
      headers: { 'Idempotency-Key': idempotencyKey },
    }),
  sendApology: (matchId: Id) => client.post<ApologyResponse>(MATCHES.APOLOGY(matchId)),
  getRelationshipFacts: (matchId: Id) => client.get<RelationshipFacts>(MATCHES.FACTS(matchId)),
  getMatchGallery: (matchId: Id, page: { limit?: number; cursor?: Id | null } = {}) =>
    client.request<GalleryPage>({ url: MATCHES.GALLERY(matchId), params: page }),
  async deleteGalleryPhoto(matchId: Id, photoId: Id): Promise<void> {
    try {
      await client.delete<unknown>(MATCHES.GALLERY_PHOTO_DELETE(matchId, photoId));
    } catch (failure) {
      // Gone already: the reply to an earlier try was lost.
      if (!isNotFound(failure)) throw failure;
    }
  },
  setAlwaysNarrate: (matchId: Id, alwaysNarrate: boolean) =>
    client.patch<{ always_narrate: boolean }>(MATCHES.NARRATION(matchId), {
      always_narrate: alwaysNarrate,
    }),

  async getMessages(matchId: Id, query: MessageQuery = {}): Promise<MessagePage> {
    const { skip, limit, since, include_state } = query;
    const after = toPositiveCursor(query.after_message_id);
    const before = toPositiveCursor(query.before_message_id);
    const isIncrement = isGiven(since) || isGiven(query.after_message_id);

    const { data, notModified } = await client.conditionalGet<MessagePage>(
      CHAT.MESSAGES(matchId),
      `messages:${matchId}:skip=${skip ?? ''}:limit=${limit ?? ''}:before=${before ?? ''}:state=${include_state ?? ''}`,
      {
        params: { ...query, after_message_id: after, before_message_id: before },
        isIncrement,
        // Only the looks for news ask for the state. Other pages may have to tell whether a call that
        // was lost has been paid, and have their time.
        timeout: include_state ? NEWS_TIMEOUT_MS : undefined,
      },
    );
    // Nothing new: the kept messages are known already, and the caller's time must not go back.
    return notModified && isIncrement
      ? { ...data, messages: [], has_more: false, server_time: since ?? data.server_time }
      : data;
  },

  /** Unconditional: a message counts as unchanged even when the address of its sound has expired. */
  async fetchSingleMessage(matchId: Id, messageId: number): Promise<ChatMessage | undefined> {
    const after_message_id = toPositiveCursor(messageId - 1);
    const { messages } = await client.request<MessagePage>({
      url: CHAT.MESSAGES(matchId),
      params: { limit: 1, after_message_id, before_message_id: messageId + 1 },
      // Else the platform's own HTTP cache adds the condition.
      headers: { 'Cache-Control': 'no-cache' },
    });
    return messages.find(({ message_id }) => message_id === messageId);
  },

  async sendMessage(
    matchId: string,
    content: string,
    lastSeenMessageId?: number | null,
  ): Promise<SendMessageResponse> {
    const reply = await client.post<SendMessageResponse>(CHAT.SEND(matchId), {
      content,
      last_seen_message_id: lastSeenMessageId ?? undefined,
    });
    const expectedAt = reply.generation_metadata?.expected_reply_at;
    if (expectedAt) typingEtaStore.setEta(matchId, expectedAt, 'reply');
    return reply;
  },
  suggestReply: (matchId: Id, signal?: AbortSignal) =>
    client.request<{ suggestion: string }>({
      method: 'post',
      url: CHAT.SUGGEST(matchId),
      data: {},
      timeout: SUGGESTION_TIMEOUT_MS,
      signal,
    }),
  markMessagesAsRead: (matchId: Id) => client.post<void>(CHAT.MARK_READ(matchId)),
  unsendMessage: (matchId: Id, messageId: Id) =>
    client.post<unknown>(CHAT.UNSEND(matchId, messageId)),
  reactToMessage: (matchId: Id, messageId: Id, emoji: string) =>
    client.post<{ reactions: Reaction[] }>(CHAT.REACT(matchId, messageId), { emoji }),
  approveAIImage: (matchId: Id, messageId: Id) =>
    client.post<ImageApprovalResult>(CHAT.APPROVE_AI_IMAGE(matchId, messageId)),
  declineAIImage: (matchId: Id, messageId: Id) =>
    client.post<UpdatedMessage>(CHAT.DECLINE_AI_IMAGE(matchId, messageId)),
  unlockVoiceMessage: (matchId: Id, messageId: Id) =>
    client.post<VoiceUnlockResult>(CHAT.UNLOCK_VOICE_MESSAGE(matchId, messageId)),

  async coupleSelfie(
    matchId: Id,
    image: LocalFile | Blob,
    options: {
      caption?: string;
      dateInstanceId?: Id | null;
      expectFree?: boolean;
      key?: string;
    } = {},
  ): Promise<CoupleSelfieUploadResult> {
    const { caption, dateInstanceId, expectFree, key } = options;
    const form = new FormData();
    if ('uri' in image) await appendXhrFile(form, 'image', image);
    else form.append('image', image);
    if (caption) form.append('caption', caption);
    if (isGiven(dateInstanceId)) form.append('date_instance_id', String(dateInstanceId));
    if (isGiven(expectFree)) form.append('expect_free', String(expectFree));
    const headers = key ? { 'X-Idempotency-Key': key } : undefined;
    return client.postForm<CoupleSelfieUploadResult>(CHAT.COUPLE_SELFIE(matchId), form, {
      headers,
    });
  },
});

const isGiven = <T>(value: T | null | undefined): value is T =>
  value !== undefined && value !== null;
