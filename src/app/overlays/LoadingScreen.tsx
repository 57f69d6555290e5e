import { Animated, StyleSheet, View } from 'react-native';
import Reanimated, { FadeIn } from 'react-native-reanimated';

import { AnimatedLogo } from '@/ui/AnimatedLogo';
import { GrainOverlay } from '@/ui/GrainOverlay';
import { MeshGradient } from '@/ui/MeshGradient';
import { useTheme } from '@/ui/ThemeProvider';

const FADE_IN_MS = 220;

/** What the user sees from launch until the app can show itself. */
export function LoadingScreen({ logoOpacity }: { logoOpacity: Animated.AnimatedNode }) {
  const { theme, colors } = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: colors.backgroundPrimary }]}>
      <Reanimated.View entering={FadeIn.duration(FADE_IN_MS)} style={StyleSheet.absoluteFill}>
        <MeshGradient theme={theme} />
        <GrainOverlay />
        <Animated.View style={[StyleSheet.absoluteFill, { opacity: logoOpacity }]}>
          <AnimatedLogo textColor={colors.logo} style={styles.screen} />
        </Animated.View>
      </Reanimated.View>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
