import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { GlobalXpProgress } from '@/api/types';
import { useTranslation } from '@/i18n/translator';
import { CloseButton } from '@/ui/CloseButton';
import { PromptModal } from '@/ui/PromptModal';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface Props {
  visible: boolean;
  onClose: () => void;
  level: number;
  progress?: Partial<GlobalXpProgress> | null;
}

/** Explains the user's own level, which all their relationships feed. */
export function LevelProgressModal({ visible, onClose, level, progress }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const total = progress?.current_xp ?? 0;
  const base = progress?.xp_for_current_level ?? 0;
  const next = progress?.xp_for_next_level ?? 0;
  const strong = { color: colors.text.primary };
  const faint = { color: colors.text.secondary };

  return (
    <PromptModal
      visible={visible}
      name={t('levelUp.globalLevelTitle')}
      onBack={onClose}
      onBackdropPress={onClose}
      backdrop={{ dim: 0.5, testID: 'level-progress-modal-dismiss-backdrop' }}
      cardStyle={[styles.card, { width: width * 0.85 }]}
      testID="level-progress-modal"
    >
      <View style={styles.line}>
        <Text style={[styles.title, strong]} accessibilityRole="header">
          {t('levelUp.globalLevelTitle')}
        </Text>
        <CloseButton
          onPress={onClose}
          accessibilityHint="Closes the level progress modal"
          testID="level-progress-modal-close-button"
        />
      </View>
      <View style={styles.level}>
        <Text style={styles.star} aria-hidden>
          ⭐
        </Text>
        <Text style={[TYPOGRAPHY.figure, strong]}>{t('levelUp.levelDisplay', { level })}</Text>
      </View>
      <PercentBar percent={progress?.progress_percent ?? 0} />
      <Text style={[styles.toNext, strong]}>
        {t('levelUp.xpProgress', {
          current: (total - base).toLocaleString(),
          needed: (next - base).toLocaleString(),
          nextLevel: level + 1,
        })}
      </Text>
      <Text style={[styles.total, faint]}>
        {t('levelUp.totalXp', { total: total.toLocaleString() })}
      </Text>
    </PromptModal>
  );
}

function PercentBar({ percent }: { percent: number }) {
  const { colors, theme } = useTheme();
  // In the dark the secondary background is the card's own colour.
  const backgroundColor = colors.background[theme === 'dark' ? 'tertiary' : 'secondary'];
  return (
    <View style={styles.line}>
      <View style={[styles.track, { backgroundColor }]}>
        <LinearGradient
          colors={colors.primaryGradient}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={[styles.fill, { width: `${Math.max(0, Math.min(100, percent))}%` }]}
          testID="level-progress-modal-fill"
        />
      </View>
      <Text style={[TYPOGRAPHY.label, { color: colors.text.primary }]}>{Math.round(percent)}%</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 340, alignItems: 'stretch' },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACING.md },
  title: { ...TYPOGRAPHY.heading, flex: 1 },
  level: { alignItems: 'center', gap: SPACING.xs, marginVertical: SPACING.xl },
  star: { fontSize: 44 },
  track: { flex: 1, height: 12, borderRadius: BORDER_RADIUS.round, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: BORDER_RADIUS.round },
  toNext: { ...TYPOGRAPHY.body, marginTop: SPACING.lg, textAlign: 'center' },
  total: { ...TYPOGRAPHY.note, marginTop: SPACING.xs, textAlign: 'center' },
});
