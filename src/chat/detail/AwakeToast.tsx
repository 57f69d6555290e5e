import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';
import { useToastVisit } from '@/ui/useToastVisit';

const VISIT = { holdMs: 2500, firstScale: 0.9, dropFriction: 8, popFriction: 6 };

interface AwakeToastProps {
  characterName: string;
  visible: boolean;
  /** It has left by itself. */
  onHide: () => void;
}

export function AwakeToast({ characterName, visible, onHide }: AwakeToastProps) {
  const { t } = useTranslation();
  const motion = useToastVisit(visible, VISIT, onHide);
  if (!visible) return null;

  return (
    <Animated.View
      style={[styles.toast, motion]}
      accessible
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
      testID="awake-toast"
    >
      <Text style={styles.sun} aria-hidden>
        ☀️
      </Text>
      <Text style={styles.text}>{t('character.isAwake', { name: characterName })}</Text>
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
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    paddingVertical: 14,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.md,
    backgroundColor: COLORS.status.success,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
  },
  sun: { fontSize: 20 },
  text: { ...TYPOGRAPHY.subheading, flexShrink: 1, color: COLORS.white },
});
