import { createContext, useContext } from 'react';

import type { DateFlow } from '@/dates/DateFlow';

import type { Draft } from '../conversation/Unsent';
import type { Visit } from '../conversation/Visit';

import type { ChatPrompts } from './ChatPrompts';

export interface Chat extends Visit {
  prompts: ChatPrompts;
  /** What is written and not yet sent. It outlasts the composer, which a date or a breakup takes away. */
  draft: Draft;
  dates: DateFlow;
}

export const ChatContext = createContext<Chat | null>(null);

/** Never causes a drawing: pick what you show with `useStore` or `useMatchState`. */
export function useChatContext(): Chat {
  const chat = useContext(ChatContext);
  if (!chat) throw new Error('useChatContext must be used within a ChatProvider');
  return chat;
}
