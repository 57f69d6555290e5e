import type { QueryClient } from '@tanstack/react-query';

import { typingEtaStore } from '@/api/typingEta';
import { wait } from '@/core/timeLimit';
import { testQueryClient } from '@/testing/providers';
import type { StaminaState } from '@/wallet/types';

import { chatKeys } from '../keys';
import type {
  ChatMessage,
  MatchRef,
  MatchState,
  MessagePage,
  MessageQuery,
  SendMessageResponse,
} from '../types';

import { MessageList } from './MessageList';
import type { ChatEvents, ChatServer } from './seams';
import { createVisit } from './Visit';

export const THEO: MatchRef = { matchId: 'm', characterId: 'theo', characterName: 'Theo' };

export const AWAKE: StaminaState = {
  current: 7,
  maximum: 7,
  minimum_threshold: 3,
  regeneration_minutes_per_point: 6,
  is_resting: false,
  can_respond: true,
  minutes_to_threshold: null,
  stamina_full_at: null,
};

/** Two points short of waking: twelve minutes from now. */
export const resting = (): StaminaState => ({
  ...AWAKE,
  current: 1,
  is_resting: true,
  can_respond: false,
  minutes_to_threshold: 12,
  stamina_full_at: new Date(Date.now() + 36 * 60_000).toISOString(),
});

export const idsOf = (messages: readonly ChatMessage[]) =>
  messages.map(({ message_id }) => message_id);

type Written = Partial<ChatMessage> & { text?: string };
type Answer = Omit<SendMessageResponse, 'match_state'> & Partial<SendMessageResponse>;

/**
 * For tests: the server's side of one chat. Notes when it is asked for what. It leaves out what a
 * server may leave out, such as the list of reactions.
 */
export class FakeChat implements ChatServer {
  private messages: ChatMessage[] = [];
  private readonly changedAt = new Map<number, number>();
  private readonly start = Date.now();
  private lastId = 0;
  readonly asked: { at: number; query: MessageQuery }[] = [];
  /** How long a reply is under way. */
  latency = () => 0;
  fails = () => false;
  failure = 500;
  state: MatchState = {
    match_id: 'm',
    character_id: 'theo',
    state: 'active',
    is_critical: false,
    relationship_level: 1,
    relationship_xp: 0,
    stamina: AWAKE,
  };
  /** The last seen message of each sending. */
  readonly anchors: (number | null | undefined)[] = [];
  /** For each read mark, the newest message at that time. */
  readonly marks: number[] = [];
  /** Stores what is sent, and gives the parts of the reply that matter. */
  onSend = async (text: string): Promise<Answer> => this.answer(text, ['Hm']);

  /** A chat in which the character has said hello. */
  static begun(): FakeChat {
    const server = new FakeChat();
    server.say('character', { text: 'Hi' });
    return server;
  }

  answer(text: string, replies: string[], rest: Partial<SendMessageResponse> = {}): Answer {
    return {
      user_message: this.say('user', { text }),
      character_responses: replies.map((reply) => this.say('character', { text: reply })),
      ...rest,
    };
  }

  async sendMessage(_: string, text: string, anchor?: number | null) {
    this.anchors.push(anchor);
    const answer = await this.onSend(text);
    return { match_state: this.state, ...answer };
  }

  async markMessagesAsRead(): Promise<void> {
    this.marks.push(this.lastId);
  }

  async getMatchStamina(): Promise<StaminaState> {
    const stamina = this.state.stamina ?? AWAKE;
    await this.travel();
    return stamina;
  }

  say(sender_type: ChatMessage['sender_type'], { text, ...rest }: Written = {}): ChatMessage {
    const message: ChatMessage = {
      message_id: ++this.lastId,
      match_id: 'm',
      sender_type,
      sender_id: sender_type,
      type: 'text',
      contents: { text: text ?? `${sender_type} ${this.lastId}` },
      timestamp: new Date().toISOString(),
      ...rest,
    };
    this.messages = [message, ...this.messages];
    this.changedAt.set(message.message_id, Date.now());
    return message;
  }

  change(id: number, contents: ChatMessage['contents']): void {
    this.messages = this.messages.map((message) =>
      message.message_id === id
        ? { ...message, contents: { ...message.contents, ...contents } }
        : message,
    );
    this.changedAt.set(id, Date.now());
  }

  delete(id: number): void {
    this.messages = this.messages.filter(({ message_id }) => message_id !== id);
  }

  ids = () => idsOf(this.messages);

  /** Seconds since the start of each request for messages. */
  times = () => this.asked.map(({ at }) => Math.round((at - this.start) / 100) / 10);

  async getMessages(_: string, query: MessageQuery): Promise<MessagePage> {
    this.asked.push({ at: Date.now(), query });
    const page = this.page(query);
    await this.travel();
    return page;
  }

  private async travel(): Promise<void> {
    const failure = this.fails();
    const latency = this.latency();
    if (latency > 0) await wait(latency);
    if (failure) throw { status: this.failure };
  }

  private page(query: MessageQuery): MessagePage {
    const { limit = 50, after_message_id: after, since } = query;
    const before = query.before_message_id ?? Infinity;
    const isWanted = ({ message_id: id }: ChatMessage) =>
      (!after && !since) ||
      id > (after ?? Infinity) ||
      this.changedAt.get(id)! >= (since ?? Infinity) * 1000;
    const matching = this.messages.filter((one) => one.message_id < before && isWanted(one));
    const messages = matching.slice(0, limit);
    const oldest = messages.at(-1)?.message_id ?? 0;
    return structuredClone({
      messages,
      total: this.messages.length,
      match_state: query.include_state ? this.state : undefined,
      has_more: this.messages.some(({ message_id }) => message_id < oldest),
      server_time: Math.floor(Date.now() / 1000),
    });
  }
}

const visits = new Set<() => void>();

/** With the match state already read. Its events are spies. */
export function openVisit({
  server = FakeChat.begun(),
  messages = new MessageList(),
  cache = testQueryClient(),
}: { server?: FakeChat; messages?: MessageList; cache?: QueryClient } = {}) {
  const events = {
    gained: jest.fn(),
    replyLost: jest.fn(),
    progressed: jest.fn(),
    accepted: jest.fn(),
    sent: jest.fn(),
    woken: jest.fn(),
    historyFailed: jest.fn(),
    photoFailed: jest.fn(),
    photoReceived: jest.fn(),
    narrated: jest.fn(),
    datePlanned: jest.fn(),
  } satisfies ChatEvents;
  cache.setQueryData(chatKeys.matchState('m'), server.state);
  const visit = createVisit({ match: THEO, messages, server, cache, events });
  const close = visit.open();
  visits.add(close);
  return { ...visit, server, events, close, ids: () => idsOf(messages.get()) };
}

export function endVisits(): void {
  visits.forEach((close) => close());
  visits.clear();
  typingEtaStore.evict('m');
}
