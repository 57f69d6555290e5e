import { View } from 'react-native';

import { COLORS } from '@/ui/colors';

import { CompactForm, FullForm, OverlayForm } from './levels/XPForms';
import { MAX_RELATIONSHIP_LEVEL, progressInLevel } from './xpCurve';

interface Props {
  level: number;
  /** The running total. */
  xp: number;
  /** The whole span of the level. Absent or 0: from the curve. */
  xpToNextLevel?: number | null;
  showLevel?: boolean;
  showXPText?: boolean;
  compact?: boolean;
  /** For use over a photo. Goes before `compact`. */
  overlay?: boolean;
  themeColor?: string | null;
}

export function XPProgressBar({
  level,
  xp,
  xpToNextLevel,
  showLevel = true,
  showXPText = true,
  compact = false,
  overlay = false,
  themeColor,
}: Props) {
  const { progress, current, needed } = progressInLevel(level, xp, xpToNextLevel);
  const isMax = level >= MAX_RELATIONSHIP_LEVEL;
  const form = { level, isMax, progress, showLevel, color: themeColor || COLORS.primary };

  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={`Level ${level}, ${isMax ? 'Max Level' : `${xp} XP`}`}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(progress * 100)}
      testID="xp-progress-status"
    >
      {overlay ? (
        <OverlayForm {...form} />
      ) : compact ? (
        <CompactForm {...form} />
      ) : (
        // A photo's bonus may lift the XP past a level that the server has yet to confirm.
        <FullForm
          {...form}
          xp={xp}
          missing={Math.max(0, needed - current)}
          showXPText={showXPText}
        />
      )}
    </View>
  );
}
