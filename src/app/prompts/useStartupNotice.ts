import { useEffect, useRef, useState } from 'react';

import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';

import type { StartupNotice } from '../types';

import { fetchStartupNotice, markNoticeSeen } from './startupNotices';

/**
 * Asks for a notice once in a sign-in and on every return to the app, unless one is on screen or
 * waits for it. Lives as long as the sign-in, so the notice of one account never shows to the next.
 */
export function useStartupNotice(isOnboarded: boolean) {
  const [notice, setNotice] = useState<StartupNotice | null>(null);
  const [isVisible, setIsVisible] = useState(false);
  const hasAsked = useRef(false);

  useEffect(() => {
    if (!isOnboarded || isVisible) return;
    let isCurrent = true;
    const ask = async () => {
      try {
        const next = await fetchStartupNotice();
        if (!next || !isCurrent) return;
        setNotice(next);
        setIsVisible(true);
      } catch (error) {
        logger.warn('[AppNavigator] Failed to fetch startup notifications:', error);
      }
    };
    if (!hasAsked.current) {
      hasAsked.current = true;
      void ask();
    }
    const unsubscribe = foregroundCoordinator.onForeground(ask, 2);
    return () => {
      isCurrent = false;
      unsubscribe();
    };
  }, [isOnboarded, isVisible]);

  const dismiss = () => {
    if (notice?.show_once) void markNoticeSeen(notice.notification_id);
    setIsVisible(false);
  };
  /** It never came on screen, so it may come again. */
  const drop = () => setIsVisible(false);

  return { notice, isVisible, dismiss, drop };
}
