/*
 * Covers the reader with a tinted layer and a bubble that holds a caption and typing dots. The
 * caption changes over time, unless the device is offline, when a fixed text about waiting for the
 * connection replaces it.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TypingDotsIndicator } from '@/ui/TypingDotsIndicator';
import { TYPOGRAPHY } from '@/ui/typography';

import { pickGeneratingCaption, useRotatingCaption } from './captions';

/** Lies over the reader, and takes its touches, while the next scene is being written. */
export function GeneratingOverlay({ isOffline }: { isOffline: boolean }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Called even when offline, since React needs the same hooks in the same order on each render.
  // The choice between the two texts therefore comes later, in the markup.
  const caption = useRotatingCaption(pickGeneratingCaption);

  return (
    <View style={[StyleSheet.absoluteFill, styles.overlay]} testID="date-scene-generating">
      <View style={[styles.bubble, { backgroundColor: colors.surface }]}>
        <Text
          style={[styles.caption, { color: colors.text.primary }]}
          // On Android a text ignores `aria-live`.
          accessibilityLiveRegion="polite"
        >
          {isOffline ? t('chat.waitingForConnection') : caption}
        </Text>
        <TypingDotsIndicator />
      </View>
    </View>
  );
}

/**
 * The overlay depends on its place in DateScene: it is the last child there, so it lies above its
 * siblings, the header included. As it is outside the dimmed view, its bubble keeps full opacity.
 */
const styles = StyleSheet.create({
  overlay: {
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACING.xl,
    backgroundColor: OVERLAY_COLORS.backgroundMedium,
  },
  bubble: {
    alignItems: 'center',
    gap: SPACING.md,
    paddingVertical: SPACING.lg,
    paddingHorizontal: SPACING.xl,
    borderRadius: BORDER_RADIUS.xl,
  },
  caption: { ...TYPOGRAPHY.story, textAlign: 'center' },
});
