import type { ReactNode } from 'react';

import { MessagesProvider } from '@/chat/MessagesProvider';
import { NotificationPrimerProvider } from '@/notifications/NotificationPrimerProvider';

import { MatchNotificationProvider } from './MatchNotificationProvider';
import type { MatchToReveal } from './types';

/** The real queue of reveals with what it stands on: `providers({ inner: Reveals })`. */
export const Reveals = ({ children }: { children: ReactNode }) => (
  <MessagesProvider>
    <NotificationPrimerProvider>
      <MatchNotificationProvider>{children}</MatchNotificationProvider>
    </NotificationPrimerProvider>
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
