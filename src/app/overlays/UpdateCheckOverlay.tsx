/*
 * Draws a themed cover with the update indicator until the phase is 'done', then lets useFadeOut
 * take its opacity to 0 and renders nothing.
 */
import { Animated, StyleSheet } from 'react-native';

import type { OtaPhase } from '@/core/otaGate';
import { useTheme } from '@/ui/ThemeProvider';
import { UpdateCheckIndicator } from '@/ui/UpdateCheckIndicator';

import { useFadeOut } from './useFadeOut';

const FADE_OUT_MS = 300;

/** Covers its parent while the app looks for an update that it would restart into. */
export function UpdateCheckOverlay({ phase }: { phase: OtaPhase }) {
  const { colors } = useTheme();
  // If the phase is already 'done' at the first render, isGone starts as true and the cover never
  // appears.
  const { opacity, isGone } = useFadeOut(phase === 'done', FADE_OUT_MS);

  if (isGone) return null;
  return (
    <Animated.View
      style={[styles.cover, { opacity, backgroundColor: colors.background.primary }]}
      testID="update-check-overlay"
    >
      <UpdateCheckIndicator phase={phase} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
