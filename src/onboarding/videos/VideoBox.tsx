import { LinearGradient } from 'expo-linear-gradient';
import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

const ASPECT_RATIO = 9 / 16;
const FRAME = 100;

interface VideoBoxProps {
  player: ReactNode;
  /** Lies over the video. */
  children?: ReactNode;
}

/** The largest portrait box that the place allows. */
export function VideoBox({ player, children }: VideoBoxProps) {
  const { theme, colors } = useTheme();
  const [size, setSize] = useState<{ width: number; height: number }>();
  const fit = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const height = Math.min(layout.height, layout.width / ASPECT_RATIO);
    setSize({ width: height * ASPECT_RATIO, height });
  };

  return (
    <View style={styles.place} onLayout={fit}>
      {size && (
        <View style={size}>
          <LinearGradient {...FILM_GROUND} style={StyleSheet.absoluteFill} />
          {player}
          {/* A video can't be clipped on every phone, so its corners are painted over. */}
          <View style={[StyleSheet.absoluteFill, styles.corners]}>
            <View style={[styles.frame, { borderColor: colors.background.primary }]} />
          </View>
          {theme === 'light' && <View style={[StyleSheet.absoluteFill, styles.border]} />}
          {children}
        </View>
      )}
    </View>
  );
}

/** Much like the first picture of every film, which takes its place a moment later. */
const FILM_GROUND = {
  colors: ['#4D24C6', '#6524B8', '#8A3A9C', '#4A1480', '#160930'],
  locations: [0, 0.25, 0.45, 0.75, 1],
} as const;

const styles = StyleSheet.create({
  place: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: SPACING.md,
  },
  corners: { overflow: 'hidden', pointerEvents: 'none' },
  frame: {
    position: 'absolute',
    top: -FRAME,
    bottom: -FRAME,
    left: -FRAME,
    right: -FRAME,
    borderWidth: FRAME,
    borderRadius: FRAME + BORDER_RADIUS.lg,
  },
  border: {
    borderWidth: 1,
    borderColor: 'rgba(0, 0, 0, 0.25)',
    borderRadius: BORDER_RADIUS.lg,
    pointerEvents: 'none',
  },
});
