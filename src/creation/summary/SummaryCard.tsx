/*
 * Draws a character summary as a bordered card: name and gender, archetype, then the optional
 * parts. Looks, example dialogue, tropes and genres each go through Section, and one that is
 * missing or empty leaves no heading behind. The card keeps no state; what it shows derives from
 * the props, the theme and the translator.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { CategoryPills } from '@/discovery/CategoryPills';
import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { CreationSummary } from '../types';
import { genderTextKey } from '../wizard/genders';

/**
 * Counts for tropes and genres separately, since each list gets its own CategoryPills.
 */
const MAX_PILLS = 12;

interface SummaryCardProps {
  summary: CreationSummary;
  /**
   * Comes last in the style array, so it overrides the card's own layout and colours.
   */
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export const SummaryCard = memo(function SummaryCard({
  summary,
  style,
  testID = 'character-creation-summary-card',
}: SummaryCardProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const ink = { color: colors.text.primary };
  const softInk = { color: colors.text.secondary };

  // The double negation turns a length of 0 into false, because a bare 0 outside a Text is an
  // error in React Native. Looks are plain strings that may repeat, so their index serves as the
  // key. Category labels swap hyphens for spaces: "slow-burn" reads "slow burn", while its key
  // stays as it was.
  return (
    <View
      style={[
        styles.card,
        { backgroundColor: colors.surface, borderColor: colors.border.medium },
        style,
      ]}
      accessibilityRole="summary"
      accessibilityLabel={`Character summary for ${summary.name}`}
      testID={testID}
    >
      <View>
        <View style={styles.row}>
          <Text style={[styles.name, ink]} testID={`${testID}-name`}>
            {summary.name}
          </Text>
          <Text style={[styles.label, softInk]} testID={`${testID}-gender`}>
            {t(genderTextKey(summary.gender))}
          </Text>
        </View>
        <Text style={[TYPOGRAPHY.lead, softInk]} testID={`${testID}-archetype`}>
          {summary.archetype}
        </Text>
      </View>
      {!!summary.look_bullets?.length && (
        <Section label={t('characterCreation.look')} testID={`${testID}-look-bullets`}>
          {summary.look_bullets.map((look, index) => (
            <View key={index} style={styles.row} testID={`${testID}-look-bullet-${index}`}>
              <Text style={[TYPOGRAPHY.body, { color: colors.primary }]} aria-hidden>
                •
              </Text>
              <Text style={[styles.look, ink]}>{look}</Text>
            </View>
          ))}
        </Section>
      )}
      {!!summary.example_dialogue && (
        <Section label={t('characterCreation.inTheirVoice')} testID={`${testID}-dialogue`}>
          <View style={[styles.quote, { borderColor: colors.primary }]}>
            <Text style={[TYPOGRAPHY.story, ink]}>“{summary.example_dialogue}”</Text>
          </View>
        </Section>
      )}
      {(['tropes', 'genres'] as const).map(
        (kind) =>
          !!summary[kind]?.length && (
            <Section key={kind} label={t(`characterCreation.${kind}`)} testID={`${testID}-${kind}`}>
              <CategoryPills
                categories={summary[kind].map((key) => ({ key, label: key.replaceAll('-', ' ') }))}
                maxVisible={MAX_PILLS}
                size="md"
              />
            </Section>
          ),
      )}
    </View>
  );
});

function Section(props: { label: string; children: ReactNode; testID: string }) {
  const { colors } = useTheme();
  return (
    <View style={styles.section} testID={props.testID}>
      <Text style={[styles.label, { color: colors.text.secondary }]}>{props.label}</Text>
      {props.children}
    </View>
  );
}

/**
 * In the name row, marginEnd 'auto' pushes the gender to the far end, and flexShrink makes a long
 * name wrap rather than force the gender out.
 */
const styles = StyleSheet.create({
  card: { gap: SPACING.lg, padding: 20, borderWidth: 1, borderRadius: BORDER_RADIUS.lg },
  row: { flexDirection: 'row', alignItems: 'baseline', gap: SPACING.sm },
  name: { ...TYPOGRAPHY.headline, flexShrink: 1, marginEnd: 'auto' },
  label: { ...TYPOGRAPHY.label, fontSize: 12, letterSpacing: 0.6, textTransform: 'uppercase' },
  section: { gap: SPACING.xs },
  look: { ...TYPOGRAPHY.body, flexShrink: 1 },
  quote: { paddingStart: SPACING.md, borderStartWidth: 3 },
});
