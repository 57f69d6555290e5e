import { useMatchState } from '../matchState';

import { useChatContext } from './ChatContext';

export function useIsBroken(): boolean {
  const { match } = useChatContext();
  return useMatchState(match.matchId, ({ state }) => state === 'broken').data ?? false;
}
