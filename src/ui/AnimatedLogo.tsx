/*
 * Runs through a fixed list of frames, each with its text, its emoji and the time it is held. One
 * state, the frame's index, drives everything: an effect starts the emoji's movement for the
 * current frame and a timer for the next, and the new index runs the effect again. The cursor
 * blinks on a loop of its own that doesn't depend on the frames.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { LeftToRight } from './layoutDirection';
import { ReanimatedText } from './ReanimatedText';
import { SPACING } from './scales';
import { Text } from './Text';
import { TYPOGRAPHY } from './typography';

/**
 * Held times are in milliseconds, so a round takes 500 + 500 + 500 + 2000 = 3500. The last one has
 * to match the sum of the durations in breathe, and the others must leave room for the 240 of a
 * pop.
 */
const LOGO_FRAMES = [
  { text: 'zav', emoji: '😐', held: 500 },
  { text: 'zavr', emoji: '😊', held: 500 },
  { text: 'zavri', emoji: '😍', held: 500 },
  { text: 'zavrin', emoji: '🥵', held: 2000 },
] as const;

interface AnimatedLogoProps {
  style?: StyleProp<ViewStyle>;
  textColor: string;
  testID?: string;
}

/** The wordmark, typed letter by letter to a face that warms up. */
export function AnimatedLogo({ style, textColor, testID }: AnimatedLogoProps) {
  const [frameIndex, setFrameIndex] = useState(0);
  // The modulo in the effect keeps the index between 0 and 3, so the fallback isn't reached.
  const frame = LOGO_FRAMES[frameIndex] ?? LOGO_FRAMES[0];
  const isWhole = frameIndex === LOGO_FRAMES.length - 1;
  const scale = useSharedValue(1);

  useEffect(() => {
    // Setting a new animation replaces one that is still running. Both kinds end at a scale of 1,
    // which is where the next frame's begins.
    scale.set(isWhole ? breathe() : pop());
    // One timeout for each frame, not an interval, since the frames are held for different times.
    // After the last one, (3 + 1) % 4 gives 0 and the word starts again.
    const timer = setTimeout(
      () => setFrameIndex((frameIndex + 1) % LOGO_FRAMES.length),
      frame.held,
    );
    // Without this, a logo that is taken away or given a new frame would leave its old timer
    // running.
    return () => clearTimeout(timer);
  }, [frameIndex, frame, isWhole, scale]);

  const emojiScale = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  return (
    <View style={[styles.column, style]} accessible role="img" aria-label="Zavrin" testID={testID}>
      <LeftToRight style={styles.wordmark}>
        <Text style={[styles.text, { color: textColor }]} testID={testID && `${testID}-text`}>
          {frame.text}
        </Text>
        <TypingCursor color={textColor} />
      </LeftToRight>
      <View style={styles.emojiBox}>
        <ReanimatedText style={[styles.emoji, emojiScale]} testID={testID && `${testID}-emoji`}>
          {frame.emoji}
        </ReanimatedText>
      </View>
    </View>
  );
}

const pop = () =>
  withSequence(
    withTiming(1.15, { duration: 120, easing: Easing.out(Easing.quad) }),
    withTiming(1, { duration: 120, easing: Easing.in(Easing.quad) }),
  );

/** Two breaths, the second one backwards, fill the time of the last frame. */
const breathe = () =>
  withSequence(
    ...[
      [1.15, 600],
      [1, 400],
      [1.15, 400],
      [1, 600],
    ].map(([target = 1, duration]) =>
      withTiming(target, { duration, easing: Easing.inOut(Easing.sin) }),
    ),
  );

function TypingCursor({ color }: { color: string }) {
  // The sequence below also ends at 0.4, so each repetition starts where the last one stopped,
  // without a jump.
  const opacity = useSharedValue(0.4);

  // A timing towards the value already reached serves as a pause: fade out in 80 ms, stay out for
  // 450, fade in for 80, stay for 450, which makes 1060 ms a blink. The -1 repeats it without end.
  useEffect(() => {
    opacity.set(
      withRepeat(
        withSequence(
          withTiming(0, { duration: 80, easing: Easing.out(Easing.quad) }),
          withTiming(0, { duration: 450 }),
          withTiming(0.4, { duration: 80, easing: Easing.in(Easing.quad) }),
          withTiming(0.4, { duration: 450 }),
        ),
        -1,
      ),
    );
  }, [opacity]);

  const blink = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[styles.cursor, { backgroundColor: color }, blink]} />;
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', justifyContent: 'center' },
  wordmark: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  text: {
    fontFamily: TYPOGRAPHY.logo.fontFamily,
    fontSize: 67,
    fontWeight: '400',
    letterSpacing: -2,
  },
  cursor: { alignSelf: 'center', width: 3, height: 60, borderRadius: 1.5 },
  emojiBox: { height: 50, marginTop: SPACING.sm, alignItems: 'center', justifyContent: 'center' },
  emoji: { fontSize: 34 },
});
