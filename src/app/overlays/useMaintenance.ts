/*
 * Finds out whether the server is down by asking its health endpoint on mount, on a maintenance
 * event and when the foreground coordinator refreshes. The answer sets isDown, which an
 * inconclusive probe leaves as it was. A manual retry goes through the same probe and then starts
 * a cooldown.
 */
import { useCallback, useEffect, useReducer, useRef, useState } from 'react';

import { AuthEventEmitter } from '@/api/authEvents';
import { CONFIG } from '@/api/config';
import { API_ENDPOINTS } from '@/api/endpoints';
import { isServerReply } from '@/api/failover';
import { getErrorStatusCode, isServerTrouble } from '@/api/failures';
import { authClient } from '@/api/plainClient';
import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { useBusy } from '@/ui/useBusy';

const MAINTENANCE_RETRY_COOLDOWN_S = 15;

type HealthProbeResult = 'up' | 'down' | 'unknown';

/** Only the health endpoint decides: a request that failed on its own is no maintenance. */
export function useMaintenance() {
  const [isDown, setIsDown] = useState(false);
  const [isStillDown, setIsStillDown] = useState(false);
  const [countdown, setCountdown] = useState(0);
  const [looks, countLook] = useReducer((count: number) => count + 1, 0);
  const isProbing = useRef(false);
  const { isBusy: isRetrying, run } = useBusy();

  const probeHealth = useCallback(async (): Promise<HealthProbeResult> => {
    // A ref, unlike state, is up to date at once, so a second call during a running probe sends no
    // request and gets 'unknown'.
    if (isProbing.current) return 'unknown';
    isProbing.current = true;
    try {
      const { headers } = await authClient.get(API_ENDPOINTS.HEALTH, {
        timeout: CONFIG.API_TIMEOUT_SHORT,
      });
      if (!isServerReply(headers['content-type'])) return 'unknown';
      setIsDown(false);
      setIsStillDown(false);
      return 'up';
    } catch (failure) {
      if (isServerTrouble(failure)) {
        setIsDown(true);
        return 'down';
      }
      const status = getErrorStatusCode(failure);
      logger.info(`[Maintenance] /health probe inconclusive (status: ${status ?? ''})`);
      return 'unknown';
    } finally {
      isProbing.current = false;
      // Counting in finally makes the effect on looks run again even when isDown stays true after
      // another failed probe.
      countLook();
    }
  }, []);

  useEffect(() => {
    const probe = () => void probeHealth();
    const subscriptions = [
      AuthEventEmitter.onMaintenanceRequired(probe),
      foregroundCoordinator.onRefresh(probe, 1),
    ];
    probe();
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }, [probeHealth]);

  useEffect(() => {
    // Only a later look can end the notice, and the last one may have been lost itself.
    if (isDown) AuthEventEmitter.emitCallLost();
  }, [isDown, looks]);

  useEffect(() => {
    if (countdown === 0) return;
    // Each tick sets a new countdown, which starts the next timeout: 15, 14 and so on, until 0
    // starts none.
    const timer = setTimeout(() => setCountdown(countdown - 1), 1000);
    return () => clearTimeout(timer);
  }, [countdown]);

  const handleRetry = () =>
    run(async () => {
      setIsStillDown(false);
      const result = await probeHealth();
      // Whatever refreshes on a return to the app has missed something.
      if (result === 'up') foregroundCoordinator.triggerForeground();
      // An 'unknown' result leaves the notice up but doesn't claim that the server is still down.
      setIsStillDown(result === 'down');
      setCountdown(MAINTENANCE_RETRY_COOLDOWN_S);
    });

  return { isDown, isStillDown, isRetrying, countdown, handleRetry };
}
