import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { OptimizedImage } from '@/ui/OptimizedImage';
import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

import {
  ENTRANCE_SPRING_CONFIG,
  FLOAT_CONFIG,
  SPARKLE_CONFIG,
  SUNBURST_CONFIG,
} from './animationConstants';
import { SparkleParticle } from './SparkleParticle';
import { SunburstRay } from './SunburstRay';
import { adjustBrightness } from './themeColors';

const DISC = 280;
/** Rays and glows in the very colour of the ground behind them could not be seen. */
const LIGHT_OVER_GROUND = 80;

interface Props {
  avatarUrl: string;
  themeColor: string;
}

export function CharacterHero({ avatarUrl, themeColor }: Props) {
  const { rotationProgress, discMotion, isAfloat } = useHeroMotion();
  const light = adjustBrightness(themeColor, LIGHT_OVER_GROUND);

  return (
    <View style={styles.hero} aria-hidden>
      {Array.from({ length: SUNBURST_CONFIG.rayCount }, (_, index) => (
        <SunburstRay
          key={index}
          index={index}
          rotationProgress={rotationProgress}
          themeColor={light}
        />
      ))}
      <View style={[styles.outerGlow, { backgroundColor: `${light}15` }]} />
      <View style={[styles.innerGlow, { backgroundColor: `${light}40` }]} />
      {Array.from({ length: SPARKLE_CONFIG.count }, (_, index) => (
        <SparkleParticle key={index} index={index} themeColor={light} isVisible={isAfloat} />
      ))}
      <Animated.View style={[styles.disc, { backgroundColor: `${light}80` }, discMotion]}>
        <View style={styles.clip}>
          <OptimizedImage source={avatarUrl} style={styles.portrait} />
        </View>
      </Animated.View>
    </View>
  );
}

function useHeroMotion() {
  const isReduced = useReducedMotionPreference();
  const [isEntranceComplete, setEntranceComplete] = useState(false);
  const isAfloat = isEntranceComplete && !isReduced;
  const entranceScale = useSharedValue(0.5);
  const floatOffset = useSharedValue(0);
  const rotationProgress = useSharedValue(0);

  useEffect(() => {
    entranceScale.set(
      withSpring(1, ENTRANCE_SPRING_CONFIG, (finished) => {
        if (finished) scheduleOnRN(setEntranceComplete, true);
      }),
    );
  }, [entranceScale]);

  useEffect(() => {
    if (isReduced) return;
    const { duration, easing } = SUNBURST_CONFIG;
    rotationProgress.set(0);
    rotationProgress.set(withRepeat(withTiming(1, { duration, easing }), -1));
    return () => cancelAnimation(rotationProgress);
  }, [rotationProgress, isReduced]);

  useEffect(() => {
    if (!isAfloat) return;
    const { distance, ...timing } = FLOAT_CONFIG;
    floatOffset.set(
      withSequence(
        withTiming(-distance, timing),
        withRepeat(withTiming(distance, timing), -1, true),
      ),
    );
    return () => floatOffset.set(0);
  }, [floatOffset, isAfloat]);

  const discMotion = useAnimatedStyle(() => ({
    transform: [{ translateY: floatOffset.get() }, { scale: entranceScale.get() }],
  }));
  return { rotationProgress, discMotion, isAfloat };
}

const circle = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });

const styles = StyleSheet.create({
  hero: { width: 360, height: 360, alignItems: 'center', justifyContent: 'center' },
  outerGlow: { ...circle(360), position: 'absolute' },
  innerGlow: { ...circle(320), position: 'absolute' },
  disc: { ...circle(DISC), boxShadow: '0 12px 32px rgba(0, 0, 0, 0.3)' },
  clip: { ...circle(DISC), overflow: 'hidden' },
  // The upper two thirds of a portrait, where the face is.
  portrait: { width: DISC, height: DISC * 1.5 },
});
