import { useCallback, useSyncExternalStore } from 'react';

import { typingEtaStore } from '@/api/typingEta';
import { TYPING_WINDOW_MS } from '@/api/typingPacing';
import { OneShotTimer } from '@/core/oneShotTimer';

import { isRule1Active, rule2IndicatorState } from '../pacing';
import type { ChatSummary } from '../types';

/** A timer may fire a little early, and would then find nothing changed. */
const SLACK_MS = 50;

/** Turns on and off on time, without a word from the server. */
export function useIsTyping(chat: ChatSummary): boolean {
  const subscribe = useCallback(
    (notify: () => void) => {
      const timer = new OneShotTimer();
      const look = () => {
        notify();
        const wait = nextChange(chat) - Date.now();
        if (Number.isFinite(wait)) timer.start(wait + SLACK_MS, look);
        else timer.stop();
      };
      look();
      const unsubscribe = typingEtaStore.subscribe(look);
      return () => {
        unsubscribe();
        timer.stop();
      };
    },
    [chat],
  );
  return useSyncExternalStore(subscribe, () => isTyping(chat));
}

function isTyping(chat: ChatSummary): boolean {
  const isReplyImminent = isRule1Active({
    state: chat.state,
    availability: chat.availability,
    newestSenderType: chat.last_message?.sender_type,
    newestTimestamp: chat.last_message?.timestamp,
    now: Date.now(),
  });
  return isReplyImminent || estimatedWindow(chat)?.visible === true;
}

/** Infinity when there will be none. */
function nextChange(chat: ChatSummary): number {
  const { last_message: last } = chat;
  const window = estimatedWindow(chat);
  const moments = [
    ...(last?.sender_type === 'user' ? [Date.parse(last.timestamp) + TYPING_WINDOW_MS] : []),
    ...(window ? [window.showFromMs, window.clearAtMs] : []),
  ];
  return Math.min(...moments.filter((moment) => moment > Date.now()));
}

function estimatedWindow({ match_id }: ChatSummary) {
  const estimate = typingEtaStore.peekEta(match_id);
  return estimate && rule2IndicatorState(estimate, Date.now());
}
