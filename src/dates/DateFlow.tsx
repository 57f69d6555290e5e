import type { ReactNode } from 'react';

import type { MatchRef } from '@/chat/types';

import type { DateHost, DateInputGate, DateStatus, PreparingDate } from './types';

/** The dates of one visit to a chat. */
export interface DateFlow {
  /** The server has begun to plan one. */
  prepare(date: PreparingDate): void;
}

const NO_DATES: DateFlow = { prepare() {} };

/** Opens and closes itself, and hears of focus, foreground and network by itself. */
export function useDateFlow(_match: MatchRef, _host: DateHost): DateFlow {
  return NO_DATES;
}

/** Around all that follows in this file. */
export function DateFlowProvider({ children }: { flow: DateFlow; children: ReactNode }) {
  return children;
}

/** The reader or its loader while the user is on a date, else the chat. */
export function DateBody({ children }: { children: ReactNode }) {
  return children;
}

/** At the newest end of the list. They wait while replies are still being delivered. */
export function DateCards(_props: { isDelivering: boolean }) {
  return null;
}

export function DateModals() {
  return null;
}

export function useDateGate(): DateInputGate {
  return { blocked: false, enterable: false };
}

/** What stands beside the dots while a date is being prepared; null while none is. */
export function useDateTyping(): string | null {
  return null;
}

/** What the composer needs to ask for a date. */
export interface DateRequestControls {
  dateStatus: DateStatus | null;
  isRequestLoading: boolean;
  onRequestDate(preference?: string): void;
  onShowBlockedToast(reason: NonNullable<DateStatus['request_blocked_reason']>): void;
}

export function useDateRequest(): DateRequestControls {
  return { dateStatus: null, isRequestLoading: false, onRequestDate() {}, onShowBlockedToast() {} };
}
