/*
 * Draws the persona's picture as a circle and gives the image a person icon on a plain disc as its
 * fallback. Both use the same circle style, so the layout around them doesn't shift when one takes
 * the other's place.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { OptimizedImage } from '@/ui/OptimizedImage';
import { useTheme } from '@/ui/ThemeProvider';

import type { Persona } from '../types';

export function Portrait({ persona: { name, avatar_url } }: { persona: Persona }) {
  const { colors } = useTheme();
  return (
    <OptimizedImage
      source={avatar_url}
      preset="characterCard"
      style={styles.circle}
      accessibilityLabel={`${name} avatar`}
      fallback={
        <View
          style={[styles.circle, styles.blank, { backgroundColor: colors.background.secondary }]}
          accessible
          role="img"
          aria-label={`${name} avatar placeholder`}
        >
          <Ionicons name="person" size={40} color={colors.text.tertiary} />
        </View>
      }
    />
  );
}

/**
 * The radius is half the side, 80 / 2 = 40, which makes the square a circle.
 */
const styles = StyleSheet.create({
  circle: { width: 80, height: 80, borderRadius: 40 },
  blank: { alignItems: 'center', justifyContent: 'center' },
});
