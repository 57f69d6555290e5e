import { useAuth } from '@/account/AuthProvider';
import { useOwned } from '@/account/useOwned';
import { useStore } from '@/core/Store';

import { PassCounter } from './PassCounter';

/** Decides when a player without any match, who only passes, is asked what they are looking for. */
export function useDiscoveryFeedback({
  hasExistingMatches,
}: {
  hasExistingMatches: boolean | null;
}) {
  const flag = useAuth().flags.DISCOVERY_FEEDBACK_THRESHOLD;
  const threshold = typeof flag === 'number' ? flag : 0;
  const counts = threshold > 0 && hasExistingMatches === false;
  const counter = useOwned(() => new PassCounter());

  return {
    shouldShowModal: useStore(counter, (state) => state.shouldShowModal),
    recordLeftSwipe() {
      if (counts) counter.countPass(threshold);
    },
    markFeedbackNotNeeded() {
      if (counts) counter.countLike();
    },
    onModalDismiss: counter.end,
  };
}
