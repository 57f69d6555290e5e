import type { MatchState, RelationshipState, Reported } from '@/chat/types';

/** The client does this for the reads of a state and of the chat list, not inside other replies. */
export function normalizeMatchState<
  Match extends Pick<Reported<MatchState>, 'state' | 'is_critical'>,
>(match: Match): Omit<Match, 'state' | 'is_critical'> & Pick<MatchState, 'state' | 'is_critical'> {
  return {
    ...match,
    state: (match.state || 'active').toLowerCase() as RelationshipState,
    is_critical: Boolean(match.is_critical),
  };
}
