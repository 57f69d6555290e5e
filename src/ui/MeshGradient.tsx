/*
 * Paints a decorative background of two soft glows, each larger than the window's longer side and
 * lying mostly beyond its corner. The outer component picks sizes, strengths and places, and gives
 * each glow a fixed path. A glow turns its path into three endless animations of shared values,
 * which an animated style reads as translation and scale. The paths are constants outside the
 * components, so a new render doesn't restart the movement.
 */
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

import { LeftToRight } from './layoutDirection';

interface MeshGradientProps {
  style?: StyleProp<ViewStyle>;
  theme?: 'light' | 'dark';
  testID?: string;
}

/**
 * Two large soft glows in the brand's magenta and violet that breathe and drift from their corners
 * towards the middle, which a mirrored layout would turn around.
 */
export function MeshGradient({ style, theme, testID }: MeshGradientProps) {
  const { width, height } = useWindowDimensions();
  const isDark = theme === 'dark';
  // In a window of 400 by 800 the magenta glow measures 1200 and starts at -840, so 360 points of
  // it reach in. The violet one measures 960 and shows 288 at the opposite corner.
  const magentaSize = 1.5 * Math.max(width, height);
  const violetSize = 1.2 * Math.max(width, height);

  return (
    <LeftToRight style={[styles.box, style]} aria-hidden testID={testID}>
      <Glow
        id="magentaGradient"
        color="#b800e0"
        strength={isDark ? 0.55 : 0.45}
        size={magentaSize}
        place={{ top: -0.7 * magentaSize, left: -0.7 * magentaSize }}
        path={MAGENTA_PATH}
        testID={testID && `${testID}-layer1`}
      />
      <Glow
        id="violetGradient"
        color="#5838fa"
        strength={isDark ? 0.45 : 0.35}
        size={violetSize}
        place={{ bottom: -0.7 * violetSize, right: -0.7 * violetSize }}
        path={VIOLET_PATH}
        testID={testID && `${testID}-layer2`}
      />
    </LeftToRight>
  );
}

interface Path {
  stepDuration: number;
  /** Offsets in parts of the window's width and height. */
  x: number[];
  y: number[];
  /**
   * The three lists need equal lengths, or they would loop at different times. Each ends on its
   * animation's starting value, 1 here and 0 for the offsets, so that the loop closes without a
   * jump.
   */
  scale: number[];
}

// Cycles of 20 and 25 seconds: the picture as a whole repeats only every 100.
const MAGENTA_PATH: Path = {
  stepDuration: 20_000 / 3,
  x: [0.1, -0.05, 0],
  y: [0.05, 0.1, 0],
  scale: [1.1, 0.95, 1],
};
const VIOLET_PATH: Path = {
  stepDuration: 25_000 / 2,
  x: [-0.1, 0],
  y: [-0.05, 0],
  scale: [1.1, 1],
};

/** The glow is drawn this small and enlarged: it has no detail, and a bitmap of its full size costs 50 MB. */
const DRAWN_SIZE = 128;

interface GlowProps {
  /**
   * Must differ between glows, because the fill finds its gradient by it.
   */
  id: string;
  color: string;
  strength: number;
  size: number;
  place: ViewStyle;
  path: Path;
  testID?: string;
}

function Glow({ id, color, strength, size, place, path, testID }: GlowProps) {
  const { width, height } = useWindowDimensions();
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const scale = useSharedValue(1);

  useEffect(() => {
    const timing = { duration: path.stepDuration, easing: Easing.inOut(Easing.ease) };
    const follow = (stops: number[]) =>
      withRepeat(withSequence(...stops.map((stop) => withTiming(stop, timing))), -1);
    x.set(follow(path.x));
    y.set(follow(path.y));
    scale.set(follow(path.scale));
  }, [path, x, y, scale]);

  // The window's size is applied here and not in the effect, so turning the screen changes the
  // distances without restarting the cycle. At a width of 400, 0.1 means 40 points.
  const drift = useAnimatedStyle(() => ({
    transform: [
      { translateX: x.get() * width },
      { translateY: y.get() * height },
      { scale: scale.get() },
    ],
  }));

  // A glow of 1200 is drawn at 128 and scaled by 9.375. Scaling works from the middle, so the
  // layer has to centre the small drawing for it to fill the whole square.
  return (
    <Animated.View
      style={[styles.layer, place, { width: size, height: size }, drift]}
      testID={testID}
    >
      <Svg
        width={DRAWN_SIZE}
        height={DRAWN_SIZE}
        style={{ transform: [{ scale: size / DRAWN_SIZE }] }}
      >
        <Defs>
          <RadialGradient id={id} cx="50%" cy="50%" r="50%">
            <Stop offset="0%" stopColor={color} stopOpacity={strength} />
            <Stop offset="70%" stopColor={color} stopOpacity={0.3 * strength} />
            <Stop offset="100%" stopColor={color} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  box: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  layer: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
});
