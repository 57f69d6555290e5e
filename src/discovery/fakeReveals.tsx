import type { ReactNode } from 'react';

import { MessagesProvider } from '@/chat/MessagesProvider';

import { MatchNotificationProvider } from './MatchNotificationProvider';
import type { MatchToReveal } from './types';

/** The real queue of reveals with what it stands on: `providers({ inner: Reveals })`. */
export const Reveals = ({ children }: { children: ReactNode }) => (
  <MessagesProvider>
    <MatchNotificationProvider>{children}</MatchNotificationProvider>
  </MessagesProvider>
);

export const matchWith = (name: string, rest?: Partial<MatchToReveal>): MatchToReveal => ({
  matchId: `match-${name}`,
  characterId: name.toLowerCase(),
  characterName: name,
  characterImageUrl: '',
  isFirstMatch: false,
  ...rest,
});
