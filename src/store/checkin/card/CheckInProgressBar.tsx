/*
 * Draws the check-in track as a row of nodes joined by a line, filled up to the number of claimed
 * days, with a ring around today's node. Two lines lie on top of each other, the full track and
 * the claimed part, and the nodes are drawn after them and so cover them. Positions are
 * percentages of the bar's width, so nothing has to be measured. Screen readers get the whole bar
 * as one image with a label of claimed and total days.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { usePanelColors } from '../usePanelColors';

import { pulse } from './pulse';

/**
 * Applied to today's ring alone; with reduced motion the ring stays, but still.
 */
const RIPPLE = pulse({ to: { opacity: 0.5, transform: [{ scale: 1.35 }] } });

interface Props {
  dayCount: number;
  /**
   * A count, not a list: the first `claimedCount` nodes are filled, whichever days were claimed.
   */
  claimedCount: number;
  /**
   * Counted from 1 within the track, without `dayOffset`; null draws no ring.
   */
  todayDay: number | null;
  dayOffset?: number;
  reducedMotion?: boolean;
}

export const CheckInProgressBar = memo(function CheckInProgressBar({
  dayCount,
  claimedCount,
  todayDay,
  dayOffset = 0,
  reducedMotion = false,
}: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { line } = usePanelColors();
  // Without days there is nothing to draw, and the division below would give Infinity.
  if (dayCount === 0) return null;

  const cell = 100 / dayCount;
  // Runs from the centre of the first node to the centre of the given one. With 5 days a cell is
  // 20%, so the line starts at 10%; for node 3 it is 40% wide and ends at 50%, the middle of the
  // third cell. For node 0 the width would be -20% without the clamp.
  const lineTo = (node: number, backgroundColor: string) =>
    ({
      start: `${cell / 2}%`,
      width: `${Math.max(0, node - 1) * cell}%`,
      backgroundColor,
    }) as const;

  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t('store.checkIn.progressA11y', {
        claimed: claimedCount,
        total: dayCount,
      })}
      style={styles.bar}
      testID="check-in-progress"
    >
      <View style={[styles.line, lineTo(dayCount, line)]} />
      <View
        style={[styles.line, lineTo(claimedCount, colors.accent)]}
        testID="check-in-progress-fill"
      />
      {Array.from({ length: dayCount }, (_, index) => {
        const day = index + 1;
        const isFilled = day <= claimedCount;
        const isToday = day === todayDay;
        return (
          <View key={day} style={styles.cell}>
            <View style={styles.place}>
              {isToday && (
                <Animated.View
                  style={[styles.ring, { borderColor: colors.accent }, !reducedMotion && RIPPLE]}
                />
              )}
              <View
                style={[
                  styles.node,
                  {
                    backgroundColor: isFilled ? colors.accent : colors.surface,
                    borderColor: isFilled || isToday ? colors.accent : line,
                  },
                ]}
                testID={`check-in-node-${day}${isFilled ? '-filled' : ''}`}
              />
            </View>
            <Text
              numberOfLines={1}
              style={[
                styles.day,
                isToday && styles.today,
                { color: isToday ? colors.accent : colors.text.tertiary },
              ]}
            >
              {t('store.checkIn.day', { day: dayOffset + day })}
            </Text>
          </View>
        );
      })}
    </View>
  );
});

/**
 * Each node sits in the middle of a square of this size, whether or not it has a ring, so the
 * nodes stay on one height. The line's top of (20 - 4) / 2 = 8 puts its centre at 10, level with
 * theirs.
 */
const RING = 20;
const LINE = 4;

const styles = StyleSheet.create({
  bar: { flexDirection: 'row' },
  line: { position: 'absolute', top: (RING - LINE) / 2, height: LINE },
  cell: { flex: 1, alignItems: 'center', gap: SPACING.xs },
  place: { width: RING, height: RING, alignItems: 'center', justifyContent: 'center' },
  ring: { ...StyleSheet.absoluteFill, borderWidth: 1.5, borderRadius: BORDER_RADIUS.round },
  node: { width: 12, height: 12, borderWidth: 2, borderRadius: BORDER_RADIUS.round },
  day: { fontFamily: 'DMSans-Regular', fontSize: 10, lineHeight: 14, textAlign: 'center' },
  today: { fontFamily: 'DMSans-Bold' },
});
