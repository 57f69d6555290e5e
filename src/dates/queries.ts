/*
 * Defines the status and details reads of a date once, as query options, and wraps them in hooks.
 * Code outside React can use the same options, so both share one cache entry per key.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';

import { APIService } from '@/api/apiService';

import { dateKeys } from './keys';
import type { DateStatus } from './types';

export function requireDateId(dateId: number | undefined): number {
  if (dateId === undefined) throw new Error('Date instance ID is required');
  return dateId;
}

export const dateStatusQuery = (matchId: string) =>
  queryOptions({
    queryKey: dateKeys.dateStatus(matchId),
    queryFn: () => APIService.getDateStatus(matchId),
    enabled: matchId !== '',
  });

export const dateDetailsQuery = (matchId: string, dateId: number | undefined) =>
  queryOptions({
    queryKey: dateKeys.detail(matchId, dateId),
    // The enabled flag only stops automatic reads. A manual refetch ignores it, and without an id
    // it then fails in requireDateId before any request is made.
    queryFn: () => APIService.getDateDetails(matchId, requireDateId(dateId)),
    enabled: matchId !== '' && dateId !== undefined,
    staleTime: 0,
    retry: 1,
  });

export function useDateStatus<T = DateStatus>(matchId: string, select?: (status: DateStatus) => T) {
  return useQuery({ ...dateStatusQuery(matchId), select });
}

export function useDateState(matchId: string, dateId: number | undefined) {
  return useQuery(dateDetailsQuery(matchId, dateId));
}
