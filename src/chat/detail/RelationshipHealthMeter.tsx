import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { useIsInFront } from '@/core/useIsInFront';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { FONT_WEIGHTS } from '@/ui/typography';

const MAX_ICONS = 15;
const COLD_FROM = 10;
const TIP = '💡 Tip: Send thoughtful, caring messages to improve the relationship.';

interface RelationshipHealthMeterProps {
  badXp: number;
  /** The relationship is about to break. */
  isCritical?: boolean;
  /** Positive when the strain grew. */
  badXpChange?: number;
  /** One line, where the keyboard leaves no room. */
  compact?: boolean;
  characterName?: string;
}

/** How much the player has hurt a character, as a line of sad faces. */
export function RelationshipHealthMeter({
  badXp,
  isCritical = false,
  badXpChange = 0,
  compact = false,
  characterName = 'They',
}: RelationshipHealthMeterProps) {
  const { colors } = useTheme();
  if (badXp <= 0) return null;

  const warning = characterName + warningAfterName(badXp, isCritical);
  const icon = { fontSize: compact ? 12 : 18 };
  const faces = (
    <View style={styles.header}>
      <View style={styles.icons} aria-hidden>
        {Array.from({ length: Math.min(badXp, MAX_ICONS) - 1 }, (_, place) => (
          <Text key={place} style={icon}>
            😞
          </Text>
        ))}
        <Flashing isOn={isCritical}>
          <Text style={icon}>{isCritical ? '💔' : '😞'}</Text>
        </Flashing>
      </View>
      {badXpChange !== 0 && (
        <Text
          style={[
            compact ? styles.compactChange : styles.change,
            { color: badXpChange > 0 ? colors.text.error : colors.status.success },
          ]}
        >
          {badXpChange > 0 ? `+${badXpChange}` : badXpChange}
        </Text>
      )}
    </View>
  );
  const tint = { backgroundColor: colors.background.warning, borderColor: colors.border.warning };

  if (compact) {
    return (
      <View style={[styles.pill, tint]} accessible accessibilityLabel={warning}>
        {faces}
      </View>
    );
  }
  return (
    <View style={[styles.box, tint]}>
      {faces}
      <Text style={[styles.warning, { color: colors.text.warning }]}>{warning}</Text>
      {(isCritical || badXp >= COLD_FROM) && (
        <Text style={[styles.tip, { color: colors.text.secondary }]}>{TIP}</Text>
      )}
    </View>
  );
}

function warningAfterName(badXp: number, isCritical: boolean): string {
  if (isCritical) return "'s feelings are deeply hurt. The relationship is at risk.";
  if (badXp >= COLD_FROM) return ' feels distant and cold. Be careful with your words.';
  if (badXp >= 6) return ' seems hurt. Try being more understanding.';
  if (badXp >= 3) return ' seems a bit reserved lately.';
  return ' seems slightly tense.';
}

function Flashing({ isOn, children }: { isOn: boolean; children: ReactNode }) {
  const isFlashing = useIsInFront() && isOn;
  const opacity = useSharedValue(1);
  useEffect(() => {
    const fade = (to: number, duration: number) => withTiming(to, { duration });
    opacity.set(
      isFlashing ? withRepeat(withSequence(fade(0.3, 400), fade(1, 400)), -1) : fade(1, 200),
    );
  }, [isFlashing, opacity]);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={style}>{children}</Animated.View>;
}

const number = { fontFamily: 'DMSans-Bold', writingDirection: 'ltr' } as const;

const styles = StyleSheet.create({
  box: {
    marginHorizontal: SPACING.lg,
    marginVertical: SPACING.sm,
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
  },
  pill: {
    alignSelf: 'center',
    marginHorizontal: SPACING.sm,
    marginVertical: SPACING.xs,
    paddingHorizontal: 10,
    paddingVertical: SPACING.xs,
    borderRadius: BORDER_RADIUS.lg,
  },
  header: { flexDirection: 'row', alignItems: 'center' },
  icons: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 2 },
  change: { ...number, marginStart: SPACING.sm, fontSize: 14, fontWeight: FONT_WEIGHTS.bold },
  compactChange: {
    ...number,
    marginStart: SPACING.xs,
    fontFamily: 'DMSans-SemiBold',
    fontSize: 11,
    fontWeight: FONT_WEIGHTS.semibold,
  },
  warning: { marginTop: SPACING.xs, fontFamily: 'DMSans-Medium', fontSize: 13, lineHeight: 18 },
  tip: { marginTop: SPACING.sm, fontFamily: 'DMSans-Regular', fontSize: 12, fontStyle: 'italic' },
});
