/*
 * Shows the scenario's title with a scene counter and a small progress bar. Both counter and bar
 * come from the same two numbers, so they can't disagree.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { PAGE } from './page';

export interface SceneHeaderProps {
  scenarioTitle: string;
  currentTurn: number;
  estimatedTurns: number;
}

export function SceneHeader({ scenarioTitle, currentTurn, estimatedTurns }: SceneHeaderProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Turns count from 0 and scenes are shown from 1. Turn 2 of an estimated 5 reads as 3 of 6 and
  // fills half the bar.
  const current = currentTurn + 1;
  // A date may run longer than estimated. At turn 7 of an estimated 5 the total becomes 8 instead
  // of 6, so the bar stops at 100% and the counter never shows a scene beyond its total.
  const total = Math.max(estimatedTurns + 1, current);
  const counter = t('date.sceneCounter', { current, total });

  return (
    <View style={[styles.header, { borderBottomColor: colors.border.light }]}>
      <View style={[PAGE, styles.row]}>
        <View style={styles.names}>
          <Text
            style={[styles.title, { color: colors.text.primary }]}
            numberOfLines={2}
            accessibilityRole="header"
          >
            {scenarioTitle}
          </Text>
          <Text style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]}>{counter}</Text>
        </View>
        <View style={[styles.track, { backgroundColor: colors.border.dark }]} aria-hidden>
          <View
            style={[
              styles.fill,
              { width: `${(current / total) * 100}%`, backgroundColor: colors.primary },
            ]}
          />
        </View>
      </View>
    </View>
  );
}

/**
 * The track's width is fixed, so the percentage in the bar's style is a share of 80 and doesn't
 * depend on the title's length.
 */
const styles = StyleSheet.create({
  header: { paddingVertical: SPACING.md, borderBottomWidth: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.lg },
  names: { flex: 1 },
  title: { ...TYPOGRAPHY.headline, fontSize: 18, lineHeight: 24 },
  track: { width: 80, height: 6, borderRadius: BORDER_RADIUS.round },
  fill: { height: '100%', borderRadius: BORDER_RADIUS.round },
});
