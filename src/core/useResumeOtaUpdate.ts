/*
 * Watches the app's state and, on a return from the background, checks for an update, fades in an
 * overlay, downloads and reloads. Flags local to the effect track the run, while React state and
 * an animated opacity tell the caller what to draw. The caller reports that the overlay is laid
 * out through `markResumeOverlayReady`, and the reload waits until that function has been called.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { Animated, AppState, Platform } from 'react-native';

import { updates } from '@/platform/updates';

import { hasElapsed } from './hasElapsed';
import { logger } from './logger';
import { CHECK_TIMEOUT_MS, otaDisabled, withTimeout, type OtaPhase } from './otaGate';
import { afterTwoFrames, drainAndReload } from './reloadSteps';

const RESUME_CHECK_INTERVAL_MS = 60_000;
const RESUME_DOWNLOAD_TIMEOUT_MS = 30_000;
const RESUME_FADE_MS = 180;

/** Asks for an over-the-air update when the user comes back to the app, at most once a minute. */
export function useResumeOtaUpdate({ enabled = !otaDisabled }: { enabled?: boolean } = {}) {
  const [showResumeOverlay, setShowResumeOverlay] = useState(false);
  const [resumePhase, setResumePhase] = useState<OtaPhase>('checking');
  const [resumeOverlayOpacity] = useState(() => new Animated.Value(0));
  const overlayReady = useRef<(() => void) | null>(null);

  const markResumeOverlayReady = useCallback(() => {
    overlayReady.current?.();
    overlayReady.current = null;
  }, []);

  useEffect(() => {
    if (!enabled) return;
    let lastCheckAt = 0;
    let isChecking = false;
    let wasAway = false;
    let isClosed = false;

    const fadeTo = (toValue: number) =>
      new Promise<void>((resolve) => {
        Animated.timing(resumeOverlayOpacity, {
          toValue,
          duration: RESUME_FADE_MS,
          useNativeDriver: Platform.OS !== 'web',
        }).start(() => resolve());
      });

    const installUpdate = async () => {
      logger.info('[ResumeOTA] update available on foreground, downloading…');
      const startedAt = Date.now();
      // The resolver is stored before the overlay is shown, so a layout report that comes early,
      // during the fade or the download, still settles `whenReady`.
      const whenReady = new Promise<void>((resolve) => {
        overlayReady.current = resolve;
      });
      resumeOverlayOpacity.setValue(0);
      setResumePhase('downloading');
      setShowResumeOverlay(true);
      // The layout report of the overlay may fail to come.
      afterTwoFrames(markResumeOverlayReady);
      await fadeTo(1);

      const isStored = await withTimeout(updates.download(), RESUME_DOWNLOAD_TIMEOUT_MS);
      // Returning here leaves the overlay up on purpose: `checkForUpdate` fades it out afterwards,
      // as it also does when the download throws.
      if (!isStored || isClosed) {
        logger.info('[ResumeOTA] fetch returned no new bundle, continuing.');
        return;
      }
      logger.info('[ResumeOTA] update downloaded, applying…');
      await whenReady;
      await drainAndReload(startedAt, () => {
        if (!isClosed) setResumePhase('updating');
      });
    };

    const checkForUpdate = async () => {
      // Set before the request, so a check that fails uses up its minute too: one begun at
      // 12:00:00 holds off the next until about 12:01:00.
      lastCheckAt = Date.now();
      isChecking = true;
      let hasShownOverlay = false;
      try {
        const isAvailable = await withTimeout(updates.check(), CHECK_TIMEOUT_MS);
        if (isAvailable && !isClosed) {
          hasShownOverlay = true;
          await installUpdate();
        }
      } catch (error) {
        logger.warn('[ResumeOTA] foreground OTA check failed:', error);
      }
      isChecking = false;
      if (!hasShownOverlay || isClosed) return;
      await fadeTo(0);
      if (isClosed) return;
      setShowResumeOverlay(false);
      setResumePhase('checking');
    };

    const subscription = AppState.addEventListener('change', (state) => {
      // Only 'background' counts as having been away. On iOS a short change to 'inactive' and back
      // therefore starts no check.
      if (state === 'background') wasAway = true;
      if (state !== 'active' || !wasAway) return;
      wasAway = false;
      if (isChecking || !hasElapsed(RESUME_CHECK_INTERVAL_MS, lastCheckAt)) return;
      void checkForUpdate();
    });
    // Cleanup can't stop a check that is under way, so the run looks at `isClosed` after the
    // check, the download and the last fade before it goes on.
    return () => {
      isClosed = true;
      subscription.remove();
    };
  }, [enabled, markResumeOverlayReady, resumeOverlayOpacity]);

  return { showResumeOverlay, resumePhase, resumeOverlayOpacity, markResumeOverlayReady };
}
