import { memo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View, type ViewProps } from 'react-native';
import Svg, { Defs, Path, Pattern, Rect } from 'react-native-svg';

const DOTS = 800;
const TILE = 100;
const SHADES = 16;

/** Shared by all overlays, so that each shows a grain of its own. */
let seed = 12345;

function draw(): number {
  seed = (seed * 1103515245 + 12345) & 0x7fffffff;
  return seed / 0x7fffffff;
}

/** One path for all dots of a shade: a view for each dot would be most of the app's first screen. */
function drawGrain(): { d: string; opacity: number }[] {
  const paths = Array.from({ length: SHADES }, (_, shade) => ({
    d: '',
    opacity: 0.3 + (0.7 * (shade + 0.5)) / SHADES,
  }));
  for (let dot = 0; dot < DOTS; dot++) {
    const circle = outline(TILE * draw(), TILE * draw(), 0.5 + draw());
    const path = paths[Math.min(Math.floor(SHADES * draw()), SHADES - 1)];
    if (path) path.d += circle;
  }
  return paths;
}

function outline(x: number, y: number, radius: number): string {
  // Rounded first: two half circles meet only where their chord is exactly twice the radius.
  const r = Math.round(radius * 100) / 100;
  const half = `a${r} ${r} 0 1 0 `;
  return `M${(x - r).toFixed(2)} ${y.toFixed(2)}${half}${2 * r} 0${half}${-2 * r} 0`;
}

/** A faint film grain over everything; touches pass through it. */
export const GrainOverlay = memo(function GrainOverlay({
  style,
  testID,
}: Pick<ViewProps, 'style' | 'testID'>) {
  const { width, height } = useWindowDimensions();
  const [paths] = useState(drawGrain);

  return (
    <View style={[styles.box, style]} aria-hidden testID={testID}>
      <Svg width={width} height={height} testID={testID && `${testID}-svg`}>
        <Defs>
          <Pattern id="grainPattern" width={TILE} height={TILE} patternUnits="userSpaceOnUse">
            {paths.map(({ d, opacity }) => (
              <Path key={opacity} d={d} fill="#000000" fillOpacity={opacity} />
            ))}
          </Pattern>
        </Defs>
        <Rect width={width} height={height} fill="url(#grainPattern)" opacity={0.03} />
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({
  box: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
