/*
 * Blinks a bar character by animating its opacity in a shared value, so the blinking itself needs
 * no React render.
 */
import { useEffect } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { ReanimatedText } from '@/ui/ReanimatedText';
import { TYPOGRAPHY } from '@/ui/typography';
import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

const LIT = 0.4;
const HALF_BLINK_MS = 530;

interface LoadingDotsProps extends Pick<ViewProps, 'style' | 'testID'> {
  dotColor: string;
}

/** Despite its name a text cursor, which blinks like the logo's. */
export function LoadingDots({ style, dotColor, testID }: LoadingDotsProps) {
  const isStill = useReducedMotionPreference();
  const opacity = useSharedValue(LIT);

  // With reduced motion a plain number is set, which also ends a blink under way and leaves the
  // cursor lit.
  useEffect(() => opacity.set(isStill ? LIT : blink()), [opacity, isStill]);

  const blinking = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <View style={style} aria-hidden testID={testID}>
      <ReanimatedText
        style={[styles.cursor, { color: dotColor }, blinking]}
        testID={testID && `${testID}-cursor`}
      >
        |
      </ReanimatedText>
    </View>
  );
}

/**
 * One round takes 1060 ms: lit at 0.4 for 530 ms, then a fade to 0 over 530 ms. The step of no
 * duration makes each round start lit, whatever the value was, and -1 repeats without end.
 */
const blink = () =>
  withRepeat(
    withSequence(
      withTiming(LIT, { duration: 0 }),
      withTiming(LIT, { duration: HALF_BLINK_MS }),
      withTiming(0, { duration: HALF_BLINK_MS, easing: Easing.inOut(Easing.quad) }),
    ),
    -1,
  );

const styles = StyleSheet.create({
  cursor: {
    fontFamily: TYPOGRAPHY.logo.fontFamily,
    fontSize: 56,
    fontWeight: '300',
    transform: [{ translateX: -4 }],
  },
});
