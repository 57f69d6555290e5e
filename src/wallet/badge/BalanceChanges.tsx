import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { useCountUp } from '@/ui/useCountUp';

import { formatGemBalance } from '../formatGemBalance';

import { pill } from './pill';

const VISIBLE_MS = 800;
const COUNTING_MS = 400;

export interface BalanceChange {
  id: number;
  fromValue: number;
  toValue: number;
}

interface Props {
  change: BalanceChange;
  /** Always the same function: another one shows the change anew. */
  onEnd: (id: number) => void;
  testID?: string;
}

function useEnd({ id }: BalanceChange, onEnd: Props['onEnd']) {
  useEffect(() => {
    const timer = setTimeout(() => onEnd(id), VISIBLE_MS);
    return () => clearTimeout(timer);
  }, [id, onEnd]);
}

export function FloatingEarnText({ change, onEnd, testID }: Props) {
  const { colors } = useTheme();
  useEnd(change, onEnd);
  return (
    <Animated.View style={[styles.earned, rise]} pointerEvents="none" testID={testID}>
      <Text style={[styles.earnedText, { color: colors.status.success }]}>
        +{change.toValue - change.fromValue}
      </Text>
    </Animated.View>
  );
}

/** Hides the new balance for a moment and counts down to it. */
export function FloatingSpendCountdown({ change, onEnd, testID }: Props) {
  const { colors } = useTheme();
  const { value, startAnimation } = useCountUp(change.fromValue, { duration: COUNTING_MS });
  useEnd(change, onEnd);
  useEffect(() => startAnimation(change.fromValue, change.toValue), [startAnimation, change]);
  return (
    <Animated.View
      style={[
        StyleSheet.absoluteFill,
        pill.shape,
        { backgroundColor: colors.chat.otherMessage },
        fade,
      ]}
      pointerEvents="none"
      testID={testID}
    >
      <Text style={[pill.text, { color: colors.chat.otherMessageText }]} numberOfLines={1}>
        💎 {formatGemBalance(value)}
      </Text>
    </Animated.View>
  );
}

const rise = css.create({
  text: {
    animationName: {
      from: { opacity: 1, transform: [{ translateY: 0 }] },
      to: { opacity: 0, transform: [{ translateY: -30 }] },
    },
    animationDuration: VISIBLE_MS,
    animationTimingFunction: 'ease-out',
    animationFillMode: 'forwards',
  },
}).text;

const fade = css.create({
  overlay: {
    animationName: { from: { opacity: 1 }, to: { opacity: 0 } },
    animationDelay: COUNTING_MS,
    animationDuration: 100,
    animationTimingFunction: 'ease-out',
    animationFillMode: 'forwards',
  },
}).overlay;

const styles = StyleSheet.create({
  earned: { position: 'absolute', top: 0, start: 0, end: 0, alignItems: 'center' },
  earnedText: {
    fontFamily: 'DMSans-Bold',
    fontSize: 14,
    fontWeight: 'bold',
    textShadowColor: 'rgba(0, 0, 0, 0.1)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
