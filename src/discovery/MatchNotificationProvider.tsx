import { createContext, useContext, useEffect, type ReactNode } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { useOwned } from '@/account/useOwned';
import { useMessages } from '@/chat/MessagesProvider';
import { takeBack } from '@/core/backButton';
import { navigationService } from '@/core/navigation';
import { useStore, viewOf } from '@/core/Store';
import { isUndisturbed } from '@/core/undisturbed';
import { useNotificationPrimerTrigger } from '@/notifications/NotificationPrimerProvider';
import { secretMatches } from '@/notifications/secretMatches';
import { isAppCovered } from '@/ui/isAppCovered';
import { outOfReach } from '@/ui/outOfReach';

import { RevealQueue } from './match/RevealQueue';
import type { PendingMatch, SwipeResult } from './types';

type Operations = 'queueMatch' | 'cancelMatch' | 'isPending' | 'showAllPendingImmediately';

interface MatchNotification extends Pick<RevealQueue, Operations> {
  pendingCount: number;
}

const MatchNotificationContext = createContext<RevealQueue | null>(null);

/** Reveals new matches over whatever screen is open. */
export function MatchNotificationProvider({ children }: { children: ReactNode }) {
  const onMatchCreated = useMessages((messages) => messages.onMatchCreated);
  const { triggerPrimer } = useNotificationPrimerTrigger();
  const queue = useOwned(
    () =>
      new RevealQueue({
        onMatchCreated,
        navigateToChat: navigationService.navigateToChat,
        dismissKeyboard: () => Keyboard.dismiss(),
        isCovered: () => isAppCovered() || isUndisturbed(),
        conceal: secretMatches().conceal,
        offerNotifications: ({ characterName, characterImageUrl }) =>
          void triggerPrimer('match', characterName, characterImageUrl || null),
      }),
  );
  const shown = useStore(queue, (state) => state.shown);

  return (
    <MatchNotificationContext value={queue}>
      <View style={StyleSheet.absoluteFill} collapsable={false} {...outOfReach(shown !== null)}>
        {children}
      </View>
      {shown && <Reveal key={shown.matchId} match={shown} queue={queue} />}
    </MatchNotificationContext>
  );
}

function Reveal({ match, queue }: { match: PendingMatch; queue: RevealQueue }) {
  // Loaded at the first match, and not with the app.
  const { MatchModal } = require('./MatchModal') as typeof import('./MatchModal');
  // It stays until one of its buttons is used.
  useEffect(() => takeBack(() => {}, 1), []);
  return (
    <MatchModal
      matchData={recordOf(match)}
      characterImageUrl={match.characterImageUrl}
      onChatNow={() => queue.leave(match, 'start_chat')}
      onKeepSwiping={() => queue.leave(match, 'dismiss')}
    />
  );
}

const recordOf = (match: PendingMatch): SwipeResult => ({
  result: 'matched',
  matched: true,
  match: {
    match_id: match.matchId,
    character_id: match.characterId,
    character_name: match.characterName,
    avatar_url: match.characterImageUrl,
    relationship_level: 1,
    relationship_xp: 0,
    relationship_status: 'new',
    match_date: new Date(match.matchedAt).toISOString(),
  },
});

/** Draws again only when what `select` picks has changed; without one, whenever the queue does. */
export function useMatchNotification(): MatchNotification;
export function useMatchNotification<T>(select: (reveals: MatchNotification) => T): T;
export function useMatchNotification(select = (reveals: MatchNotification): unknown => reveals) {
  const queue = useContext(MatchNotificationContext);
  if (!queue) {
    throw new Error('useMatchNotification must be used within a MatchNotificationProvider');
  }
  return useStore(queue, () => select(valueOf(queue)));
}

const valueOf = viewOf((queue: RevealQueue): MatchNotification => ({
  pendingCount: queue.get().pendingCount,
  queueMatch: queue.queueMatch,
  cancelMatch: queue.cancelMatch,
  isPending: queue.isPending,
  showAllPendingImmediately: queue.showAllPendingImmediately,
}));
