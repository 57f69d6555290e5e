import { useEffect, useRef } from 'react';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { toastManager } from '@/ui/toastManager';
import { useBusy } from '@/ui/useBusy';

interface Submission {
  send: () => Promise<unknown>;
  /** The sheet may have been closed meanwhile. */
  onSent: (isStillOpen: boolean) => void;
  failureLog: string;
  failureText: string;
}

/** Sends what a sheet has gathered, once at a time. The request outlives the sheet. */
export function useSubmission(visible: boolean) {
  const { isBusy, run } = useBusy();
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = visible;
    return () => void (isOpen.current = false);
  }, [visible]);

  const submit = ({ send, onSent, failureLog, failureText }: Submission) =>
    void run(async () => {
      const session = APIService.sessionSignal;
      try {
        await send();
      } catch (error) {
        if (session.aborted) return;
        logger.error(failureLog, error);
        return toastManager.show('error', { text1: failureText });
      }
      onSent(isOpen.current);
    });

  return { isSubmitting: isBusy, submit };
}
