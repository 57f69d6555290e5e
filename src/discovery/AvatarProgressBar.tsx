import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { OVERLAY_COLORS } from '@/ui/colors';
import { SPACING } from '@/ui/scales';

interface AvatarProgressBarProps {
  total: number;
  current: number;
  opacity?: number;
  /** Of a photo that reaches under the status bar. */
  topInset?: number;
}

/** Marks, along the top of its parent, which of several photos is shown. */
export const AvatarProgressBar = memo(function AvatarProgressBar({
  total,
  current,
  opacity = 1,
  topInset = 0,
}: AvatarProgressBarProps) {
  if (total <= 1) return null;
  return (
    <View style={[styles.row, { opacity, top: topInset + SPACING.sm }]} aria-hidden>
      {Array.from({ length: total }, (_, index) => (
        <View key={index} style={[styles.segment, index === current && styles.current]} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    start: SPACING.md,
    end: SPACING.md,
    flexDirection: 'row',
    gap: SPACING.xs,
    pointerEvents: 'none',
  },
  segment: { flex: 1, height: 3, borderRadius: 2, backgroundColor: OVERLAY_COLORS.whiteSubtle },
  current: { backgroundColor: OVERLAY_COLORS.text },
});
