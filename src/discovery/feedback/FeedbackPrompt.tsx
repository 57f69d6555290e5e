import { useEffect } from 'react';

import { useStore } from '@/core/Store';

import type { Deck } from '../deck/Deck';

import { DiscoveryFeedbackModal } from './DiscoveryFeedbackModal';
import { useDiscoveryFeedback } from './useDiscoveryFeedback';

/** The question what the player is looking for, wired to a deck's swipes. */
export function FeedbackPrompt({ deck }: { deck: Deck }) {
  const hasExistingMatches = useStore(deck, (state) => state.hasExistingMatches);
  const { shouldShowModal, recordLeftSwipe, markFeedbackNotNeeded, onModalDismiss } =
    useDiscoveryFeedback({ hasExistingMatches });

  useEffect(
    () =>
      deck.onSwiped((direction) =>
        direction === 'left' ? recordLeftSwipe() : markFeedbackNotNeeded(),
      ),
    [deck, recordLeftSwipe, markFeedbackNotNeeded],
  );

  return <DiscoveryFeedbackModal visible={shouldShowModal} onClose={onModalDismiss} />;
}
