import { useCallback, useSyncExternalStore } from 'react';

import { typingEtaStore } from '@/api/typingEta';
import { OneShotTimer } from '@/core/oneShotTimer';

import { typingByRules } from '../pacing';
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
        const wait = typingOf(chat).changesAt - Date.now();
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
  return useSyncExternalStore(subscribe, () => typingOf(chat).isTyping);
}

const typingOf = (chat: ChatSummary) =>
  typingByRules(
    {
      state: chat.state,
      availability: chat.availability,
      newestSenderType: chat.last_message?.sender_type,
      newestTimestamp: chat.last_message?.timestamp,
      now: Date.now(),
    },
    typingEtaStore.peekEta(chat.match_id),
  );
