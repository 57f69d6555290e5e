/*
 * Builds the three objects behind one swipe screen and wires them to the app's wallet, swipes,
 * matches and messages. Their order matters: the deck is given the allowance, and the super like
 * is given the deck. At each focus the allowance checks the explore status and the deck is told
 * the current language.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';

import { useOwned } from '@/account/useOwned';
import { useMessages } from '@/chat/MessagesProvider';
import { useTranslation } from '@/i18n/translator';
import { useNotificationPrimerTrigger } from '@/notifications/NotificationPrimerProvider';
import { useWallet } from '@/wallet/PaymentProvider';

import { useMatchNotification } from '../MatchNotificationProvider';
import { useSwipes } from '../swipes';

import { Allowance } from './Allowance';
import { Deck, type DeckChoice } from './Deck';
import { SuperLike } from './SuperLike';

/** What one swipe screen plays with. The choice is that of its first drawing. */
export function useDeck(choice: DeckChoice) {
  const wallet = useWallet();
  const swipes = useSwipes();
  const queueMatch = useMatchNotification((reveals) => reveals.queueMatch);
  const onMatchCreated = useMessages((messages) => messages.onMatchCreated);
  const { triggerPrimer } = useNotificationPrimerTrigger();
  const { language } = useTranslation().i18n;

  const allowance = useOwned((userId) => new Allowance(userId, wallet));
  const deck = useOwned(() => new Deck(choice, { swipes, allowance, queueMatch }));
  const superLike = useOwned(
    () =>
      new SuperLike({
        swipes,
        deck,
        wallet,
        onMatchCreated,
        // The primer's result is dropped, so whoever calls this doesn't wait for it.
        offerNotifications: (match) =>
          void triggerPrimer('match', match.character_name, match.avatar_url),
      }),
  );

  // Runs again while the screen is in focus if a dependency changes, so a new language reaches the
  // deck at once. Without `useCallback` it would run after every render.
  useFocusEffect(
    useCallback(() => {
      void allowance.checkExploreStatus();
      deck.followLanguage(language);
    }, [allowance, deck, language]),
  );

  return { deck, allowance, superLike };
}
