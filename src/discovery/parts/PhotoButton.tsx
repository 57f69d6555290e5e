import {
  Pressable,
  StyleSheet,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { OVERLAY_COLORS } from '@/ui/colors';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { BORDER_RADIUS } from '@/ui/scales';

interface PhotoButtonProps extends Omit<PressableProps, 'style'> {
  icon: 'chevron-back' | 'close';
  /** Its place on the photo. */
  style: StyleProp<ViewStyle>;
}

/** The round way out in the corner of a photo. */
export function PhotoButton({ icon, style, ...rest }: PhotoButtonProps) {
  return (
    <Pressable {...rest} accessibilityRole="button" style={[styles.button, style]}>
      <DirectionalIcon name={icon} size={24} color={OVERLAY_COLORS.text} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: OVERLAY_COLORS.backgroundMedium,
  },
});
