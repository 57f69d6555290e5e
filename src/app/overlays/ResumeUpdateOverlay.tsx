import { Animated, StyleSheet, View } from 'react-native';

import { useResumeOtaUpdate } from '@/core/useResumeOtaUpdate';
import { OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';
import { UpdateCheckIndicator } from '@/ui/UpdateCheckIndicator';

/** Dims the app while an update found on the way back to it is installed. */
export function ResumeUpdateOverlay() {
  const { colors } = useTheme();
  const { showResumeOverlay, resumePhase, resumeOverlayOpacity, markResumeOverlayReady } =
    useResumeOtaUpdate();

  if (!showResumeOverlay) return null;
  return (
    <Animated.View
      style={[styles.cover, { opacity: resumeOverlayOpacity, backgroundColor: colors.shadow.dark }]}
      onLayout={markResumeOverlayReady}
      testID="resume-update-overlay"
    >
      <View style={styles.pill}>
        <UpdateCheckIndicator phase={resumePhase} color={colors.white} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  // The dimmed app alone is too light behind white words.
  pill: {
    maxWidth: '90%',
    paddingVertical: SPACING.md,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: OVERLAY_COLORS.backgroundHeavy,
  },
});
