/*
 * Layers a gradient, grain and a centred logo over the theme's ground, with a cursor added while
 * the phase is 'downloading'. The caller drives any fading through two opacities; without them
 * everything is fully opaque.
 */
import { Animated, StyleSheet, View, type ViewProps } from 'react-native';

import type { OtaPhase } from '@/core/otaGate';
import { AnimatedLogo } from '@/ui/AnimatedLogo';
import { GrainOverlay } from '@/ui/GrainOverlay';
import { MeshGradient } from '@/ui/MeshGradient';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { LoadingDots } from './LoadingDots';

interface LoadingScreenProps extends Pick<ViewProps, 'style' | 'testID'> {
  /** A cursor blinks below the logo while an update downloads. */
  otaStatus?: OtaPhase;
  /**
   * Fades gradient, grain and logo together, but not the ground behind them.
   */
  contentOpacity?: Animated.AnimatedNode;
  /**
   * Applies within contentOpacity, so the two multiply: 0.5 in both leaves the logo at 0.25.
   */
  logoOpacity?: Animated.AnimatedNode;
}

/** What the user sees from launch until the app can show itself. */
export function LoadingScreen({
  style,
  testID,
  otaStatus,
  contentOpacity,
  logoOpacity,
}: LoadingScreenProps) {
  const { theme, colors } = useTheme();
  // With the testID 'boot' the logo gets 'boot-logo'; without one the parts get no id either.
  const part = (name: string) => testID && `${testID}-${name}`;
  // The caller's style comes last and can override the ground colour.
  return (
    <View
      style={[styles.screen, { backgroundColor: colors.backgroundPrimary }, style]}
      testID={testID}
    >
      <Animated.View style={[StyleSheet.absoluteFill, { opacity: contentOpacity ?? 1 }]}>
        <MeshGradient theme={theme} testID={part('mesh')} />
        <GrainOverlay testID={part('grain')} />
        <Animated.View style={[styles.column, { opacity: logoOpacity ?? 1 }]}>
          <AnimatedLogo textColor={colors.logo} testID={part('logo')} />
          {otaStatus === 'downloading' && (
            <LoadingDots dotColor={colors.primary} testID={part('dots')} />
          )}
        </Animated.View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.xl,
  },
});
