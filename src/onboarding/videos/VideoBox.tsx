import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

const ASPECT_RATIO = 9 / 16;
const FRAME = 100;

interface VideoBoxProps {
  /** Shows until there is a video. */
  poster?: number;
  player: ReactNode;
  /** Lies over the video. */
  children?: ReactNode;
}

/** The largest portrait box that the place allows. */
export function VideoBox({ poster, player, children }: VideoBoxProps) {
  const { theme, colors } = useTheme();
  const [size, setSize] = useState<{ width: number; height: number }>();
  const fit = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // In whole points: otherwise the edge of the video shows beside its frame.
    const height = Math.floor(Math.min(layout.height, layout.width / ASPECT_RATIO));
    setSize({ width: Math.round(height * ASPECT_RATIO), height });
  };

  return (
    <View style={styles.place} onLayout={fit}>
      <View style={[styles.box, size]}>
        <OptimizedImage source={poster} transition={0} style={StyleSheet.absoluteFill} />
        {player}
        {/* A video can't be clipped on every phone, so its corners are painted over. */}
        <View style={[StyleSheet.absoluteFill, styles.corners]}>
          <View style={[styles.frame, { borderColor: colors.background.primary }]} />
        </View>
        {theme === 'light' && <View style={[StyleSheet.absoluteFill, styles.border]} />}
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: SPACING.md,
  },
  // The size is right on most phones, before it is measured. The colour is that of the films.
  box: { width: '100%', aspectRatio: ASPECT_RATIO, backgroundColor: '#4A1480' },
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
