import type { ReactNode } from 'react';

import { DateFlowProvider } from '@/dates/DateFlow';

import type { MatchRef } from '../types';

import { ChatContext } from './ChatContext';
import { useChat } from './useChat';

/** One visit to the chat with the match of its first drawing: give it the match's id as its key. */
export function ChatProvider({ match, children }: { match: MatchRef; children: ReactNode }) {
  const chat = useChat(match);
  return (
    <ChatContext value={chat}>
      <DateFlowProvider flow={chat.dates}>{children}</DateFlowProvider>
    </ChatContext>
  );
}
