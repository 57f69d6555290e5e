import type { QueryClient } from '@tanstack/react-query';

import type { MatchRef } from '../types';

import { Conversation } from './Conversation';
import type { MessageList } from './MessageList';
import { ReadMarks } from './ReadMarks';
import { Relationship } from './Relationship';
import type { ChatEvents, ChatServer } from './seams';
import type { Typing } from './Typing';
import type { Waking } from './Waking';

interface Surroundings {
  match: MatchRef;
  messages: MessageList;
  server: ChatServer;
  cache: QueryClient;
  events: ChatEvents;
}

/** The objects of one visit to a chat. None is ever replaced by another. */
export interface Visit extends Surroundings {
  conversation: Conversation;
  relationship: Relationship;
  typing: Typing;
  waking: Waking;
  readMarks: ReadMarks;
  /** Returns the function that ends the visit. */
  open(): () => void;
}

export function createVisit(surroundings: Surroundings): Visit {
  const { match, messages, server, cache, events } = surroundings;
  const conversation = new Conversation(match, messages, server, cache, events);
  const relationship = new Relationship(match, conversation, server, cache);
  const readMarks = new ReadMarks(match.matchId, messages, conversation, server);
  return {
    ...surroundings,
    conversation,
    relationship,
    typing: conversation.typing,
    waking: relationship.waking,
    readMarks,
    open() {
      const ends = [readMarks.open(), conversation.open(), relationship.open()];
      return () => ends.forEach((end) => end());
    },
  };
}
