/*
 * Draws a row of dots, one for each scene, and lets the user jump to a scene by pressing its dot.
 * It keeps no position: a press reports the index, and the highlight moves when the parent changes
 * `current`.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

interface ReelDotsProps {
  /** Of the scenes, for screen readers. */
  titles: string[];
  /**
   * Counts from zero, as an index into `titles`. Outside that range no dot is highlighted.
   */
  current: number;
  onPress: (scene: number) => void;
}

/**
 * The titles double as React keys, so they must differ from one another.
 */
export function ReelDots({ titles, current, onPress }: ReelDotsProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.dots}>
      {titles.map((title, index) => {
        const isCurrent = index === current;
        // The dot measures only 8 points, so `hitSlop` widens the touch area to 20 by 40: 8 + 6 +
        // 6 across and 8 + 16 + 16 down. The sides get less because the neighbouring dots are
        // close.
        return (
          <Pressable
            key={title}
            style={({ pressed }) => [
              styles.dot,
              isCurrent
                ? { backgroundColor: colors.primary }
                : { backgroundColor: colors.text.tertiary, opacity: 0.5 },
              pressed && styles.pressed,
            ]}
            onPress={() => onPress(index)}
            hitSlop={{ top: 16, bottom: 16, left: 6, right: 6 }}
            accessibilityRole="button"
            accessibilityLabel={title}
            aria-selected={isCurrent}
            testID={`sizzle-dot-${index}`}
          />
        );
      })}
    </View>
  );
}

/**
 * `pressed` comes last in the dot's style list, so its 0.7 replaces the 0.5 of a resting dot:
 * under the finger that one grows stronger, while the current dot fades.
 */
const styles = StyleSheet.create({
  dots: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: SPACING.md,
    paddingTop: SPACING.sm,
    paddingBottom: SPACING.xs,
  },
  dot: { width: 8, height: 8, borderRadius: BORDER_RADIUS.round },
  pressed: { opacity: 0.7 },
});
