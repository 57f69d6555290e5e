/*
 * Shows the time that a promo has left as a small line of text, and nothing once it is over.
 * useCountdownTimer does the counting and is given onExpired; promoTimeLeft makes the words, which
 * are both shown and read out.
 */
import { StyleSheet } from 'react-native';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useCountdownTimer } from '@/ui/useCountdownTimer';

import { promoTimeLeft } from './timeLeft';

interface PromoCountdownTimerProps {
  endsAt?: string | Date | null;
  onExpired?: () => void;
  testID?: string;
}

export function PromoCountdownTimer({ endsAt, onExpired, testID }: PromoCountdownTimerProps) {
  const { colors } = useTheme();
  const countdown = useCountdownTimer(endsAt, onExpired);
  if (countdown.isComplete) return null;

  const time = promoTimeLeft(countdown);
  return (
    <Text
      style={[styles.time, { color: colors.text.secondary }]}
      accessibilityRole="timer"
      accessibilityLabel={`Promo ends in ${time}`}
      testID={testID}
    >
      {time}
    </Text>
  );
}

/**
 * Tabular figures are equally wide, so the text doesn't jitter as the digits change. The fixed
 * direction keeps the parts of the time in order in a right-to-left language.
 */
const styles = StyleSheet.create({
  time: {
    ...TYPOGRAPHY.caption,
    fontFamily: 'DMSans-SemiBold',
    fontVariant: ['tabular-nums'],
    writingDirection: 'ltr',
    alignSelf: 'flex-end',
    marginVertical: SPACING.sm,
    marginHorizontal: SPACING.lg,
  },
});
