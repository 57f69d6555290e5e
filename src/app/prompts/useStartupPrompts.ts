import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import {
  appLoadCompletePromise,
  attCompletePromise,
  fictionNoticeCompletePromise,
} from '@/core/startupGates';
import { wait } from '@/core/timeLimit';

const WEB_NUDGE_DELAY_MS = 4000;

/**
 * Brings up the prompts that follow a start, each after those before it. Lives as long as the
 * sign-in, so each has its turn once in it.
 */
export function useStartupPrompts(isOnboarded: boolean) {
  const [isFictionNoticeDue, endFictionNotice] = useTurn(isOnboarded, () => appLoadCompletePromise);

  // Who is still in onboarding sees the fiction notice later and doesn't wait for it.
  const [isTrackingStepDue, endTrackingStep] = useTurn(true, () =>
    isOnboarded ? fictionNoticeCompletePromise : appLoadCompletePromise,
  );

  const [isWebNudgeDue] = useTurn(isOnboarded, async () => {
    await Promise.all([fictionNoticeCompletePromise, attCompletePromise]);
    await wait(WEB_NUDGE_DELAY_MS);
  });

  return {
    isFictionNoticeDue,
    endFictionNotice,
    isTrackingStepDue,
    endTrackingStep,
    isWebNudgeDue,
  };
}

/** True from when the others are done, as long as the condition has held until then. */
function useTurn(isWaiting: boolean, others: () => Promise<void>): [boolean, () => void] {
  const [isDue, setIsDue] = useState(false);
  const afterOthers = useEffectEvent(others);

  useEffect(() => {
    if (!isWaiting) return;
    let isCurrent = true;
    void afterOthers().then(() => {
      if (isCurrent) setIsDue(true);
    });
    return () => {
      isCurrent = false;
    };
  }, [isWaiting]);

  const endTurn = useCallback(() => setIsDue(false), []);
  return [isDue, endTurn];
}
