/*
 * Draws six dots in a ring that light up one after another and fade. Each dot runs its own two
 * animations, for opacity and scale, delayed by its place in the ring. Nothing removes the dots
 * afterwards: they end at opacity 0 and stay until the parent takes them away.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
  type EasingFunction,
} from 'react-native-reanimated';

import { GAUGE_COLORS } from './readGauge';

interface SparklesProps {
  /** From the centre of the box that holds them. */
  distance: number;
  diameter: number;
}

/**
 * Six places at 60 degrees each close the circle, so another count needs another angle in
 * `Sparkle`.
 */
const PLACES = [0, 1, 2, 3, 4, 5];

/** Bursts once, clockwise from the top, as it appears. */
export function Sparkles(props: SparklesProps) {
  return PLACES.map((place) => <Sparkle key={place} place={place} {...props} />);
}

/**
 * Rises to 1 and then sinks to `rest`, 200 ms each way. Place 5 waits 250 ms, so the whole burst
 * is over after 650 ms.
 */
const flash = (place: number, rise: EasingFunction, rest: number) =>
  withDelay(
    50 * place,
    withSequence(
      withTiming(1, { duration: 200, easing: Easing.out(rise) }),
      withTiming(rest, { duration: 200, easing: Easing.in(Easing.cubic) }),
    ),
  );

function Sparkle({ place, distance, diameter }: SparklesProps & { place: number }) {
  const opacity = useSharedValue(0);
  const scale = useSharedValue(0);
  useEffect(() => {
    opacity.set(flash(place, Easing.cubic, 0));
    // `Easing.back` overshoots, so the dot swells a little beyond its full size before it shrinks
    // to half.
    scale.set(flash(place, Easing.back(2), 0.5));
  }, [place, opacity, scale]);

  // The order matters: the rotation turns the axes first, so that the shift upwards leads
  // outwards. Place 2 is turned by 120 degrees and lands at the lower right. Shifted first, all
  // six would spin on one spot.
  const motion = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ rotate: `${place * 60}deg` }, { translateY: -distance }, { scale: scale.get() }],
  }));
  const shape = { width: diameter, height: diameter, borderRadius: diameter / 2 };
  return <Animated.View style={[styles.dot, shape, motion]} testID="stamina-sparkle" />;
}

const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    backgroundColor: GAUGE_COLORS.high,
    boxShadow: `0 0 4px ${GAUGE_COLORS.high}CC`,
    pointerEvents: 'none',
  },
});
