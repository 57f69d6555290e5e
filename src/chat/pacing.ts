import { useSyncExternalStore } from 'react';

import { typingEtaStore, type TypingEtaEntry } from '@/api/typingEta';
import { ETA_STALE_MS, POLL_IMMINENT_MS, TYPING_WINDOW_MS } from '@/api/typingPacing';

// A time that is missing or can't be read is NaN here, with which every comparison fails.
const timeOf = (text: string | null | undefined) => Date.parse(text ?? '');

export interface PacingOverrides {
  imminentMs?: number;
  staleMs?: number;
  windowMs?: number;
}

export interface Rule1Input {
  state?: string;
  newestSenderType?: string;
  hasCharacterReaction?: boolean;
  availability?: string | null;
  newestTimestamp?: string;
  now: number;
  windowMs?: number;
}

/** A reply is imminent: the user has just written to somebody who is there to answer. */
export function isRule1Active(chat: Rule1Input): boolean {
  return (
    chat.state?.toUpperCase() === 'ACTIVE' &&
    chat.newestSenderType === 'user' &&
    chat.hasCharacterReaction !== true &&
    chat.availability?.toLowerCase() === 'online' &&
    Math.max(0, chat.now - timeOf(chat.newestTimestamp)) < (chat.windowMs ?? TYPING_WINDOW_MS)
  );
}

export interface IndicatorWindow {
  visible: boolean;
  showFromMs: number;
  clearAtMs: number;
}

/** The server's estimate has come due. Our own guess only paces the polls. */
export function rule2IndicatorState(
  entry: TypingEtaEntry,
  now: number,
  { windowMs = TYPING_WINDOW_MS }: PacingOverrides = {},
): IndicatorWindow {
  const showFromMs = timeOf(entry.eta);
  if (entry.kind === 'fallback' || Number.isNaN(showFromMs)) {
    return { visible: false, showFromMs: Infinity, clearAtMs: -Infinity };
  }
  const clearAtMs = showFromMs + windowMs;
  return { visible: showFromMs <= now && now < clearAtMs, showFromMs, clearAtMs };
}

/** Whether either rule shows the dots, and when time alone may change that: Infinity if never. */
export function typingByRules(chat: Rule1Input, eta: TypingEtaEntry | null) {
  const isImminent = isRule1Active(chat);
  const window = eta && rule2IndicatorState(eta, chat.now);
  const moments = [
    ...(isImminent ? [timeOf(chat.newestTimestamp) + (chat.windowMs ?? TYPING_WINDOW_MS)] : []),
    ...(window ? [window.showFromMs, window.clearAtMs] : []),
  ];
  return {
    isTyping: isImminent || window?.visible === true,
    changesAt: Math.min(...moments.filter((moment) => moment > chat.now)),
  };
}

interface Waiting extends Omit<PacingOverrides, 'windowMs'> {
  etaEntry: TypingEtaEntry | null;
  isEmptyChat: boolean;
  firstMessagePending?: boolean | null;
}

export interface PollDelayInput extends Waiting {
  now: number;
  rule1Active: boolean;
  ownSendInFlight: boolean;
  emptyChatFirstSeenMs?: number;
}

/** For one open chat; null when there is nothing to look for. */
export function computePollDelay(chat: PollDelayInput): number | null {
  const { now, etaEntry, imminentMs = POLL_IMMINENT_MS, staleMs = ETA_STALE_MS } = chat;
  if (chat.rule1Active && !chat.ownSendInFlight) return imminentMs;
  if (etaEntry) return etaPollDelay(etaEntry, now, imminentMs);
  return awaitsGreeting(chat, chat.emptyChatFirstSeenMs, now - staleMs) ? imminentMs : null;
}

export interface ListPollRow extends Waiting, PacingOverrides {
  matchId: string;
  state?: string;
  availability?: string | null;
  lastMessageSenderType?: string;
  lastMessageTimestamp?: string;
  firstSeenMs?: number;
}

/** For the list of chats: the soonest that any rule asks for any of them. */
export function computeListPollDelay(
  rows: readonly ListPollRow[],
  now: number,
  overrides: PacingOverrides = {},
): number | null {
  const delays = rows.flatMap((row) => {
    const imminentMs = row.imminentMs ?? overrides.imminentMs ?? POLL_IMMINENT_MS;
    const staleMs = row.staleMs ?? overrides.staleMs ?? ETA_STALE_MS;
    const isImminent = isRule1Active({
      state: row.state,
      availability: row.availability,
      newestSenderType: row.lastMessageSenderType,
      newestTimestamp: row.lastMessageTimestamp,
      windowMs: row.windowMs,
      now,
    });
    return [
      ...(isImminent || awaitsGreeting(row, row.firstSeenMs, now - staleMs) ? [imminentMs] : []),
      ...(row.etaEntry ? [etaPollDelay(row.etaEntry, now, imminentMs)] : []),
    ];
  });
  return delays.length > 0 ? Math.min(...delays) : null;
}

export interface EvictionInput {
  /** Of the newest message, when the character wrote it. */
  characterMessageTimestamp: string | null;
  firstMessagePending?: boolean | null;
  now: number;
}

/** What was expected has come, or won't any more. */
export function shouldEvict(
  entry: TypingEtaEntry,
  { characterMessageTimestamp, firstMessagePending, now }: EvictionInput,
  { staleMs = ETA_STALE_MS }: PacingOverrides = {},
): boolean {
  return (
    timeOf(characterMessageTimestamp) >= entry.createdAt ||
    (entry.kind === 'greeting' && firstMessagePending === false) ||
    now > timeOf(entry.eta) + staleMs
  );
}

/** Draws its caller again whenever an estimate changes. */
export const useTypingEtaVersion = (): number =>
  useSyncExternalStore(typingEtaStore.subscribe, typingEtaStore.getVersion);

function etaPollDelay({ eta }: TypingEtaEntry, now: number, imminentMs: number): number {
  const target = timeOf(eta) + imminentMs;
  return now < target ? target - now : imminentMs;
}

const awaitsGreeting = (chat: Waiting, firstSeen: number | undefined, staleBefore: number) =>
  chat.isEmptyChat &&
  chat.firstMessagePending !== false &&
  (firstSeen === undefined || firstSeen >= staleBefore);
