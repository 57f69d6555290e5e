import { memo, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';

import { COLORS } from './colors';
import { LeftToRight } from './layoutDirection';

const PALETTE = [
  COLORS.primary,
  COLORS.secondary,
  COLORS.accent,
  COLORS.personality.intellectual,
  COLORS.personality.romantic,
  COLORS.rarity.legendary.border,
];

const between = (low: number, high: number) => low + Math.random() * (high - low);

/** A burst over the whole parent. It fades within 3.5 seconds; its owner decides when to remove it. */
export const ConfettiAnimation = memo(function ConfettiAnimation({
  count = 50,
}: {
  count?: number;
}) {
  const { width, height } = useWindowDimensions();
  return (
    // Android counts from the right in a right-to-left layout, and every piece would fly out of view.
    <LeftToRight style={styles.overlay}>
      {Array.from({ length: count }, (_, index) => (
        <ConfettiPiece key={index} windowWidth={width || 400} windowHeight={height || 800} />
      ))}
    </LeftToRight>
  );
});

function ConfettiPiece({
  windowWidth,
  windowHeight,
}: {
  windowWidth: number;
  windowHeight: number;
}) {
  const [{ color, startX, endX }] = useState(() => {
    const start = between(0, windowWidth);
    return {
      color: PALETTE[Math.floor(between(0, PALETTE.length))],
      startX: start,
      endX: start + between(-100, 100),
    };
  });
  const x = useSharedValue(startX);
  const y = useSharedValue(-50);
  const angle = useSharedValue(0);
  const opacity = useSharedValue(1);

  // A turned window sends every piece from where it is to the new bottom edge.
  useEffect(() => {
    const duration = between(2000, 3000);
    const delay = between(0, 500);
    const fall = (target: number) => withDelay(delay, withTiming(target, timing(duration)));
    x.set(fall(endX));
    y.set(fall(windowHeight + 100));
    angle.set(fall(between(-360, 360)));
    opacity.set(withDelay(delay + 0.2 * duration, withTiming(0, timing(0.8 * duration))));
  }, [windowHeight, endX, x, y, angle, opacity]);

  const flight = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { rotate: `${angle.get()}deg` }],
  }));
  return <Animated.View style={[styles.piece, { backgroundColor: color }, flight]} />;
}

/** Whoever shows confetti decides whether it suits a user who asked for less movement. */
const timing = (duration: number) => ({
  duration,
  easing: Easing.inOut(Easing.ease),
  reduceMotion: ReduceMotion.Never,
});

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 1000, pointerEvents: 'none' },
  piece: { position: 'absolute', top: 0, left: 0, width: 10, height: 10, borderRadius: 2 },
});
