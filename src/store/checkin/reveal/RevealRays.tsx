import { memo, useId } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated';
import Svg, { Defs, Path, RadialGradient, Stop } from 'react-native-svg';

const BARS = 12;
const TURN: CSSAnimationProperties = {
  animationName: {
    from: { transform: [{ rotate: '0deg' }] },
    to: { transform: [{ rotate: '360deg' }] },
  },
  animationDuration: 9000,
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
};

interface Props {
  colour: string;
  size: number;
  spinning: boolean;
}

/** Pale in the middle, so that the prize in front of it stays readable. */
export const RevealRays = memo(function RevealRays({ colour, size, spinning }: Props) {
  const light = useId();
  const radius = size / 2;
  const bars = Array.from({ length: BARS }, (_, bar) => {
    const x = (radius - 5) * Math.sin((bar * Math.PI) / BARS);
    const y = (radius - 5) * Math.cos((bar * Math.PI) / BARS);
    return `M${radius + x} ${radius - y}L${radius - x} ${radius + y}`;
  });

  return (
    <Animated.View style={[styles.star, spinning && TURN]}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${size} ${size}`}>
        <Defs>
          <RadialGradient
            id={light}
            cx={radius}
            cy={radius}
            r={radius}
            gradientUnits="userSpaceOnUse"
          >
            <Stop offset={0.3} stopColor={colour} stopOpacity={0.1} />
            <Stop offset={0.75} stopColor={colour} stopOpacity={0.55} />
            <Stop offset={1} stopColor={colour} stopOpacity={0.15} />
          </RadialGradient>
        </Defs>
        <Path d={bars.join('')} stroke={`url(#${light})`} strokeWidth={10} strokeLinecap="round" />
      </Svg>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  // Shrinks with the hero on a short screen, or it would run through the title.
  star: { position: 'absolute', height: '100%', aspectRatio: 1, pointerEvents: 'none' },
});
