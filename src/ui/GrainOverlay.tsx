import { useState } from 'react';
import {
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Svg, { Circle, Defs, Pattern, Rect } from 'react-native-svg';

const DOTS = 800;
const TILE = 100;

/** Shared by all overlays, so that each shows a grain of its own. */
let seed = 12345;

function draw(): number {
  seed = (seed * 1103515245 + 12345) & 0x7fffffff;
  return seed / 0x7fffffff;
}

// Each property takes the next draw: their order is the grain's.
const drawDot = () => ({
  cx: TILE * draw(),
  cy: TILE * draw(),
  r: 0.5 + draw(),
  opacity: 0.3 + 0.7 * draw(),
});

/** A faint film grain over everything; touches pass through it. */
export function GrainOverlay({ style, testID }: { style?: StyleProp<ViewStyle>; testID?: string }) {
  const { width, height } = useWindowDimensions();
  const [dots] = useState(() => Array.from({ length: DOTS }, drawDot));

  return (
    <View style={[styles.box, style]} testID={testID}>
      <Svg width={width} height={height} testID={testID && `${testID}-svg`}>
        <Defs>
          <Pattern id="grainPattern" width={TILE} height={TILE} patternUnits="userSpaceOnUse">
            {dots.map((dot, index) => (
              <Circle key={index} fill="#000000" {...dot} />
            ))}
          </Pattern>
        </Defs>
        <Rect width={width} height={height} fill="url(#grainPattern)" opacity={0.03} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
