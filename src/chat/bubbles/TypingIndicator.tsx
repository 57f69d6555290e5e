/*
 * Shows that a character is writing: a chat bubble with three dots that bounce in turn, and a
 * status text beside them when there is one. The props other than the status go on to Line, and
 * the name also makes the label that a screen reader speaks for the dots. The bounce is a CSS
 * animation shared by the dots, which differ just in their delay.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useIsStill } from '@/ui/useIsStill';

import { Bubble } from './Bubble';
import { Line } from './Line';

interface TypingIndicatorProps {
  characterName: string;
  characterAvatar?: string;
  statusText?: string;
}

/**
 * Each delay is also the React key of its dot, so no two may be equal. The last one belongs to the
 * sum behind CYCLE_MS: 300 + 2 * 400 = 1100.
 */
const DOT_DELAYS_MS = [0, 150, 300];
const RISE_MS = 400;
/** The first dot rises again when the last is down. */
const CYCLE_MS = 1100;

export function TypingIndicator({ statusText, ...speaker }: TypingIndicatorProps) {
  const { t } = useTranslation();
  const color = useTheme().colors.chat.typing;
  // When still, the dots get neither the animation nor a delay and rest side by side.
  const isStill = useIsStill();

  return (
    <Line {...speaker} testID="typing-indicator">
      <Bubble style={styles.bubble}>
        <View
          accessible
          role="progressbar"
          aria-label={t('notifications.titleTyping', { name: speaker.characterName })}
          style={styles.dots}
        >
          {DOT_DELAYS_MS.map((animationDelay) => (
            <Animated.View
              key={animationDelay}
              style={[
                styles.dot,
                { backgroundColor: color },
                !isStill && [motion.bounce, { animationDelay }],
              ]}
            />
          ))}
        </View>
        {!!statusText && <Text style={[styles.status, { color }]}>{statusText}</Text>}
      </Bubble>
    </Line>
  );
}

const down = { transform: [{ translateY: 0 }] };

/**
 * Keyframe keys are fractions of the cycle: the top is at 400 / 1100, about 0.36, and the dot is
 * down again at 800 / 1100, about 0.73. From there to the end it rests for 300 ms.
 */
const motion = css.create({
  bounce: {
    animationName: {
      from: down,
      [RISE_MS / CYCLE_MS]: { transform: [{ translateY: -8 }] },
      [(2 * RISE_MS) / CYCLE_MS]: down,
      to: down,
    },
    animationDuration: CYCLE_MS,
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
  },
});

const styles = StyleSheet.create({
  bubble: {
    maxWidth: '75%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.md,
    borderRadius: BORDER_RADIUS.lg,
    boxShadow: '0 1px 2px rgba(0, 0, 0, 0.06)',
  },
  dots: { flexDirection: 'row', gap: SPACING.xs },
  dot: { width: 8, height: 8, borderRadius: BORDER_RADIUS.round },
  status: { ...TYPOGRAPHY.note, flexShrink: 1 },
});
