/*
 * Draws one day of the check-in track as a tile with a label, its reward and, for today, a glow
 * and a tap badge. The outer component decides how the tile behaves: a button for today when there
 * is a claim handler, otherwise a plain image with a spoken label. `Face` draws the same look
 * inside either one, from the state alone. Motion is added to today's tile only, and only without
 * reduced motion.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import type { CheckInTrackDay } from '../../types';
import { trackDayRewardLabel } from '../labels';
import { usePanelColors } from '../usePanelColors';

import { pulse } from './pulse';
import { TileReward } from './TileReward';
import type { TrackTileState } from './track';

/**
 * Kept small, since the whole tile grows and its neighbours are close.
 */
const BEAT = pulse({ to: { transform: [{ scale: 1.04 }] } });
/**
 * Names just the far end; the glow's own style has an opacity of 0.35, which is also what shows
 * when nothing moves.
 */
const SHINE = pulse({ to: { opacity: 0.85 } });

interface FaceProps {
  day: CheckInTrackDay;
  displayDay: number;
  state: TrackTileState;
  /** The track's last day, which has its best reward. */
  featured: boolean;
  reducedMotion: boolean;
}

/**
 * `Partial` makes the face's props optional, and the two that have no default are then required
 * again.
 */
interface Props extends Partial<FaceProps> {
  day: CheckInTrackDay;
  state: TrackTileState;
  disabled?: boolean;
  /**
   * Without it, today's tile keeps its look but can't be pressed.
   */
  onClaimToday?: (day: CheckInTrackDay, displayDay: number) => void;
}

/**
 * The memo compares props by identity, so a tile is spared a render only if the parent passes the
 * same `day` object and `onClaimToday` function again.
 */
export const CheckInTrackTile = memo(function CheckInTrackTile({
  day,
  displayDay = day.day,
  state,
  featured = false,
  reducedMotion = false,
  disabled = false,
  onClaimToday,
}: Props) {
  const { t } = useTranslation();
  const face = { day, displayDay, state, featured, reducedMotion };
  // Built from the track's own day, so it doesn't change with the number displayed.
  const testID = `check-in-day-${day.day}`;

  return state === 'today' && onClaimToday ? (
    <Pressable
      onPress={() => void onClaimToday(day, displayDay)}
      disabled={disabled}
      accessibilityRole="button"
      accessibilityLabel={t('store.checkIn.claimDayA11y', { day: displayDay })}
      style={styles.cell}
      testID={testID}
    >
      <Face {...face} />
    </Pressable>
  ) : (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={`${t('store.checkIn.day', { day: displayDay })}, ${trackDayRewardLabel(t, day)}`}
      style={styles.cell}
      testID={testID}
    >
      <Face {...face} />
    </View>
  );
});

function Face({ day, displayDay, state, featured, reducedMotion }: FaceProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { line } = usePanelColors();
  const isToday = state === 'today';
  // The frame, glow and badge depend on `isToday` instead, so today still stands out with reduced
  // motion.
  const pulses = isToday && !reducedMotion;

  const { legendary } = colors.rarity;
  // Claimed and upcoming days share label and border; `TileReward` and the opacity tell them
  // apart.
  const otherDay = {
    label: t('store.checkIn.day', { day: displayDay }),
    borderColor: featured ? legendary.border : line,
  };
  // Being today or tomorrow wins over being featured for the border, while the featured background
  // stays in every state.
  const { label, borderColor } = {
    today: { label: t('store.checkIn.today'), borderColor: colors.accent },
    tomorrow: { label: t('store.checkIn.tomorrow'), borderColor: colors.text.tertiary },
    claimed: otherDay,
    upcoming: otherDay,
  }[state];

  return (
    <Animated.View style={[styles.face, state === 'upcoming' && styles.upcoming, pulses && BEAT]}>
      {isToday && <Animated.View style={[styles.glow, { borderColor }, pulses && SHINE]} />}
      <View
        style={[
          styles.frame,
          isToday && styles.todayFrame,
          { borderColor, backgroundColor: featured ? legendary.background : colors.surface },
        ]}
      >
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.6}
          style={[styles.label, { color: isToday ? colors.accent : colors.text.secondary }]}
        >
          {label}
        </Text>
        <TileReward day={day} state={state} />
      </View>
      {isToday && (
        <Text
          numberOfLines={1}
          style={[styles.badge, { color: colors.white, backgroundColor: colors.accent }]}
        >
          {t('store.checkIn.tapBadge')}
        </Text>
      )}
    </Animated.View>
  );
}

/**
 * How far the glow reaches beyond the tile. The cell has the same padding at its sides, so at rest
 * the glow ends at the cell's edge and doesn't cover the next tile. Its border is one point wider,
 * 4 for a reach of 3, so that it runs under the frame and leaves no gap.
 */
const GLOW = 3;

/**
 * The badge is 15 high and hangs 7 below the face, so it straddles the bottom edge; the frame's
 * larger bottom padding keeps the reward's name clear of it.
 */
const styles = StyleSheet.create({
  cell: { flex: 1, paddingHorizontal: GLOW },
  face: { flexGrow: 1 },
  upcoming: { opacity: 0.45 },
  frame: {
    flexGrow: 1,
    paddingTop: SPACING.sm,
    paddingBottom: SPACING.md,
    paddingHorizontal: 1,
    borderWidth: 1.5,
    borderRadius: BORDER_RADIUS.md,
  },
  todayFrame: { borderWidth: 2 },
  glow: {
    position: 'absolute',
    inset: -GLOW,
    opacity: 0.35,
    borderWidth: GLOW + 1,
    borderRadius: BORDER_RADIUS.md + GLOW,
  },
  label: { fontFamily: 'DMSans-SemiBold', fontSize: 10, lineHeight: 14, textAlign: 'center' },
  badge: {
    position: 'absolute',
    bottom: -7,
    alignSelf: 'center',
    paddingHorizontal: 6,
    borderRadius: BORDER_RADIUS.sm,
    fontFamily: 'DMSans-Bold',
    fontSize: 9,
    lineHeight: 15,
  },
});
