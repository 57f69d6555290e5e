import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedProps } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';

import { COLORS } from '@/ui/colors';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { readGauge } from './stamina/readGauge';
import { Sparkles } from './stamina/Sparkles';
import { useFill, usePulse } from './stamina/useGaugeMotion';

interface StaminaGaugeProps {
  current: number;
  maximum?: number;
  showNumeric?: boolean;
  size?: number;
  strokeWidth?: number;
  style?: StyleProp<ViewStyle>;
  /** The avatar. */
  children?: ReactNode;
  /** The ring fills up and stays full, whatever the points. */
  isRefilling?: boolean;
  showSparkles?: boolean;
  /** Not called for a refill that was cut short. */
  onRefillComplete?: () => void;
}

const Arc = Animated.createAnimatedComponent(Circle);

/** A character's stamina, as a ring around their avatar. */
export function StaminaGauge({
  current,
  maximum = 7,
  showNumeric = false,
  size = 48,
  strokeWidth = 4,
  style,
  children,
  isRefilling = false,
  showSparkles = true,
  onRefillComplete,
}: StaminaGaugeProps) {
  const { theme, colors } = useTheme();
  const { points, share, color, isLow } = readGauge(current, maximum, isRefilling);
  const { progress, refills } = useFill(share, isRefilling, onRefillComplete);

  const radius = (size - strokeWidth) / 2;
  const circumference = 2 * Math.PI * radius;
  const arc = useAnimatedProps(() => ({
    strokeDashoffset: circumference * (1 - progress.get()),
  }));
  // A shadow can't be seen on black.
  const trackColor = theme === 'dark' ? colors.border.dark : COLORS.shadow.light;

  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      <View
        style={[
          StyleSheet.absoluteFill,
          { borderRadius: size / 2, borderWidth: strokeWidth, borderColor: trackColor },
        ]}
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel="Stamina"
        aria-valuemin={0}
        aria-valuemax={maximum}
        aria-valuenow={points}
      />
      <Pulse isLow={isLow} isRefilling={isRefilling}>
        <Svg width={size} height={size}>
          <Arc
            cx={size / 2}
            cy={size / 2}
            r={radius}
            fill="none"
            stroke={color}
            strokeWidth={strokeWidth}
            strokeLinecap="round"
            strokeDasharray={[circumference, circumference]}
            animatedProps={arc}
          />
        </Svg>
      </Pulse>
      {children}
      {showSparkles && refills > 0 && (
        <Sparkles
          key={refills}
          distance={radius + strokeWidth + 4}
          diameter={Math.max(4, strokeWidth)}
        />
      )}
      {showNumeric && (
        <Text style={[styles.numeric, { color }]} numberOfLines={1} aria-hidden>
          {points}/{maximum}
        </Text>
      )}
    </View>
  );
}

interface PulseProps {
  isLow: boolean;
  isRefilling: boolean;
  children: ReactNode;
}

/** On its own, so that the rings of a whole list aren't drawn again as a chat opens over them. */
function Pulse({ isLow, isRefilling, children }: PulseProps) {
  const pulse = usePulse(isLow, isRefilling);
  return <Animated.View style={[styles.arc, pulse]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  // A circle's stroke begins at three o'clock.
  arc: { position: 'absolute', transform: [{ rotate: '-90deg' }] },
  numeric: { position: 'absolute', bottom: -16, fontFamily: 'DMSans-SemiBold', fontSize: 10 },
});
