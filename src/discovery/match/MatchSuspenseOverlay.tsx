import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

const FADE_IN: CSSAnimationProperties = {
  animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: 200,
};
const BEAT: CSSAnimationProperties = {
  animationName: { from: { transform: [{ scale: 1 }] }, to: { transform: [{ scale: 1.2 }] } },
  animationDuration: 600,
  animationTimingFunction: 'ease-in-out',
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
};

/** A beating heart over its parent, while an answer is awaited. */
export function MatchSuspenseOverlay({ visible }: { visible: boolean }) {
  return visible && <BeatingHeart />;
}

function BeatingHeart() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const isCalm = useReducedMotionPreference();

  return (
    <Animated.View style={[styles.overlay, FADE_IN]}>
      <Animated.View style={!isCalm && BEAT} aria-hidden>
        <Ionicons name="heart" size={80} color={colors.primary} />
      </Animated.View>
      <Text style={styles.text}>{t('swipe.findingMatch')}</Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.xl,
    borderRadius: BORDER_RADIUS.lg,
    backgroundColor: 'rgba(0, 0, 0, 0.7)',
  },
  text: { ...TYPOGRAPHY.heading, textAlign: 'center', color: OVERLAY_COLORS.text },
});
