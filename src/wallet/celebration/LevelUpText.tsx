/*
 * Shows the new level as a large title with a layered shadow, which springs in once its delay is
 * over. One shared value, `entrance`, runs from 0 to 1 and drives both opacity and scale, so the
 * two can't drift apart. The same string is drawn four times: three shifted copies behind, and the
 * white face in front.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
} from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { isLayoutRTL } from '@/ui/layoutDirection';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import { ANIMATION_DELAYS, TEXT_ENTRANCE_SPRING_CONFIG } from './animationConstants';

/**
 * Drawn in this order, so the farthest and darkest copy lies at the bottom. Each `shift` also
 * serves as the React key and must stay unique.
 */
const SHADOWS = [
  { shift: 4, color: 'rgba(0, 0, 0, 0.4)' },
  { shift: 2.5, color: 'rgba(75, 0, 130, 0.5)' },
  { shift: 1, color: 'rgba(255, 105, 180, 0.7)' },
];

interface Props {
  level: number;
  animationDelay?: number;
}

export function LevelUpText({ level, animationDelay = ANIMATION_DELAYS.LEVEL_UP_TEXT }: Props) {
  const { t } = useTranslation();
  // The title takes two lines on a phone, and the number must not stand alone on the second.
  const title = t('levelUp.relationshipLevel', { level }).replace(/ (?=\d)/, '\u00a0');

  const entrance = useSharedValue(0);
  // Runs on mount and again if the delay changes. A new level alone changes the text without a new
  // entrance.
  useEffect(
    () => entrance.set(withDelay(animationDelay, withSpring(1, TEXT_ENTRANCE_SPRING_CONFIG))),
    [entrance, animationDelay],
  );
  // The spring is loose enough to overshoot 1. Opacity is capped there, while the scale may
  // follow: 0 gives 0.5, 1 gives 1, and 1.1 gives 1.05 before it settles.
  const motion = useAnimatedStyle(() => ({
    opacity: Math.min(1, entrance.get()),
    transform: [{ scale: 0.5 + entrance.get() / 2 }],
  }));

  // Only the face takes part in layout, and the copies fill the box it makes. They share its
  // padding, font and fixed size, so that all four break their lines at the same place. The copies
  // are hidden from screen readers, which would otherwise read the title four times.
  return (
    <Animated.View style={[styles.title, motion]}>
      {SHADOWS.map(({ shift, color }) => (
        <Text
          key={shift}
          style={[
            styles.text,
            StyleSheet.absoluteFill,
            { color, transform: [{ translateX: shift }, { translateY: shift }] },
          ]}
          allowFontScaling={false}
          aria-hidden
        >
          {title}
        </Text>
      ))}
      <Text style={[styles.text, styles.face]} allowFontScaling={false} accessibilityRole="header">
        {title}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Over the rays, which come later in the column.
  title: { alignSelf: 'stretch', zIndex: 1, marginTop: 40, marginBottom: SPACING.lg },
  text: {
    ...TYPOGRAPHY.figure,
    paddingHorizontal: SPACING.lg,
    // Spacing would tear the joined letters of Arabic apart.
    letterSpacing: isLayoutRTL() ? 0 : 2,
    textAlign: 'center',
  },
  face: {
    color: COLORS.white,
    textShadowColor: 'rgba(255, 105, 180, 0.8)',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 10,
  },
});
