/*
 * Draws the daily check-in card: a header with the streak, a row of day tiles over a progress bar,
 * and a footer with either a tap hint or a countdown. The tile states are derived once from the
 * status and `isClaimable`, and feed both the tiles and the bar, so the two agree on what is
 * claimed and which day is today. A tap on today's tile goes straight to `onClaim`, and the end of
 * the countdown to `onCountdownComplete`; the card itself holds no claim state.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useCountdownTimer } from '@/ui/useCountdownTimer';
import { useIsStill } from '@/ui/useIsStill';

import type { CheckInStatus, CheckInTrackDay } from '../types';

import { CheckInProgressBar } from './card/CheckInProgressBar';
import { CheckInTrackTile } from './card/CheckInTrackTile';
import { claimedCount, trackDayOffset, trackTileStates } from './card/track';
import { usePanelColors } from './usePanelColors';

interface Props {
  status: CheckInStatus;
  /**
   * Decides the border colour, the footer's form and, through `trackTileStates`, the tiles.
   */
  isClaimable: boolean;
  /**
   * Disables the tiles while a claim is under way, so that a second tap does nothing.
   */
  isClaiming?: boolean;
  /**
   * `displayDay` is the number shown on the tile, which differs from `day.day` when the track has
   * an offset.
   */
  onClaim: (day: CheckInTrackDay, displayDay: number) => void;
  onCountdownComplete: () => void;
}

export function DailyCheckInCard(props: Props) {
  const { status, isClaimable, isClaiming = false, onClaim } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  // The tiles and the bar take the same value as `reducedMotion`, so their pulses stop together.
  const isStill = useIsStill();
  const { track, streak } = status;
  // Matched to `track` by index, so both must keep the same order; a day without a state is drawn
  // as upcoming.
  const states = trackTileStates(status, isClaimable);
  // Added to the day numbers for display only: with an offset of 7, track day 3 is shown as day
  // 10. The bar's `todayDay` stays without it, since the bar compares it with its own count from
  // 1.
  const offset = trackDayOffset(status);

  return (
    <View
      style={[
        styles.card,
        {
          backgroundColor: colors.surface,
          borderColor: isClaimable ? colors.accent : colors.border.light,
        },
      ]}
      testID="daily-check-in-card"
    >
      <View>
        <View style={styles.header}>
          <Text
            accessibilityRole="header"
            style={[TYPOGRAPHY.heading, { color: colors.text.primary }]}
          >
            {t('store.checkIn.title')}
          </Text>
          {streak > 0 && (
            <Text style={[styles.strong, { color: colors.text.orange }]} testID="check-in-streak">
              {t('store.checkIn.streak', { count: streak })}
            </Text>
          )}
        </View>
        <Text style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]}>
          {t('store.checkIn.subtitle')}
        </Text>
      </View>
      <View style={styles.track}>
        <View style={styles.tiles}>
          {track.map((day, index) => (
            <CheckInTrackTile
              key={day.day}
              day={day}
              displayDay={offset + day.day}
              state={states[index] ?? 'upcoming'}
              featured={index === track.length - 1}
              reducedMotion={isStill}
              disabled={isClaiming}
              onClaimToday={onClaim}
            />
          ))}
        </View>
        <CheckInProgressBar
          dayCount={track.length}
          claimedCount={claimedCount(states)}
          todayDay={states.includes('today') ? status.next_day : null}
          dayOffset={offset}
          reducedMotion={isStill}
        />
      </View>
      <Footer {...props} />
    </View>
  );
}

/** On its own, so that a second's tick draws nothing else. */
function Footer({ status, isClaimable, onCountdownComplete }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { panel } = usePanelColors();
  // Hooks can't be called conditionally, so a claimable day passes a null target instead of
  // skipping the timer.
  const target = isClaimable ? null : status.next_claim_at;
  const { formatted } = useCountdownTimer(target, onCountdownComplete);

  return isClaimable ? (
    <Text
      style={[styles.strong, styles.footer, { color: colors.accent }]}
      testID="check-in-tap-hint"
    >
      {t('store.checkIn.tapTodayToClaim')}
    </Text>
  ) : (
    <Text
      accessibilityRole="timer"
      style={[
        TYPOGRAPHY.label,
        styles.footer,
        { color: colors.text.secondary, backgroundColor: panel },
      ]}
      testID="check-in-countdown"
    >
      {t('store.checkIn.nextIn', { time: formatted })}
    </Text>
  );
}

/**
 * Tabular figures have equal widths, which keeps the centred countdown from shifting as its digits
 * change.
 */
const styles = StyleSheet.create({
  card: { gap: SPACING.md, padding: SPACING.lg, borderWidth: 1, borderRadius: BORDER_RADIUS.lg },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: SPACING.sm,
  },
  strong: { ...TYPOGRAPHY.label, fontFamily: 'DMSans-SemiBold' },
  // The tiles need every point of a narrow phone.
  track: { gap: SPACING.lg, marginHorizontal: -SPACING.sm },
  tiles: { flexDirection: 'row' },
  footer: {
    padding: SPACING.sm,
    borderRadius: BORDER_RADIUS.md,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
});
