import { useEffect, useMemo, useState } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';

import { markAppLoadComplete } from '@/core/startupGates';

import { LoadingScreen } from './LoadingScreen';
import { useFadeOut } from './useFadeOut';

const FADE_IN_MS = 220;
const FADE_OUT_MS = 500;

/** Covers the app while it loads. As it fades, touches already reach the app below. */
export function StartupOverlay({ isLoaded }: { isLoaded: boolean }) {
  const { opacity, isGone } = useFadeOut(isLoaded, FADE_OUT_MS);
  const [contentOpacity] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const fade = Animated.timing(contentOpacity, {
      toValue: 1,
      duration: FADE_IN_MS,
      useNativeDriver: Platform.OS !== 'web',
    });
    fade.start();
    return () => fade.stop();
  }, [contentOpacity]);

  // The logo goes first: the sign-in below has one too, and two of them make a ghost.
  const [coverOpacity, logoOpacity] = useMemo(() => {
    const during = (inputRange: [number, number]) =>
      opacity.interpolate({ inputRange, outputRange: [0, 1], extrapolate: 'clamp' });
    return [during([0, 0.7]), during([0.7, 1])];
  }, [opacity]);

  useEffect(() => {
    if (isGone) markAppLoadComplete();
  }, [isGone]);

  if (isGone) return null;
  return (
    <Animated.View
      style={[
        StyleSheet.absoluteFill,
        { opacity: coverOpacity, pointerEvents: isLoaded ? 'none' : 'auto' },
      ]}
    >
      <LoadingScreen contentOpacity={contentOpacity} logoOpacity={logoOpacity} />
    </Animated.View>
  );
}
