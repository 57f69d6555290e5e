/*
 * Draws three dots in a row that swell and shrink one after another, for as long as the screen is
 * in front.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { useIsInFront } from '@/core/useIsInFront';

import { COLORS } from './colors';
import { SPACING } from './scales';

interface TypingDotsIndicatorProps {
  dotColor?: string;
  dotSize?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A character is writing, or something is being made for the user. */
export function TypingDotsIndicator({
  dotColor = COLORS.text.tertiary,
  dotSize = 8,
  style,
  testID,
}: TypingDotsIndicatorProps) {
  // Without the pulse the dots are drawn at full size and opacity, and nothing runs on a screen
  // behind.
  const isInFront = useIsInFront();
  const dot = {
    width: dotSize,
    height: dotSize,
    borderRadius: dotSize / 2,
    backgroundColor: dotColor,
  };
  // The dots start 0, 150 and 300 ms late, which makes the wave. Each gets a test ID of its own
  // only if the row has one.
  return (
    <View style={[styles.row, style]} testID={testID}>
      {[1, 2, 3].map((place) => (
        <Animated.View
          key={place}
          style={[dot, isInFront && pulse, { animationDelay: (place - 1) * 150 }]}
          testID={testID && `${testID}-dot-${place}`}
        />
      ))}
    </View>
  );
}

const small = { opacity: 0.3, transform: [{ scale: 0.4 }] };
const large = { opacity: 1, transform: [{ scale: 1 }] };

/**
 * One round takes 800 ms and ends as it began, so the repeat has no jump. `backwards` holds a dot
 * small during its delay; otherwise the last would stand at full size for 300 ms first.
 */
const pulse = css.create({
  dot: {
    animationName: {
      '0%': { ...small, animationTimingFunction: 'ease-out' },
      '50%': { ...large, animationTimingFunction: 'ease-in' },
      '100%': small,
    },
    animationDuration: 800,
    animationIterationCount: 'infinite',
    animationFillMode: 'backwards',
  },
}).dot;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.xs },
});
