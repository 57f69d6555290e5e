/*
 * Hands the picture to OptimizedImage and gives it a disc with an initial as its fallback. Both
 * take the same circle, so the avatar has the same outline either way.
 */
import { StyleSheet, View } from 'react-native';

import type { ImagePreset } from './imageUrls';
import { OptimizedImage } from './OptimizedImage';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';

interface AvatarProps {
  /**
   * Split by code point for the initial, so a leading emoji isn't cut in half. An empty name gives
   * "?".
   */
  name: string;
  source?: string | null;
  size: number;
  preset?: ImagePreset;
  accessibilityLabel?: string;
}

/** A character's round picture, or the first letter of their name where there is none. */
export function Avatar({ name, size, preset = 'chatAvatar', ...picture }: AvatarProps) {
  const { colors } = useTheme();
  // Everything follows from the size: 40 gives a radius of 20 and a letter of 18, which ignores
  // the system's font scale so that it stays within the disc.
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <OptimizedImage
      {...picture}
      preset={preset}
      contentPosition="top"
      style={circle}
      fallback={
        <View style={[styles.disc, circle, { backgroundColor: colors.primary }]} aria-hidden>
          <Text
            style={[styles.initial, { fontSize: size * 0.45, color: colors.white }]}
            allowFontScaling={false}
          >
            {[...name][0]?.toUpperCase() ?? '?'}
          </Text>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
  initial: { fontFamily: 'DMSans-SemiBold' },
});
