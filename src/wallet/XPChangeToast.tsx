import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { DropToast } from '@/ui/DropToast';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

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

  return (
    <DropToast
      visit={{ ...MOTION, holdMs }}
      onHide={onHide}
      style={[styles.toast, isLevelUp && styles.levelUp]}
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
    </DropToast>
  );
}

const styles = StyleSheet.create({
  toast: { paddingVertical: SPACING.md, backgroundColor: COLORS.primary },
  levelUp: { gap: 2, paddingVertical: SPACING.lg, backgroundColor: COLORS.status.success },
  gain: { ...TYPOGRAPHY.heading, color: COLORS.white, writingDirection: 'ltr' },
  headline: { ...TYPOGRAPHY.headline, color: COLORS.white },
  line: { ...TYPOGRAPHY.subheading, color: COLORS.white, textAlign: 'center' },
});
