import { useEffect, useState } from 'react';

import { updates } from '@/platform/updates';

import { logger } from './logger';
import { drainAndReload } from './reloadSteps';

export type OtaPhase = 'checking' | 'downloading' | 'updating' | 'done';

export const CHECK_TIMEOUT_MS = 10_000;
const DOWNLOAD_TIMEOUT_MS = 60_000;

/** Build switch of the check on every return to the app. */
export const otaDisabled: boolean = false;

/** Only one screen of a process asks for an update. */
let hasStarted = false;

/** Asks for an over-the-air update once in a process, and restarts into it. */
export function useOtaUpdateGate(): OtaPhase {
  const [phase, setPhase] = useState<OtaPhase>(hasStarted ? 'done' : 'checking');

  useEffect(() => {
    let isMounted = true;
    const showPhase = (next: OtaPhase) => {
      if (isMounted) setPhase(next);
    };
    if (hasStarted) {
      showPhase('done');
    } else {
      hasStarted = true;
      void updateOnStart(showPhase);
    }
    return () => {
      isMounted = false;
    };
  }, []);

  return phase;
}

async function updateOnStart(showPhase: (phase: OtaPhase) => void): Promise<void> {
  try {
    if (await withTimeout(updates.check(), CHECK_TIMEOUT_MS)) {
      logger.info('[OTA] update available, downloading…');
      const startedAt = Date.now();
      showPhase('downloading');
      if (await withTimeout(updates.download(), DOWNLOAD_TIMEOUT_MS)) {
        logger.info('[OTA] update downloaded, applying…');
        await drainAndReload(startedAt, () => showPhase('updating'));
      } else {
        logger.info('[OTA] fetch returned no new bundle, continuing.');
      }
    }
  } catch (error) {
    logger.warn('[OTA] post-auth update check failed, continuing:', error);
  }
  showPhase('done');
}

/** Gives up waiting; what was begun goes on, and the service applies it at a later launch. */
export function withTimeout<T>(promise: Promise<T>, timeoutMs: number): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('OTA operation timed out')), timeoutMs);
    promise.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
