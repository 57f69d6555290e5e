/*
 * Narrows the match state and the date status to the one date in each, through selectors whose
 * identity stays the same between renders.
 */
import { useMatchState } from '@/chat/matchState';
import type { ActiveDate, MatchState } from '@/chat/types';

import { useDateStatus } from '../queries';
import type { DateStatus } from '../types';

const activeDateOf = (state: MatchState) => state.active_date ?? null;
const pendingDateOf = (status: DateStatus) => status.pending_date ?? null;

export const useActiveDate = (matchId: string): ActiveDate | null =>
  useMatchState(matchId, activeDateOf).data ?? null;

/**
 * Stays undefined until a status has loaded; null means there is no pending date.
 */
export const usePendingDate = (matchId: string) => useDateStatus(matchId, pendingDateOf).data;
