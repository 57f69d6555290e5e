import { replaceEqualDeep } from '@tanstack/react-query';

import type { ChatMessage } from '../types';

const STATUS_RANKS: Record<string, number> = {
  pending_approval: 1,
  pending_payment: 2,
  generating: 3,
  ready: 4,
  declined: 100,
  expired: 100,
  failed: 100,
  rejected: 100,
};

const rankOf = (status: string) => STATUS_RANKS[status] ?? 0;

export const isPending = ({ message_id }: ChatMessage) => message_id < 0;

/** What the server doesn't have yet stands in front. */
export const newestFirst = (a: ChatMessage, b: ChatMessage) =>
  Number(isPending(b)) - Number(isPending(a)) || Math.abs(b.message_id) - Math.abs(a.message_id);

/** Replies overtake each other, so a copy may be older than the one held. An equal one changes nothing. */
export function newerCopy(held: ChatMessage | undefined, next: ChatMessage): ChatMessage {
  if (!held) return next;
  const { status, local_uri } = held.contents;
  if (status && next.contents.status && rankOf(status) > rankOf(next.contents.status)) return held;
  const copy = local_uri ? { ...next, contents: { ...next.contents, local_uri } } : next;
  return replaceEqualDeep(held, copy);
}

/** Whether the server's message is the one that the user has just written. */
export const isStoredCopy = (stored: ChatMessage, pending: ChatMessage) =>
  stored.sender_type === 'user' &&
  stored.type === pending.type &&
  (stored.contents.text ?? '') === (pending.contents.text ?? '');
