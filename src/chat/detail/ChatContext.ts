import { createContext, useContext } from 'react';

import type { DateFlow } from '@/dates/DateFlow';

import type { Visit } from '../conversation/Visit';

import type { ChatPrompts } from './ChatPrompts';

export interface Chat extends Visit {
  prompts: ChatPrompts;
  dates: DateFlow;
}

export const ChatContext = createContext<Chat | null>(null);

/** Never causes a drawing: pick what you show with `useStore` or `useMatchState`. */
export function useChatContext(): Chat {
  const chat = useContext(ChatContext);
  if (!chat) throw new Error('useChatContext must be used within a ChatProvider');
  return chat;
}
