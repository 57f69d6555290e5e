import { useEffect, useMemo, useState } from 'react';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';

import type { DateSelfie } from '../types';

interface Read<T> {
  ask(matchId: string, dateId: number): Promise<T>;
  failure: string;
}

const DETAILS = {
  ask: (matchId: string, dateId: number) => APIService.getDateDetails(matchId, dateId),
  failure: 'Failed to load date details:',
};

const SELFIES = {
  ask: (matchId: string, dateId: number) => APIService.getDateSelfies(matchId, dateId),
  failure: 'Failed to fetch date selfies:',
};

const NO_SELFIES: DateSelfie[] = [];

export function useFinishedDate(matchId: string, dateId: number | null) {
  const { reply, isLoading, reload } = useDateRead(DETAILS, matchId, dateId);
  return { details: reply, isLoading, loadDateDetails: reload };
}

/** A list that couldn't be read is empty. */
export function useDateSelfies(matchId: string, dateId: number | null) {
  const { reply, isLoading, reload } = useDateRead(SELFIES, matchId, dateId);
  const selfies = reply?.selfies ?? NO_SELFIES;
  // Without a list to compare with, only one that is still being made can be told from the old ones.
  const isNew = ({ message_id, status }: DateSelfie) =>
    reply ? selfies.every((held) => held.message_id !== message_id) : status !== 'ready';
  const hasNewOne = async () =>
    dateId !== null &&
    SELFIES.ask(matchId, dateId)
      .then((now) => now.selfies.some(isNew))
      .catch(() => false);
  return { selfies, isLoading, reload, hasNewOne };
}

/** Reads once for each opening, past the cache. A reply counts only for the question that it answers. */
function useDateRead<T>(read: Read<T>, matchId: string, dateId: number | null) {
  const [attempt, setAttempt] = useState(0);
  const question = useMemo(
    () => (dateId === null ? null : { matchId, dateId, attempt }),
    [matchId, dateId, attempt],
  );
  const [answer, setAnswer] = useState<{ question: object; reply: T | null }>();

  useEffect(() => {
    if (!question) return;
    let isCurrent = true;
    read
      .ask(question.matchId, question.dateId)
      .catch((error: unknown) => {
        if (isCurrent) logger.error(read.failure, error);
        return null;
      })
      .then((reply) => isCurrent && setAnswer({ question, reply }));
    return () => {
      isCurrent = false;
    };
  }, [read, question]);

  const isAnswered = answer?.question === question;
  return {
    reply: isAnswered ? answer.reply : null,
    isLoading: question !== null && !isAnswered,
    reload: () => setAttempt(attempt + 1),
  };
}
