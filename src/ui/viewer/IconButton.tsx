import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { COLORS } from '../colors';
import { BORDER_RADIUS } from '../scales';

/** Behind the controls: lighter than the backdrop, and dark enough over a white photo. */
export const OVER_PHOTO = 'rgba(44, 44, 44, 0.9)';

interface IconButtonProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  label: string;
  testID: string;
  onPress: () => void;
  size?: number;
  color?: string;
  isBusy?: boolean;
}

export function IconButton({
  icon,
  label,
  testID,
  onPress,
  size = 24,
  color = COLORS.white,
  isBusy = false,
}: IconButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={isBusy}
      testID={`image-viewer-modal-${testID}-button`}
      disabled={isBusy}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      {isBusy ? (
        <ActivityIndicator
          size="small"
          color={color}
          testID={`image-viewer-modal-${testID}-spinner`}
        />
      ) : (
        <Ionicons name={icon} size={size} color={color} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 44,
    height: 44,
    borderRadius: BORDER_RADIUS.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: OVER_PHOTO,
  },
  pressed: { opacity: 0.7 },
});
