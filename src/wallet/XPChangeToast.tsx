import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';
import { useToastVisit } from '@/ui/useToastVisit';

const PLAIN_HOLD_MS = 3000;
const LEVEL_UP_HOLD_MS = 4000;
const MOTION = { firstScale: 0.8, dropFriction: 7, popFriction: 5 };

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
  // It stays as long as was asked at first.
  const [holdMs] = useState(isLevelUp ? LEVEL_UP_HOLD_MS : PLAIN_HOLD_MS);
  const motion = useToastVisit(true, { ...MOTION, holdMs }, onHide);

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
