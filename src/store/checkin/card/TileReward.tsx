/*
 * Draws the reward inside a day's tile: a diamond or a gift box as the symbol, a check mark
 * stamped over it once claimed, and the reward's name below. Most of the work is in fitting a
 * translated name into a very narrow space. The name's length and break marks choose between two
 * and three lines, and joiners then keep Japanese and Korean words whole.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import type { CheckInTrackDay } from '../../types';
import { GIFT_BOX_ICON, knownBoxSize, trackDayRewardLabel } from '../labels';

import type { TrackTileState } from './track';

const SOFT_HYPHEN = '\u00ad';
const ZERO_WIDTH_SPACE = '\u200b';
const WORD_JOINER = '\u2060';
/**
 * The lookahead leaves the second sign unconsumed, so it can begin the next pair: three signs in a
 * row get a joiner after the first and the second. Signs parted by a space, soft hyphen or
 * zero-width space are no pair, so a line may still break there.
 */
const KATAKANA_OR_HANGUL_PAIR = /[\u30a0-\u30ff\uac00-\ud7a3](?=[\u30a0-\u30ff\uac00-\ud7a3])/g;
/**
 * Font sizes of the box symbol; the largest, 30, has to fit the symbol's fixed height of 40.
 */
const BOX_SIZES = { small: 20, medium: 24, large: 30 };

/** Japanese and Korean may break between any two signs, which in a tile this narrow tears words apart. */
const inWholeWords = (name: string) => name.replace(KATAKANA_OR_HANGUL_PAIR, `$&${WORD_JOINER}`);

export function TileReward({ day, state }: { day: CheckInTrackDay; state: TrackTileState }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const isUpcoming = state === 'upcoming';
  const faded = state === 'claimed' && styles.claimed;
  // Measured before the joiners go in, as they would add to its length. Without a break mark, a
  // name of 22 characters gets a third line if it has three words, but not if it has two; one of
  // 19 characters stays on two lines.
  const name = trackDayRewardLabel(t, day);
  // A long name of two words must shrink instead: on three lines it would break inside a word.
  const needsThirdLine =
    name.includes(SOFT_HYPHEN) ||
    name.includes(ZERO_WIDTH_SPACE) ||
    (name.length > 19 && name.split(/[ -]/).length > 2);

  // The box symbol ignores the system's font scaling because its row has a fixed height. The stamp
  // isn't faded with the symbol and the name, so it stays clear on a claimed day.
  return (
    <>
      <View style={styles.symbol}>
        {day.kind === 'gems' ? (
          <Ionicons
            name="diamond"
            size={20}
            color={isUpcoming ? colors.text.tertiary : colors.swipe.superLike}
            style={faded}
          />
        ) : (
          <Text
            allowFontScaling={false}
            style={[
              { fontSize: BOX_SIZES[knownBoxSize(day.box_size)], color: colors.text.primary },
              isUpcoming && styles.upcoming,
              faded,
            ]}
          >
            {GIFT_BOX_ICON}
          </Text>
        )}
        {state === 'claimed' && (
          <View
            style={[styles.stamp, { backgroundColor: colors.status.success }]}
            testID={`check-in-day-${day.day}-stamp`}
          >
            <Ionicons name="checkmark" size={18} color={colors.white} />
          </View>
        )}
      </View>
      <Text
        numberOfLines={needsThirdLine ? 3 : 2}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        style={[
          styles.name,
          needsThirdLine && styles.longName,
          { color: colors.text.primary },
          faded,
        ]}
      >
        {inWholeWords(name)}
      </Text>
    </>
  );
}

/**
 * Three lines of a long name take 3 x 10 = 30 points against 2 x 13 = 26 for a usual one, so the
 * smaller type keeps the tiles close in height.
 */
const styles = StyleSheet.create({
  symbol: { height: 40, alignItems: 'center', justifyContent: 'center' },
  name: {
    paddingHorizontal: 2,
    fontFamily: 'DMSans-SemiBold',
    fontSize: 10,
    lineHeight: 13,
    textAlign: 'center',
  },
  // Its parts of words need the whole width of the smallest tile.
  longName: { paddingHorizontal: 0, fontSize: 8, lineHeight: 10 },
  claimed: { opacity: 0.5 },
  upcoming: { opacity: 0.6 },
  stamp: {
    position: 'absolute',
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
    transform: [{ rotate: '-12deg' }],
  },
});
