/*
 * Reads a finished date's details or its selfies through one shared hook, which differs only in
 * the `Read` it is given. Each opening or reload makes a new `question` object, and an answer is
 * stored with the question it belongs to. Loading, failure and reply are all derived by comparing
 * the two, so no flag has to be reset.
 */
import { useEffect, useMemo, useState } from 'react';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { useAppRefresh } from '@/ui/useAppForeground';

interface Read<T> {
  ask(matchId: string, dateId: number): Promise<T>;
  failure: string;
}

/**
 * Kept outside the hooks because the effect depends on `read`: an object built on each render
 * would start a new read each time.
 */
const DETAILS = {
  ask: (matchId: string, dateId: number) => APIService.getDateDetails(matchId, dateId),
  failure: 'Failed to load date details:',
};

const SELFIES = {
  ask: (matchId: string, dateId: number) => APIService.getDateSelfies(matchId, dateId),
  failure: 'Failed to fetch date selfies:',
};

export function useFinishedDate(matchId: string, dateId: number | null) {
  const { reply, isLoading, reload } = useDateRead(DETAILS, matchId, dateId);
  return { details: reply, isLoading, loadDateDetails: reload };
}

/** `held` is null until the list has been read. */
export function useDateSelfies(matchId: string, dateId: number | null) {
  const { reply, isLoading, reload } = useDateRead(SELFIES, matchId, dateId);
  return { held: reply?.selfies ?? null, isLoading, reload };
}

/**
 * Reads once for each opening, past the cache, and after a failure once more when the server answers
 * again. A reply counts only for the question that it answers.
 */
function useDateRead<T>(read: Read<T>, matchId: string, dateId: number | null) {
  const [attempt, setAttempt] = useState(0);
  const question = useMemo(
    () => (dateId === null ? null : { matchId, dateId, attempt }),
    [matchId, dateId, attempt],
  );
  const [answer, setAnswer] = useState<{ question: object; reply: T | null }>();

  // The catch comes before the `then`, so a failure is stored as a null reply and ends the
  // loading. After cleanup, a late reply is neither stored nor logged.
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

  // Compared by identity: a reload with the same ids is a new question, so the old reply
  // disappears at once and loading begins.
  const isAnswered = answer?.question === question;
  const hasFailed = isAnswered && answer.reply === null;
  const reload = () => setAttempt((last) => last + 1);
  useAppRefresh(() => {
    if (hasFailed) reload();
  }, [hasFailed]);

  return {
    reply: isAnswered ? answer.reply : null,
    isLoading: question !== null && !isAnswered,
    reload,
  };
}
