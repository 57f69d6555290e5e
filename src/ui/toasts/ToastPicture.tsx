/*
 * Draws the round picture of a toast, with an emoji or an initial as the fallback handed to the
 * image. It is hidden from screen readers, so what it shows must also be told by the texts beside
 * it.
 */
import { StyleSheet, View } from 'react-native';

import { COLORS } from '../colors';
import { OptimizedImage } from '../OptimizedImage';
import { Text } from '../Text';
import { useTheme } from '../ThemeProvider';
import { TYPOGRAPHY } from '../typography';

interface ToastPictureProps {
  source?: string | null;
  size: number;
  ringColor?: string;
  /** Without a picture the emoji stands in, or else the first letter of the name. */
  emoji?: string;
  name?: string;
}

export function ToastPicture({ source, size, ringColor, emoji, name = '' }: ToastPictureProps) {
  const { colors } = useTheme();
  // Shared by image and fallback so that both have the same outline. A size of 48 gives a radius
  // of 24, and a sign of 21.6.
  const circle = { width: size, height: size, borderRadius: size / 2 };
  const backgroundColor = emoji ? colors.background.secondary : COLORS.primary;
  return (
    <View aria-hidden>
      <OptimizedImage
        source={source}
        preset="chatAvatar"
        contentPosition="top"
        style={[circle, ringColor ? { borderWidth: 2, borderColor: ringColor } : null]}
        fallback={
          <View style={[styles.placeholder, circle, { backgroundColor }]}>
            <Text style={[styles.sign, { fontSize: size * 0.45 }]}>{emoji || initialOf(name)}</Text>
          </View>
        }
      />
    </View>
  );
}

/**
 * Spreading splits by code point, so a first character made of a surrogate pair is not cut in
 * half. 'anna' gives 'A', and an empty name gives '?'.
 */
const initialOf = (name: string) => [...name][0]?.toUpperCase() ?? '?';

const styles = StyleSheet.create({
  placeholder: { alignItems: 'center', justifyContent: 'center' },
  sign: { fontFamily: TYPOGRAPHY.title.fontFamily, color: COLORS.white },
});
