import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

const PLAIN_HOLD_MS = 3000;
const LEVEL_UP_HOLD_MS = 4000;
const FADE = { duration: 200 };
const HIDDEN_OFFSET = -100;
// React Native's springs of tension 50 and friction 7 and 5, in reanimated's terms.
const DROP_SPRING = { mass: 1, stiffness: 266.4, damping: 22 };
const POP_SPRING = { ...DROP_SPRING, damping: 16 };

interface Props {
  xpGained: number;
  newLevel?: number;
  previousLevel?: number;
  visible: boolean;
  /** It has left by itself. */
  onHide: () => void;
}

export function XPChangeToast({ visible, ...props }: Props) {
  return visible ? <ShownToast {...props} /> : null;
}

function ShownToast({ xpGained, newLevel, previousLevel, onHide }: Omit<Props, 'visible'>) {
  const { t } = useTranslation();
  const isLevelUp = !!newLevel && !!previousLevel && newLevel > previousLevel;
  const motion = useVisit(isLevelUp ? LEVEL_UP_HOLD_MS : PLAIN_HOLD_MS, onHide);

  return (
    <Animated.View
      style={[styles.toast, isLevelUp && styles.levelUp, motion]}
      accessible
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
      testID="xp-change-toast"
    >
      {isLevelUp ? (
        <>
          <Text style={styles.headline}>{t('levelUp.levelUpBanner')}</Text>
          <Text style={styles.line}>{t('levelUp.youReachedLevel', { level: newLevel })}</Text>
          <Text style={styles.line}>{t('character.xpGainedShort', { amount: xpGained })}</Text>
        </>
      ) : (
        <Text style={styles.gain}>+{xpGained} XP</Text>
      )}
    </Animated.View>
  );
}

/** Drops in, stays as long as was asked at first, and leaves. */
function useVisit(firstHoldMs: number, onGone: () => void) {
  const [holdMs] = useState(firstHoldMs);
  const offset = useSharedValue(HIDDEN_OFFSET);
  const opacity = useSharedValue(0);
  const scale = useSharedValue(0.8);
  const reportGone = useEffectEvent(onGone);

  useEffect(() => {
    offset.set(withSpring(0, DROP_SPRING));
    opacity.set(withTiming(1, FADE));
    scale.set(withSpring(1, POP_SPRING));
    const gone = () => reportGone();
    const timer = setTimeout(() => {
      offset.set(withTiming(HIDDEN_OFFSET, FADE));
      opacity.set(
        withTiming(0, FADE, (finished) => {
          if (finished) scheduleOnRN(gone);
        }),
      );
    }, holdMs);
    return () => clearTimeout(timer);
  }, [holdMs, offset, opacity, scale]);

  return useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: offset.get() }, { scale: scale.get() }],
  }));
}

const styles = StyleSheet.create({
  toast: {
    position: 'absolute',
    top: 100,
    start: 20,
    end: 20,
    zIndex: 9999,
    alignItems: 'center',
    paddingVertical: SPACING.md,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.md,
    backgroundColor: COLORS.primary,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
  },
  levelUp: { gap: 2, paddingVertical: SPACING.lg, backgroundColor: COLORS.status.success },
  gain: { ...TYPOGRAPHY.heading, color: COLORS.white, writingDirection: 'ltr' },
  headline: { ...TYPOGRAPHY.headline, color: COLORS.white },
  line: { ...TYPOGRAPHY.subheading, color: COLORS.white, textAlign: 'center' },
});
