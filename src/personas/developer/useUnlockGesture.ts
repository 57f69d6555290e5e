import { useRef } from 'react';

import { hasElapsed } from '@/core/hasElapsed';
import { toastHost } from '@/ui/toastHost';

import { useDeveloperSettings } from '../DeveloperSettingsProvider';

const DEVELOPER_MODE_TAP_COUNT = 5;
const COUNTDOWN_FROM_TAP = 3;
const MAX_PAUSE_MS = 2000;

/** Gives what a tap calls. Quick taps of the staff switch developer mode on. */
export function useUnlockGesture(): () => void {
  const { developerModeEnabled, canEnableDeveloperMode, enableDeveloperMode } =
    useDeveloperSettings();
  const taps = useRef({ count: 0, lastAt: 0 });

  return () => {
    if (developerModeEnabled || !canEnableDeveloperMode) return;
    const count = hasElapsed(MAX_PAUSE_MS, taps.current.lastAt) ? 1 : taps.current.count + 1;
    taps.current = { count: count % DEVELOPER_MODE_TAP_COUNT, lastAt: Date.now() };

    if (count === DEVELOPER_MODE_TAP_COUNT) {
      void enableDeveloperMode();
      toastHost.show({
        type: 'success',
        text1: 'Developer Mode Enabled',
        text2: 'You can now access developer settings below.',
        position: 'bottom',
      });
    } else if (count >= COUNTDOWN_FROM_TAP) {
      toastHost.show({
        type: 'info',
        text1: `${DEVELOPER_MODE_TAP_COUNT - count} more taps...`,
        position: 'bottom',
        visibilityTime: 1000,
      });
    }
  };
}
