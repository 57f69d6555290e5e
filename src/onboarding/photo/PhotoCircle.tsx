/*
 * Draws the round frame that holds an icon or a spinner where a photo would be, and sets the
 * diameter that the photo itself shares.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { BORDER_RADIUS } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

export const PHOTO_SIZE = 160;

interface PhotoCircleProps {
  /** Waits for a photo. */
  isDashed?: boolean;
  children: ReactNode;
}

export function PhotoCircle({ isDashed = false, children }: PhotoCircleProps) {
  const { colors } = useTheme();
  return (
    <View
      style={[
        styles.circle,
        { backgroundColor: colors.surface, borderColor: colors.text.tertiary },
        isDashed && styles.dashed,
      ]}
    >
      {children}
    </View>
  );
}

/**
 * Each circle gets a border colour, but only the dashed style gives the border a width, so without
 * it no outline is seen.
 */
const styles = StyleSheet.create({
  circle: {
    width: PHOTO_SIZE,
    height: PHOTO_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
  },
  dashed: { borderWidth: 2, borderStyle: 'dashed' },
});
