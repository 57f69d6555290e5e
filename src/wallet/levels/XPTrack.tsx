/*
 * Draws a horizontal bar whose fill glides to each new progress. The effect moves a shared value,
 * and the animated style turns that value into a width without rendering the component again.
 */
import { useEffect } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { BORDER_RADIUS } from '@/ui/scales';

const FILL_MS = 500;

interface Props {
  /** From 0 to 1. */
  progress: number;
  color: string;
  /**
   * Must bring the height: the fill takes 100% of it, and the track has none of its own.
   */
  style: StyleProp<ViewStyle>;
}

export function XPTrack({ progress, color, style }: Props) {
  // Starts empty, so the bar also grows when it first appears.
  const shown = useSharedValue(0);
  useEffect(() => shown.set(withTiming(progress, { duration: FILL_MS })), [shown, progress]);
  // 0.4 becomes "40%".
  const width = useAnimatedStyle(() => ({ width: `${shown.get() * 100}%` }));

  return (
    <View style={[styles.track, style]}>
      <Animated.View
        style={[styles.fill, { backgroundColor: color }, width]}
        testID="xp-progress-fill"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { borderRadius: BORDER_RADIUS.round, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: BORDER_RADIUS.round },
});
