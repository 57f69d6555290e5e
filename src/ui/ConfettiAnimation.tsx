import { memo, useEffect, useState } from 'react';
import { Dimensions, StyleSheet } from 'react-native';
import Animated, {
  cubicBezier,
  Easing,
  type CSSAnimationProperties,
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

const CURVE = [0.36, 0, 0.64, 1] as const;
const ease = Easing.bezierFn(...CURVE);
/** The part of its fall after which a piece begins to fade. */
const FADES_FROM = 0.2;

interface Pose {
  x: number;
  y: number;
  angle: number;
  opacity: number;
}

interface Flight {
  color?: string;
  from: Pose;
  to: Pose;
  thrownAt: number;
  delay: number;
  duration: number;
}

/**
 * A burst over the whole parent. It fades within 3.5 seconds; its owner decides when to remove it,
 * and whether it suits a user who asked for less movement.
 */
export const ConfettiAnimation = memo(function ConfettiAnimation({
  count = 50,
}: {
  count?: number;
}) {
  return (
    // Android counts from the right in a right-to-left layout, and every piece would fly out of view.
    <LeftToRight style={styles.overlay}>
      {Array.from({ length: count }, (_, index) => (
        <ConfettiPiece key={index} />
      ))}
    </LeftToRight>
  );
});

const ConfettiPiece = memo(function ConfettiPiece() {
  const [flight, setFlight] = useState(firstFlight);

  // A turned window sends the piece from where it is to the new bottom edge.
  useEffect(() => {
    let { height } = Dimensions.get('window');
    const listener = Dimensions.addEventListener('change', ({ window }) => {
      if (window.height === height) return;
      height = window.height;
      setFlight((last) => fall(poseNow(last), last.to.x, last.color));
    });
    return () => listener.remove();
  }, []);

  return (
    <Animated.View style={[styles.piece, { backgroundColor: flight.color }, flying(flight)]} />
  );
});

const between = (low: number, high: number) => low + Math.random() * (high - low);

function firstFlight(): Flight {
  const x = between(0, Dimensions.get('window').width || 400);
  const color = PALETTE[Math.floor(between(0, PALETTE.length))];
  return fall({ x, y: -50, angle: 0, opacity: 1 }, x + between(-100, 100), color);
}

function fall(from: Pose, endX: number, color?: string): Flight {
  const bottom = Dimensions.get('window').height || 800;
  return {
    color,
    from,
    to: { x: endX, y: bottom + 100, angle: between(-360, 360), opacity: 0 },
    thrownAt: Date.now(),
    delay: between(0, 500),
    duration: between(2000, 3000),
  };
}

/** Worked out, since a CSS animation can't be asked how far it has come. */
function poseNow({ from, to, thrownAt, delay, duration }: Flight): Pose {
  const time = (Date.now() - thrownAt - delay) / duration;
  const at = (key: keyof Pose, part = time) =>
    from[key] + (to[key] - from[key]) * ease(Math.min(1, Math.max(0, part)));
  const opacity = at('opacity', (time - FADES_FROM) / (1 - FADES_FROM));
  return { x: at('x'), y: at('y'), angle: at('angle'), opacity };
}

const drawn = ({ x, y, angle, opacity }: Pose) => ({
  opacity,
  transform: [{ translateX: x }, { translateY: y }, { rotate: `${angle.toFixed(1)}deg` }],
});

/** Keyframes, because a browser would move shared values on the script thread, piece by piece. */
const flying = ({ from, to, delay, duration }: Flight): CSSAnimationProperties => ({
  animationName: { from: drawn(from), [FADES_FROM]: { opacity: from.opacity }, to: drawn(to) },
  animationDelay: delay,
  animationDuration: duration,
  animationTimingFunction: cubicBezier(...CURVE),
  animationFillMode: 'both',
});

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 1000, pointerEvents: 'none' },
  piece: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: 10,
    height: 10,
    borderRadius: 2,
    opacity: 0,
  },
});
