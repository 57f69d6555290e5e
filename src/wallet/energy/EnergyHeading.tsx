/*
 * Heads the energy dialog with a crossed-out speech bubble and, below it, either a countdown to
 * the next message or a plain title saying that none are left. The timer's `totalSeconds` decides
 * between the two, so the heading changes by itself when the time runs out. The badge is
 * decoration and hidden from screen readers.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Countdown } from '@/ui/Countdown';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useCountdownTimer } from '@/ui/useCountdownTimer';

/** The shared countdown drops fractions of a second. This one rounds up, and so never shows zero. */
const ROUND_UP_MS = 999;

interface EnergyHeadingProps {
  /**
   * Read with `Date.parse`. Null is handed to the timer as it is, without the rounding.
   */
  nextRegenAt: string | null;
  testID: string;
}

export function EnergyHeading({ nextRegenAt, testID }: EnergyHeadingProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // With 4,200 ms left, the added 999 make 5,199, which the timer cuts to 5 seconds. With 1 ms
  // left it still says 1, and at 0 the remaining 999 are cut to 0, which ends the countdown.
  const { formatted, totalSeconds } = useCountdownTimer(
    nextRegenAt && new Date(Date.parse(nextRegenAt) + ROUND_UP_MS),
  );

  // Either text is the header and has the same `testID`, so tests find the title in both states.
  return (
    <>
      <View style={[styles.badge, { backgroundColor: colors.primary }]} aria-hidden>
        <Ionicons name="chatbubble" size={36} color={colors.white} />
        <View
          style={[styles.bar, { backgroundColor: colors.white, borderColor: colors.primary }]}
        />
      </View>
      {totalSeconds > 0 ? (
        <>
          <Text
            style={[styles.label, { color: colors.text.secondary }]}
            accessibilityRole="header"
            testID={`${testID}-title`}
          >
            {t('energy.countdownLabel')}
          </Text>
          <Countdown time={formatted} testID={`${testID}-countdown`} />
        </>
      ) : (
        <Text
          style={[styles.title, { color: colors.text.primary }]}
          accessibilityRole="header"
          testID={`${testID}-title`}
        >
          {t('energy.depleted')}
        </Text>
      )}
    </>
  );
}

/**
 * The bar's border has the badge's colour and takes 3 from each side of its height of 9. What is
 * left is a white stroke 3 high, with a gap that sets it off from the bubble.
 */
const styles = StyleSheet.create({
  badge: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: SPACING.lg,
    borderRadius: BORDER_RADIUS.round,
  },
  bar: {
    position: 'absolute',
    width: 54,
    height: 9,
    borderWidth: 3,
    borderRadius: BORDER_RADIUS.round,
    transform: [{ rotate: '45deg' }],
  },
  label: { ...TYPOGRAPHY.label, textAlign: 'center' },
  title: { ...TYPOGRAPHY.title, textAlign: 'center' },
});
