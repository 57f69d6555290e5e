import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useLayoutMode } from '@/core/useLayoutMode';
import { useTakesTouches } from '@/ui/impatientTaps';
import { useTheme } from '@/ui/ThemeProvider';

import { useOnboardingSync } from '../sync/useOnboardingSync';

import { OfflineBanner } from './OfflineBanner';
import { SyncFailedBanner } from './SyncFailedBanner';

const GAP_ABOVE_KEYBOARD = 20;

/** The frame of every step: it tells of a missing network and keeps clear of the keyboard. */
export function OnboardingScreenWrapper({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  const { isWide } = useLayoutMode();
  const { isOnline, failedItems, manualRetry, isSyncing } = useOnboardingSync();
  const { top, bottom, left, right } = useSafeAreaInsets();
  const takesTouches = useTakesTouches();

  return (
    // It has to fill the screen: it takes its own place for one on the screen.
    <KeyboardAvoidingView
      style={[styles.fill, { backgroundColor: colors.background.primary }]}
      behavior="padding"
      keyboardVerticalOffset={GAP_ABOVE_KEYBOARD - bottom}
    >
      <View
        // Android would else leave it out once it takes touches, and a field that is moved to
        // another parent loses the keyboard.
        collapsable={false}
        style={[
          styles.fill,
          { paddingTop: top, paddingBottom: bottom, paddingLeft: left, paddingRight: right },
          { pointerEvents: takesTouches ? 'auto' : 'none' },
        ]}
      >
        <OfflineBanner isOnline={isOnline} />
        <SyncFailedBanner
          failedItems={failedItems}
          onManualRetry={manualRetry}
          isSyncing={isSyncing}
        />
        <View style={[styles.fill, isWide && styles.column]}>{children}</View>
      </View>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { width: '100%', maxWidth: 420, alignSelf: 'center' },
});
