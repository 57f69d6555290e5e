/*
 * Defines what a date's writes send and what each reply or failure does to the query cache, as
 * mutation options that the hooks at the end hand to useMutation. Each set of options goes through
 * one helper that adds the shared retry rule. The server is a parameter, so the same steps can run
 * against something other than APIService. A success mostly writes the reply straight into the
 * cache, while a failure asks for the keys it leaves in doubt to be read again.
 */
import { useMutation, type MutationOptions, type QueryClient } from '@tanstack/react-query';

import { firebaseAnalyticsProvider } from '@/analytics/providers';
import { APIService } from '@/api/apiService';
import { asFailure, isRateLimited, isServerTrouble } from '@/api/failures';

import {
  amend,
  detailsOf,
  enteredDateOf,
  put,
  putActiveDate,
  readAgain,
  withScene,
} from './flow/cached';
import { dateKeys } from './keys';
import { requireDateId } from './queries';
import type { ChoiceResult, DateDetails } from './types';

/**
 * Counts the retries and not the first attempt, so one write makes at most three calls.
 */
const MAX_RETRIES = 2;

/** `failureCount` is 0 at the first failure. */
export function shouldRetryError(failureCount: number, error: unknown): boolean {
  // A failure of another kind ends the write at its first attempt, since asking again would bring
  // the same answer.
  const mayPass = asFailure(error).status === 0 || isServerTrouble(error) || isRateLimited(error);
  return failureCount < MAX_RETRIES && mayPass;
}

/**
 * In milliseconds: 1000 after the first failure and 2000 after the second. The cap would first
 * matter at a count of 2, where 4000 becomes 3000, but shouldRetryError has stopped by then.
 */
export const getRetryDelay = (failureCount: number) => Math.min(1000 * 2 ** failureCount, 3000);

/**
 * Picked from APIService so that a substitute needs to supply no more than these calls.
 */
export type DateServer = Pick<
  typeof APIService,
  | 'getPendingDateStatus'
  | 'requestDate'
  | 'enterDate'
  | 'skipDate'
  | 'getDateDetails'
  | 'respondToDate'
  | 'getSceneStatus'
  | 'completeDate'
  | 'sessionSignal'
>;

/** A call, its retries, and what it does to the cache. */
export type DateWrite<Reply, Input> = MutationOptions<Reply, unknown, Input> &
  Required<Pick<MutationOptions<Reply, unknown, Input>, 'mutationFn'>>;

/**
 * The steps are spread last, so a write that names its own retry or retryDelay overrides the
 * shared one.
 */
const write = <Reply, Input = void>(steps: DateWrite<Reply, Input>): DateWrite<Reply, Input> => ({
  retry: shouldRetryError,
  retryDelay: getRetryDelay,
  ...steps,
});

export const requestDate = (server: DateServer, matchId: string) =>
  write({
    mutationFn: (preference: string | undefined) => server.requestDate(matchId, preference),
    // A refusal arrives as a successful reply with accepted false, so it is handled here and not
    // in onError.
    onSuccess({ accepted, rejection_reason }, _preference, _result, { client }) {
      // Refused for anything but the mood, the status that allowed the request was out of date.
      if (accepted || rejection_reason !== 'mood') readAgain(client, dateKeys.dateStatus(matchId));
    },
    onError: (_error, _preference, _result, { client }) =>
      readAgain(client, dateKeys.dateStatus(matchId)),
  });

export const enterDate = (server: DateServer, matchId: string, dateId: number | undefined) =>
  write({
    // The id is checked before the server is called, so a missing one rejects the write without a
    // request.
    mutationFn: async () => server.enterDate(matchId, requireDateId(dateId)),
    onSuccess({ date_state }, _input, _result, { client }) {
      put(client, dateKeys.detail(matchId, dateId), date_state);
      // Detail and active date are filled from the same reply, so they agree without another read.
      putActiveDate(client, matchId, enteredDateOf(date_state));
    },
    // A call that failed here may still have reached the server, so neither the detail nor the
    // match's state can be relied on.
    onError: (_error, _input, _result, { client }) =>
      readAgain(client, dateKeys.detail(matchId, dateId), dateKeys.matchState(matchId)),
  });

interface Choice {
  choiceId: string;
  turnNumber?: number;
  customText?: string;
}

export const submitChoice = (server: DateServer, matchId: string, dateId: number | undefined) =>
  write({
    mutationFn: async ({ choiceId, turnNumber, customText }: Choice) =>
      server.respondToDate(matchId, requireDateId(dateId), choiceId, turnNumber, customText),
    onSuccess: (reply, _choice, _result, { client }) =>
      mergeChoice(client, matchId, requireDateId(dateId), reply),
    onError: (_error, _choice, _result, { client }) =>
      readAgain(client, dateKeys.detail(matchId, dateId)),
  });

/**
 * Brings the held detail up to date from the reply to a choice. A scene that is ready or a resync
 * is laid into the detail, and in other cases a full date_state replaces it. A reply that has no
 * date_state and fits neither scene case leaves the cache as it was.
 */
function mergeChoice(cache: QueryClient, matchId: string, dateId: number, reply: ChoiceResult) {
  const { status, scene, date_state } = reply;
  const key = dateKeys.detail(matchId, dateId);
  if (scene && status === 'ready') {
    amend<DateDetails>(cache, key, (held) => withScene(held, scene));
  } else if (scene && status === 'resync') {
    // With nothing held there is no detail for the scene to join, so the full state is stored when
    // the reply carries one.
    if (date_state && !cache.getQueryData(key)) put(cache, key, detailsOf(date_state));
    else amend<DateDetails>(cache, key, (held) => withScene(held, scene, { keepsReady: true }));
    readAgain(cache, dateKeys.matchState(matchId));
  } else if (date_state) {
    put(cache, key, detailsOf(date_state));
  }
}

export const completeDate = (server: DateServer, matchId: string, dateId: number | undefined) =>
  write({
    mutationFn: async () => server.completeDate(matchId, requireDateId(dateId)),
    onSuccess({ analytics_events }, _input, _result, { client }) {
      putActiveDate(client, matchId, null);
      // Removed and not merely marked stale, so a later visit cannot start from the finished
      // date's detail.
      client.removeQueries({ queryKey: dateKeys.detail(matchId, dateId) });
      // Runs once after the call has succeeded, so retries on the way do not log an event twice.
      analytics_events?.forEach((name) => firebaseAnalyticsProvider.logEvent(name));
    },
    onError: (_error, _input, _result, { client }) =>
      readAgain(client, dateKeys.detail(matchId, dateId), dateKeys.matchState(matchId)),
  });

export const useRequestDate = (matchId: string) => useMutation(requestDate(APIService, matchId));

export const useEnterDate = (matchId: string, dateId: number | undefined) =>
  useMutation(enterDate(APIService, matchId, dateId));

export const useSubmitChoice = (matchId: string, dateId: number | undefined) =>
  useMutation(submitChoice(APIService, matchId, dateId));

export const useCompleteDate = (matchId: string, dateId: number | undefined) =>
  useMutation(completeDate(APIService, matchId, dateId));
