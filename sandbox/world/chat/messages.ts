import type { MessageContents, MessagePage, SenderType } from '@/chat/types';

import type { Chat, Draft, Message } from './types';

export const text = (text: string, more?: MessageContents): Draft => ({
  type: 'text',
  contents: { text, ...more },
});

function touch({ match, clock }: Chat, { message_id }: Message): void {
  match.changedAt.set(message_id, clock.now());
  match.revision++;
}

/** A message may bear an earlier time than now: it is news all the same. */
export function addMessage(
  chat: Chat,
  sender: SenderType,
  draft: Draft,
  at = chat.clock.now(),
): Message {
  const { player, match } = chat;
  const message: Message = {
    message_id: ++match.lastMessageId,
    match_id: match.id,
    sender_type: sender,
    sender_id: { user: player.userId, character: match.character.id, system: 'system' }[sender],
    received_reactions: [],
    timestamp: new Date(at).toISOString(),
    ...draft,
  };
  match.messages.push(message);
  touch(chat, message);
  return message;
}

/** A message of a made-up past, which is news to nobody. */
export function addOldMessage(chat: Chat, sender: SenderType, draft: Draft, at: number): Message {
  const message = addMessage(chat, sender, draft, at);
  chat.match.changedAt.set(message.message_id, at);
  return message;
}

export function changeMessage(chat: Chat, message: Message, change: MessageContents): void {
  message.contents = { ...message.contents, ...change };
  touch(chat, message);
}

export function removeMessage({ match }: Chat, message: Message): void {
  match.messages = match.messages.filter((other) => other !== message);
  match.uploads.delete(message.message_id);
  match.revision++;
}

/** Each of the two has one reaction to a message: another replaces it, the same takes it back. */
export function react(chat: Chat, message: Message, sender_type: SenderType, emoji: string): void {
  const before = message.received_reactions.find((entry) => entry.sender_type === sender_type);
  message.received_reactions = [
    ...message.received_reactions.filter((entry) => entry !== before),
    ...(before?.emoji === emoji ? [] : [{ emoji, sender_type }]),
  ];
  touch(chat, message);
}

export const isGenerating = ({ contents }: Message) => contents.status === 'generating';

/** What the chat list and a push show of a message. */
export function previewOf({ type, contents }: Message): string {
  if (type === 'image') {
    return '📷 Photo';
  }
  return type === 'audio' ? '🎤 Voice note' : (contents.text ?? contents.title ?? '');
}

export interface PageRequest {
  skip: number;
  limit: number;
  before_message_id?: number;
  after_message_id?: number;
  since?: number;
}

/** One page, newest first. A read that names a moment or a message gets only what is new. */
export function messagePage({ match, clock }: Chat, request: PageRequest): MessagePage {
  const { skip, limit, before_message_id: before = Infinity, after_message_id: after } = request;
  const isNews = ({ message_id: id }: Message) =>
    (after === undefined && request.since === undefined) ||
    (after !== undefined && id > after) ||
    (request.since !== undefined && (match.changedAt.get(id) ?? 0) >= request.since * 1000);
  const matching = match.messages
    .filter((message) => message.message_id < before && isNews(message))
    .reverse();
  const messages = matching.slice(skip, skip + limit);
  const oldest = messages.at(-1)?.message_id ?? 0;
  return {
    messages,
    total: match.messages.length,
    has_more: match.messages.some(({ message_id }) => message_id < oldest),
    server_time: Math.floor(clock.now() / 1000),
  };
}
