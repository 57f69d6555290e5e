import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useMemo, useState } from 'react';

import { APIService } from '@/api/apiService';
import { ListenerList } from '@/core/ListenerList';
import { Store } from '@/core/Store';
import { useDateFlow } from '@/dates/DateFlow';
import type { DateHost, PreparingDate } from '@/dates/types';

import { createVisit, type Visit } from '../conversation/Visit';
import { useMatchState } from '../matchState';
import { useMessageList } from '../MessagesProvider';
import type { MatchRef } from '../types';

import type { Chat } from './ChatContext';
import { ChatPrompts } from './ChatPrompts';
import { useChatEvents } from './useChatEvents';
import { useChatNews } from './useChatNews';
import { useChatPresence } from './useChatPresence';

/** Makes the objects of a visit, opens them, and closes them when its caller goes. */
export function useChat(opened: MatchRef): Chat {
  const [match] = useState(opened);
  const cache = useQueryClient();
  const messages = useMessageList(match.matchId);
  const [prompts] = useState(() => new ChatPrompts());
  const [draft] = useState(() => new Store({ text: '' }));
  // The dates are made from the visit, which in turn has to tell them of a date that is planned.
  const [planned] = useState(() => new ListenerList<[PreparingDate]>('Failed to prepare a date:'));
  const events = useChatEvents(match, prompts, (date) => planned.emit(date));
  const [visit] = useState(() =>
    createVisit({ match, messages, server: APIService, cache, events }),
  );
  const [host] = useState(() => dateHostOf(visit, prompts));
  const dates = useDateFlow(match, host);

  // The cache reads again only what somebody looks at.
  useMatchState(match.matchId, nothing);
  useEffect(() => visit.open(), [visit]);
  useEffect(() => messages.unsent.returnTo(draft), [messages, draft]);
  useEffect(() => planned.subscribe((date) => dates.prepare(date)), [planned, dates]);
  useChatPresence(visit);
  useChatNews(visit);

  return useMemo(() => ({ ...visit, prompts, draft, dates }), [visit, prompts, draft, dates]);
}

const nothing = () => null;

const dateHostOf = ({ messages, conversation, events }: Visit, prompts: ChatPrompts): DateHost => ({
  gained: events.gained,
  askForReview: () => prompts.dateEnded.emit(),
  messages: {
    write: (type, contents) => messages.write(type, contents),
    add: (message) => messages.add(message),
    remove: (id) => messages.remove(id),
    removeUnlessKept: (id) => messages.removeUnlessKept(id),
    refresh: () => conversation.sync(),
  },
});
