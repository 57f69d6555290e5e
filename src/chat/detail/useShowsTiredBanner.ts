import { useStore } from '@/core/Store';

import { useMatchState } from '../matchState';

import { useChatContext } from './ChatContext';
import { useOnceAnswered } from './useOnceAnswered';

/** While the character rests, and after a wake-up until the banner has left. */
export function useShowsTiredBanner(): boolean {
  const { match, waking } = useChatContext();
  const isResting =
    useMatchState(match.matchId, ({ stamina }) => stamina?.is_resting).data ?? false;
  const isTold = useOnceAnswered(isResting);
  const lingers = useStore(waking, (state) => state.isBannerHeld || state.isBannerLeaving);
  return isTold || lingers;
}
