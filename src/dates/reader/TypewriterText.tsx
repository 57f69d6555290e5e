import { useEffect, useEffectEvent, useImperativeHandle, useMemo, type Ref } from 'react';
import { Pressable, StyleSheet, type StyleProp, type TextStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { useStore } from '@/core/Store';
import { haptics } from '@/ui/haptics';
import { Text } from '@/ui/Text';
import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

import { Typewriter, type TypingPace } from './Typewriter';
import { useClickSound } from './useClickSound';

export interface TypewriterHandle {
  /** Shows the whole text. True when it was whole already. */
  skip(): boolean;
}

interface TypewriterTextProps extends Partial<TypingPace> {
  text: string;
  style?: StyleProp<TextStyle>;
  onComplete?: () => void;
  onTapWhileComplete?: () => void;
  /** For each word. */
  enableHaptic?: boolean;
  enableSound?: boolean;
  ref?: Ref<TypewriterHandle>;
}

/** A text that comes word by word. A tap shows the rest at once. */
export function TypewriterText({
  text,
  style,
  onComplete,
  onTapWhileComplete,
  speed = 30,
  pauseAfterPeriod = 300,
  pauseAfterComma = 150,
  pauseAfterQuestion = 250,
  enableHaptic = true,
  enableSound = true,
  ref,
}: TypewriterTextProps) {
  const typewriter = useMemo(
    () => new Typewriter(text, { speed, pauseAfterPeriod, pauseAfterComma, pauseAfterQuestion }),
    [text, speed, pauseAfterPeriod, pauseAfterComma, pauseAfterQuestion],
  );
  const isComplete = useStore(typewriter, (state) => state.isComplete);
  const isStill = useReducedMotionPreference();
  const click = useClickSound(enableSound);

  const onWord = useEffectEvent(() => {
    if (enableHaptic) void haptics.selectionChanged();
    click();
  });
  const onEnd = useEffectEvent(() => onComplete?.());
  useEffect(() => {
    if (!isStill) return typewriter.start(onWord, onEnd);
    typewriter.finish();
    onEnd();
  }, [typewriter, isStill]);

  const skip = (): boolean => {
    const wasComplete = typewriter.get().isComplete;
    if (!wasComplete) {
      typewriter.finish();
      void haptics.impactLight();
    }
    onComplete?.();
    return wasComplete;
  };
  useImperativeHandle(ref, () => ({ skip }));

  return (
    <Pressable
      onPress={() => (typewriter.get().isComplete ? onTapWhileComplete?.() : skip())}
      accessible={false}
      tabIndex={-1}
      testID="typewriter-text"
    >
      {/* Holds the room from the start, so that no line moves while it is being read. */}
      <Text
        style={[style, !isComplete && styles.unseen]}
        textBreakStrategy="simple"
        aria-hidden={!isComplete}
      >
        {text}
      </Text>
      {!isComplete && <Typed typewriter={typewriter} style={style} />}
    </Pressable>
  );
}

/** All that is drawn again for a word. */
function Typed({ typewriter, style }: { typewriter: Typewriter; style: StyleProp<TextStyle> }) {
  const shown = useStore(typewriter, (state) => state.shown);
  return (
    // Android's other strategies break the earlier lines anew for every word.
    <Text style={[style, styles.typed]} textBreakStrategy="simple">
      {shown}
      {/* A view, since a span of text can't be animated off the script thread. */}
      <Animated.View style={blink} aria-hidden>
        <Text style={[style, { lineHeight: StyleSheet.flatten(style)?.fontSize }]}>▌</Text>
      </Animated.View>
    </Text>
  );
}

const blink = css.create({
  cursor: {
    animationName: { from: { opacity: 1 }, to: { opacity: 0.2 } },
    animationDuration: 400,
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  },
}).cursor;

const styles = StyleSheet.create({
  unseen: { opacity: 0 },
  typed: { position: 'absolute', top: 0, start: 0, end: 0 },
});
