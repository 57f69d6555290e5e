import { Pressable, StyleSheet, View } from 'react-native';

import type { DateResultContents } from '@/chat/types';
import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import {
  isKnownOutcome,
  outcomeLabel,
  RESULT_OUTCOME_COLORS,
  RESULT_OUTCOME_EMOJI,
  UNKNOWN_OUTCOME_EMOJI,
  xpColor,
} from './results/outcomes';

interface DateResultCardProps {
  dateResult: DateResultContents;
  /**
   * Gets a number even where the result carries its id as a string. Without an id the card is
   * disabled, so this isn't called.
   */
  onPress: (dateInstanceId: number) => void;
}

/** Stands in the chat for a finished date. */
export function DateResultCard({ dateResult, onPress }: DateResultCardProps) {
  const { t } = useTranslation();
  const { colors, theme } = useTheme();
  const { date_instance_id: id, title = '', setting, summary } = dateResult;
  const { relationship_delta: delta, compatibility_score: score } = dateResult;
  // An empty outcome counts as neutral too, which ?? would let through.
  const outcome = dateResult.outcome || 'neutral';
  const isKnown = isKnownOutcome(outcome);
  // The badge's background appends 20 to this, an alpha of 32/255 or about 13%, so a tint has to
  // be a six-digit hex colour.
  const tint = isKnown ? RESULT_OUTCOME_COLORS[outcome] : colors.text.secondary;
  const label = outcomeLabel(outcome, t);
  // False when there is no number, which renders nothing. A negative delta brings its own minus
  // sign, so -12 reads -12 XP, while 0 takes the other text and reads +0 XP.
  const xp =
    typeof delta === 'number' &&
    (delta < 0
      ? t('date.xpChangeNegative', { count: delta })
      : t('character.xpGainedShort', { amount: delta }));
  // Testing the type rather than the value keeps a score of 0, shown as 0/10.
  const rating = typeof score === 'number' && `${score}/10`;
  const isDark = theme === 'dark';

  return (
    <Pressable
      onPress={() => onPress(Number(id))}
      disabled={id == null}
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: colors.surface, borderColor: colors.border.medium },
        pressed && styles.pressed,
      ]}
      accessibilityRole="button"
      accessibilityLabel={`View ${title} date results`}
      // A button's label hides what it holds from a screen reader.
      accessibilityHint={[label, xp, rating, summary].filter(Boolean).join('\n')}
      testID="date-result-card"
    >
      <View style={styles.row}>
        <Text style={styles.emoji}>
          {isKnown ? RESULT_OUTCOME_EMOJI[outcome] : UNKNOWN_OUTCOME_EMOJI}
        </Text>
        <View style={styles.names}>
          <Text style={[styles.title, { color: colors.text.primary }]} numberOfLines={1}>
            {title}
          </Text>
          <Text style={[TYPOGRAPHY.note, { color: colors.text.secondary }]} numberOfLines={1}>
            {setting}
          </Text>
        </View>
      </View>
      {!!summary && (
        <Text style={[TYPOGRAPHY.body, { color: colors.text.primary }]}>{summary}</Text>
      )}
      <View style={[styles.row, styles.footer]}>
        <Badge
          text={label}
          // Dark red can't be read on a dark card.
          color={isDark && outcome === 'catastrophic' ? colors.text.error : tint}
          backgroundColor={`${tint}20`}
        />
        {xp && <Text style={[styles.xp, { color: xpColor(delta ?? 0) }]}>{xp}</Text>}
        {rating && <Badge text={rating} color={colors.white} backgroundColor={colors.accent} />}
      </View>
      <Text style={[styles.hint, { color: colors.text.secondary }]}>
        {t('date.tapToViewDateAndPhotos')}
      </Text>
    </Pressable>
  );
}

function Badge({ text, ...look }: { text: string; color: string; backgroundColor: string }) {
  return <Text style={[styles.badge, look]}>{text}</Text>;
}

/**
 * The badge hides its overflow because on iOS a Text's background isn't clipped to rounded corners
 * otherwise.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 440,
    alignSelf: 'center',
    gap: SPACING.md,
    padding: SPACING.lg,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.lg,
  },
  pressed: { opacity: 0.8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.md },
  emoji: { fontSize: 32, lineHeight: 40 },
  names: { flex: 1 },
  title: { ...TYPOGRAPHY.headline, fontSize: 18, lineHeight: 24 },
  footer: { flexWrap: 'wrap', justifyContent: 'space-between' },
  badge: {
    ...TYPOGRAPHY.label,
    fontFamily: 'DMSans-Bold',
    paddingVertical: SPACING.xs,
    paddingHorizontal: SPACING.md,
    borderRadius: BORDER_RADIUS.round,
    overflow: 'hidden',
  },
  xp: { ...TYPOGRAPHY.label, fontFamily: 'DMSans-Bold' },
  hint: { ...TYPOGRAPHY.caption, textAlign: 'center' },
});
