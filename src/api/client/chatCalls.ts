import type { StaminaPayment, StaminaRefillResult, StaminaState } from '@/wallet/types';

import { API_ENDPOINTS } from '../endpoints';
import { appendXhrFile, type LocalFile } from '../multipart';
import type { Id } from '../types';
import { typingEtaStore } from '../typingEta';

import type { ApiClient } from './apiClient';

const { MATCHES } = API_ENDPOINTS;
const { CHAT } = MATCHES;

const SUGGESTION_TIMEOUT_MS = 30_000;

interface MatchFields {
  state: string;
  is_critical: boolean;
}

interface MessagePageFields {
  messages: unknown[];
  has_more: boolean;
  server_time?: string;
}

interface SendReply {
  generation_metadata?: { expected_reply_at?: string | null } | null;
}

interface MessageQuery {
  skip?: number;
  limit?: number;
  after_message_id?: number | null;
  before_message_id?: number | null;
  /** Server time of an earlier read. */
  since?: string | null;
  include_state?: boolean;
}

function normalizeMatchState<T extends MatchFields>(match: T): T {
  return {
    ...match,
    state: (match.state || 'active').toLowerCase(),
    is_critical: Boolean(match.is_critical),
  };
}

/** Messages still being sent have negative ids, which mean nothing to the server. */
const toPositiveCursor = (value: unknown) =>
  Number.isInteger(value) && Number(value) > 0 ? Number(value) : undefined;

/** Matches and what is said in them. */
export const chatCalls = (client: ApiClient) => ({
  async getChats<Chat extends MatchFields>(): Promise<{ chats: Chat[] }> {
    const { data } = await client.conditionalGet<{ chats: Chat[] }>(MATCHES.LIST, 'matches');
    return { ...data, chats: data.chats.map(normalizeMatchState) };
  },
  deleteMatch: <T>(matchId: Id) => client.delete<T>(MATCHES.DELETE(matchId)),
  getMatchState: async <State extends MatchFields>(matchId: Id) =>
    normalizeMatchState(await client.get<State>(MATCHES.STATE(matchId))),
  getMatchStamina: (matchId: Id) => client.get<StaminaState>(MATCHES.STAMINA(matchId)),
  refillStamina: (matchId: Id, idempotencyKey: string, payWith: StaminaPayment = 'gems') =>
    client.request<StaminaRefillResult>({
      method: 'post',
      url: MATCHES.STAMINA_REFILL(matchId),
      data: payWith === 'credit' ? { pay_with: 'credit' } : {},
      headers: { 'Idempotency-Key': idempotencyKey },
    }),
  sendApology: <T>(matchId: Id) => client.post<T>(MATCHES.APOLOGY(matchId)),
  getRelationshipFacts: <T>(matchId: Id) => client.get<T>(MATCHES.FACTS(matchId)),
  getMatchGallery: <T>(matchId: Id, page: { limit?: number; cursor?: Id | null } = {}) =>
    client.request<T>({ url: MATCHES.GALLERY(matchId), params: page }),
  deleteGalleryPhoto: <T>(matchId: Id, photoId: Id) =>
    client.delete<T>(MATCHES.GALLERY_PHOTO_DELETE(matchId, photoId)),
  setAlwaysNarrate: <T>(matchId: Id, alwaysNarrate: boolean) =>
    client.patch<T>(MATCHES.NARRATION(matchId), { always_narrate: alwaysNarrate }),

  async getMessages<Page extends MessagePageFields>(
    matchId: Id,
    query: MessageQuery = {},
  ): Promise<Page> {
    const { skip, limit, since, include_state } = query;
    const after = toPositiveCursor(query.after_message_id);
    const before = toPositiveCursor(query.before_message_id);
    const isIncrement = isGiven(since) || isGiven(query.after_message_id);

    const { data, notModified } = await client.conditionalGet<Page>(
      CHAT.MESSAGES(matchId),
      `messages:${matchId}:skip=${skip ?? ''}:limit=${limit ?? ''}:before=${before ?? ''}:state=${include_state ?? ''}`,
      {
        params: { ...query, after_message_id: after, before_message_id: before },
        isIncrement,
      },
    );
    // Nothing new: the kept messages are known already, and the caller's time must not go back.
    return notModified && isIncrement
      ? { ...data, messages: [], has_more: false, server_time: since ?? data.server_time }
      : data;
  },

  async sendMessage<T extends SendReply>(
    matchId: string,
    content: string,
    lastSeenMessageId?: number | null,
  ): Promise<T> {
    const reply = await client.post<T>(CHAT.SEND(matchId), {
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
  unsendMessage: <T>(matchId: Id, messageId: Id) => client.post<T>(CHAT.UNSEND(matchId, messageId)),
  reactToMessage: <T>(matchId: Id, messageId: Id, emoji: string) =>
    client.post<T>(CHAT.REACT(matchId, messageId), { emoji }),
  approveAIImage: <T>(matchId: Id, messageId: Id) =>
    client.post<T>(CHAT.APPROVE_AI_IMAGE(matchId, messageId)),
  declineAIImage: <T>(matchId: Id, messageId: Id) =>
    client.post<T>(CHAT.DECLINE_AI_IMAGE(matchId, messageId)),
  unlockVoiceMessage: <T>(matchId: Id, messageId: Id) =>
    client.post<T>(CHAT.UNLOCK_VOICE_MESSAGE(matchId, messageId)),

  async coupleSelfie<T>(
    matchId: Id,
    image: LocalFile | Blob,
    options: { caption?: string; dateInstanceId?: Id | null; expectFree?: boolean } = {},
  ): Promise<T> {
    const { caption, dateInstanceId, expectFree } = options;
    const form = new FormData();
    if ('uri' in image) await appendXhrFile(form, 'image', image);
    else form.append('image', image);
    if (caption) form.append('caption', caption);
    if (isGiven(dateInstanceId)) form.append('date_instance_id', String(dateInstanceId));
    if (isGiven(expectFree)) form.append('expect_free', String(expectFree));
    return client.postForm<T>(CHAT.COUPLE_SELFIE(matchId), form);
  },
});

const isGiven = <T>(value: T | null | undefined): value is T =>
  value !== undefined && value !== null;
