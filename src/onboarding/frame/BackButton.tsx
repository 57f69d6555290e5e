import { Pressable, StyleSheet } from 'react-native';

import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { impactLight } from '@/ui/haptics';
import { useTheme } from '@/ui/ThemeProvider';

export const BACK_BUTTON_SIZE = 44;

export function BackButton({ onPress, testID }: { onPress?: () => void; testID: string }) {
  const { colors } = useTheme();
  const handleBackPress = async () => {
    await impactLight();
    onPress?.();
  };
  return (
    <Pressable
      style={({ pressed }) => [styles.target, pressed && styles.pressed]}
      onPress={handleBackPress}
      accessibilityRole="button"
      accessibilityLabel="Go back"
      testID={testID}
    >
      <DirectionalIcon name="chevron-back" size={20} color={colors.text.secondary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  target: {
    width: BACK_BUTTON_SIZE,
    height: BACK_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.7 },
});
