/*
 * Draws a level and the progress within it in three layouts: a full block with texts, a compact
 * row, and a row for use on top of other content. Each one hands `progress` and `color` unchanged
 * to `XPTrack`, which owns the animated fill, and chooses only the track's height and background
 * and the labels around it. Nothing is kept or calculated here beyond the number of the next
 * level, so the caller must pass values that agree with each other.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { XPTrack } from './XPTrack';

interface FormProps {
  level: number;
  isMax: boolean;
  /**
   * The filled share from 0 to 1, not a percentage: no form converts it on the way to the track.
   */
  progress: number;
  showLevel: boolean;
  color: string;
}

/**
 * At level 4 with 120 `xp` and 30 `missing`, it reads "120 XP" above the track and "30 more to
 * Level 5" below. With `isMax` the upper text becomes "Max Level", even where `showXPText` is
 * false, and the lower one goes, since no level follows.
 */
export function FullForm({
  level,
  isMax,
  progress,
  showLevel,
  color,
  xp,
  missing,
  showXPText,
}: FormProps & { xp: number; missing: number; showXPText: boolean }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const faint = { color: colors.text.secondary };
  return (
    <View style={styles.full}>
      <View style={styles.line}>
        {showLevel && (
          <View style={[styles.pill, { backgroundColor: color }]}>
            <Text style={styles.level}>{t('character.levelShortLv', { level })}</Text>
          </View>
        )}
        <View style={styles.spacer} />
        {(isMax || showXPText) && (
          <Text style={[styles.total, faint]}>{isMax ? 'Max Level' : `${xp} XP`}</Text>
        )}
      </View>
      <XPTrack
        progress={progress}
        color={color}
        style={[styles.thick, { backgroundColor: colors.border.medium }]}
      />
      {showXPText && !isMax && (
        <Text style={[styles.hint, faint]}>{`${missing} more to Level ${level + 1}`}</Text>
      )}
    </View>
  );
}

/**
 * Ignores `isMax`, so the highest level appears as a plain number too. The circle has a fixed
 * size, hence the font multiplier of 1: a larger system font would push the digits out of it.
 */
export function CompactForm({ level, progress, showLevel, color }: FormProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.line}>
      {showLevel && (
        <View style={[styles.circle, { backgroundColor: color }]}>
          <Text style={[styles.level, styles.inCircle]} maxFontSizeMultiplier={1}>
            {level}
          </Text>
        </View>
      )}
      <XPTrack
        progress={progress}
        color={color}
        style={[styles.thin, { backgroundColor: colors.border.medium }]}
      />
    </View>
  );
}

/**
 * Shows its pill whatever `showLevel` says. Its backgrounds come from the overlay colours and not
 * from the theme, so they stay the same in light and dark mode.
 */
export function OverlayForm({ level, isMax, progress, color }: FormProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.line}>
      <XPTrack
        progress={progress}
        color={color}
        style={[styles.thin, { backgroundColor: OVERLAY_COLORS.whiteSubtle }]}
      />
      <View style={[styles.pill, { backgroundColor: OVERLAY_COLORS.backgroundMedium }]}>
        <Text style={styles.level}>
          {isMax ? t('levelUp.maxLevel') : t('character.levelShortLv', { level })}
        </Text>
      </View>
    </View>
  );
}

/**
 * `thin` needs `flex: 1` because it shares a row with a badge, while `thick` stands in a column
 * and is stretched anyway. `inCircle` must follow `level` in a style list, or its smaller font
 * size is lost.
 */
const styles = StyleSheet.create({
  full: { gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  spacer: { flex: 1 },
  thick: { height: 8 },
  thin: { flex: 1, height: 6 },
  pill: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: BORDER_RADIUS.round },
  circle: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
  },
  level: { fontFamily: 'DMSans-Bold', fontSize: 12, color: COLORS.white },
  inCircle: { fontSize: 11 },
  total: { ...TYPOGRAPHY.label, writingDirection: 'ltr' },
  hint: { ...TYPOGRAPHY.caption, alignSelf: 'flex-end', writingDirection: 'ltr' },
});
