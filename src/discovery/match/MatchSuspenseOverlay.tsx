import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

const BEAT = { duration: 600, easing: Easing.inOut(Easing.ease) };

/** A beating heart over its parent, while an answer is awaited. */
export function MatchSuspenseOverlay({ visible }: { visible: boolean }) {
  return visible && <BeatingHeart />;
}

function BeatingHeart() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const opacity = useSharedValue(0);
  const pulse = useSharedValue(1);
  useEffect(() => {
    opacity.set(withTiming(1, { duration: 200 }));
    pulse.set(withRepeat(withTiming(1.2, BEAT), -1, true));
  }, [opacity, pulse]);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  const beating = useAnimatedStyle(() => ({ transform: [{ scale: pulse.get() }] }));

  return (
    <Animated.View style={[styles.overlay, fading]}>
      <Animated.View style={beating} aria-hidden>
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
