import { useEffect, useMemo } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { markAppLoadComplete } from '@/core/startupGates';

import LoadingScreen from './LoadingScreen';
import { useFadeOut } from './useFadeOut';

const FADE_OUT_MS = 500;

/** Covers the app while it loads. As it fades, touches already reach the app below. */
export function StartupOverlay({ isLoaded }: { isLoaded: boolean }) {
  const { opacity, isGone } = useFadeOut(isLoaded, FADE_OUT_MS);

  // Gone early in the fade: the sign-in below has a logo too, and two of them make a ghost.
  const logoOpacity = useMemo(
    () => opacity.interpolate({ inputRange: [0.6, 1], outputRange: [0, 1], extrapolate: 'clamp' }),
    [opacity],
  );

  useEffect(() => {
    if (isGone) markAppLoadComplete();
  }, [isGone]);

  if (isGone) return null;
  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, { opacity, pointerEvents: isLoaded ? 'none' : 'auto' }]}
    >
      <LoadingScreen logoOpacity={logoOpacity} />
    </Animated.View>
  );
}
