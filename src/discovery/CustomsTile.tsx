/*
 * Draws a tile with an icon and an optional marker in its corner, passing the label, size and
 * press handler on to the shared Tile. The alert flag outranks the other colours: it recolours
 * icon, outline and marker together.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { Tile } from './explore/Tile';

interface CustomsTileProps {
  label: string;
  isForeign?: boolean;
  icon: ComponentProps<typeof Ionicons>['name'];
  accentColor?: string;
  dashed?: boolean;
  /** Something waits behind the tile. */
  alert?: boolean;
  tileWidth?: number;
  onPress: () => void;
  testID?: string;
}

/** A way to the characters that players make. */
export function CustomsTile({ icon, accentColor, dashed, alert, ...tile }: CustomsTileProps) {
  const { theme, colors } = useTheme();
  // With an alert the reject colour wins even over a given accentColor; without one, the theme's
  // primary fills in for a missing accent.
  const accent = alert ? colors.swipe.reject : (accentColor ?? colors.primary);
  // This reaches the Tile only when dashed is set, so an alert on a plain tile shows in the accent
  // and the marker alone.
  const outline = alert ? accent : colors.text.tertiary;
  return (
    <Tile
      {...tile}
      accent={accent}
      outline={dashed ? outline : undefined}
      glows={theme === 'dark'}
      icon={(size) => <Ionicons name={icon} size={size} color={accent} />}
      accessibilityLabel={`${tile.label} tile`}
      accessibilityHint={`Tap to open ${tile.label}`}
    >
      {alert && (
        <View
          style={[styles.marker, { backgroundColor: accent }]}
          aria-hidden
          testID={tile.testID && `${tile.testID}-alert`}
        />
      )}
    </Tile>
  );
}

const styles = StyleSheet.create({
  marker: {
    position: 'absolute',
    top: SPACING.md,
    end: SPACING.md,
    width: 10,
    height: 10,
    borderRadius: 5,
    pointerEvents: 'none',
  },
});
