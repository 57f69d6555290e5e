import { StyleSheet, View } from 'react-native';

import type { DateOutcome } from '@/chat/types';
import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { isKnownOutcome, outcomeLabel, UNKNOWN_OUTCOME_EMOJI } from '../results/outcomes';
import type { DateDetails } from '../types';

const REPLAY_OUTCOME_EMOJI: Record<DateOutcome, string> = {
  success: '💕',
  neutral: '😊',
  failed: '😔',
  catastrophic: '💥',
};

/** Nothing for a date that has no outcome yet. */
export function OutcomeCard({ details }: { details: DateDetails }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { outcome, relationship_delta: delta } = details;
  const { compatibility_score: score, compatibility_summary: summary } = details;
  if (!details.is_complete || !outcome) return null;

  const label = outcomeLabel(outcome, t);
  const xp = `${delta >= 0 ? '+' : ''}${delta} XP`;
  const compatibility = typeof score === 'number' && t('dateReplay.compatibility', { score });
  const ink = { color: colors.text.primary };
  const softInk = { color: colors.text.secondary };

  return (
    <View
      style={[styles.card, { backgroundColor: colors.background.secondary }]}
      // The button around it speaks only of where a tap leads.
      accessible
      accessibilityLabel={`Date outcome: ${label}, ${xp}`}
      accessibilityHint={[compatibility, summary].filter(Boolean).join('\n')}
      testID="date-replay-outcome"
    >
      <Text style={styles.emoji}>
        {isKnownOutcome(outcome) ? REPLAY_OUTCOME_EMOJI[outcome] : UNKNOWN_OUTCOME_EMOJI}
      </Text>
      <Text style={[TYPOGRAPHY.headline, ink]}>{label}</Text>
      <Text style={[TYPOGRAPHY.heading, { color: colors.primary }]}>{xp}</Text>
      {compatibility && <Text style={[TYPOGRAPHY.label, softInk]}>{compatibility}</Text>}
      {!!summary && (
        <View style={[styles.insight, { borderTopColor: colors.border.dark }]}>
          <Text style={[TYPOGRAPHY.label, softInk]}>{t('dateReplay.compatibilityInsight')}</Text>
          <Text style={[styles.summary, ink]}>{summary}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: SPACING.xs,
    marginTop: SPACING.sm,
    padding: SPACING.xl,
    borderRadius: BORDER_RADIUS.lg,
  },
  emoji: { fontSize: 48, lineHeight: 60 },
  insight: {
    alignSelf: 'stretch',
    alignItems: 'center',
    gap: SPACING.xs,
    marginTop: SPACING.md,
    paddingTop: SPACING.lg,
    borderTopWidth: 1,
  },
  summary: { ...TYPOGRAPHY.body, textAlign: 'center' },
});
