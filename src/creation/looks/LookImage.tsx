/*
 * Fills its parent with one look's picture, or an outline icon as the fallback, and defines the
 * frame and proportions for whatever holds a look. The picture is positioned absolutely and adds
 * nothing to the layout, so the parent must have a size of its own.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, type ViewStyle } from 'react-native';

import { OptimizedImage, type OptimizedImageProps } from '@/ui/OptimizedImage';
import { BORDER_RADIUS } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

export const LOOK_ASPECT_RATIO = 9 / 16;

/** Of whatever holds a look, or stands in the place of one. */
export const LOOK_FRAME = {
  alignItems: 'center',
  justifyContent: 'center',
  borderRadius: BORDER_RADIUS.xl,
  overflow: 'hidden',
} satisfies ViewStyle;

export function LookImage(image: Pick<OptimizedImageProps, 'source' | 'preset'>) {
  const { colors } = useTheme();
  return (
    <OptimizedImage
      {...image}
      style={StyleSheet.absoluteFill}
      fallback={<Ionicons name="image-outline" size={48} color={colors.text.tertiary} />}
    />
  );
}
