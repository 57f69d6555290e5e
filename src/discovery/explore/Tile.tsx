import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View, type PressableProps } from 'react-native';
import Animated from 'react-native-reanimated';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { usePressScale } from '@/ui/usePressScale';

import { tileSizeOf } from './grid';

// React Native's spring of tension 400 and friction 12, in reanimated's terms.
const SPRING = { mass: 1, stiffness: 1533.4, damping: 37 };

/** A finger that only scrolls moves no tile. */
const PRESS_DELAY_MS = 100;

/** After a plain one a browser begins no new line: it would rather cut the word that follows in two. */
const BREAKABLE_SLASH = '/\u200B';

interface TileProps extends Omit<PressableProps, 'children' | 'style'> {
  label: string;
  /** The label is the player's or the server's, and may be longer than can be read when it shrinks. */
  isForeign?: boolean;
  accent: string;
  /** Drawn at the size that it is given. */
  icon: (size: number) => ReactNode;
  tileWidth?: number;
  /** The tile is only an outline, dashed in this colour. */
  outline?: string;
  glows?: boolean;
  children?: ReactNode;
}

export function Tile({
  label,
  isForeign = false,
  accent,
  icon,
  tileWidth,
  outline,
  glows,
  children,
  ...rest
}: TileProps) {
  const { colors } = useTheme();
  const { scaleStyle, ...pressHandlers } = usePressScale(0.97, SPRING);
  const { iconSize, height } = tileSizeOf(tileWidth);
  const look = outline
    ? [styles.dashed, { borderColor: outline }]
    : {
        backgroundColor: colors.surface,
        boxShadow: glows ? `0 0 14px ${accent}33` : '0 2px 8px rgba(0, 0, 0, 0.08)',
      };

  return (
    <Pressable
      {...pressHandlers}
      {...rest}
      unstable_pressDelay={PRESS_DELAY_MS}
      accessibilityRole="button"
      style={tileWidth ? { width: tileWidth } : styles.unsized}
    >
      <Animated.View style={[styles.card, { height }, look, scaleStyle]}>
        {!outline && <View style={[styles.bar, { backgroundColor: accent }]} />}
        <View style={styles.content}>
          {icon(iconSize)}
          <Text
            style={[styles.label, { color: colors.text.primary }]}
            numberOfLines={2}
            adjustsFontSizeToFit={!isForeign}
            minimumFontScale={0.7}
          >
            {label.replaceAll('/', BREAKABLE_SLASH)}
          </Text>
        </View>
        {children}
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  unsized: { alignSelf: 'stretch', flexGrow: 1 },
  card: { flexDirection: 'row', borderRadius: BORDER_RADIUS.lg, overflow: 'hidden' },
  dashed: { borderWidth: 2, borderStyle: 'dashed' },
  bar: { width: 4 },
  content: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.sm,
  },
  label: { alignSelf: 'stretch', fontFamily: 'DMSans-Bold', fontSize: 15, textAlign: 'center' },
});
