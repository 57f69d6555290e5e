import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';

import { AnimatedButton } from '@/ui/AnimatedButton';
import { LeftToRight } from '@/ui/layoutDirection';
import { BORDER_RADIUS } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

const BUTTONS = [
  {
    action: 'onReject',
    color: 'reject',
    icon: 'close',
    label: 'Pass',
    hint: 'Skip this character',
    testID: 'swipe-pass-button',
  },
  {
    action: 'onSuperLike',
    color: 'superLike',
    icon: 'star',
    label: 'Super Like',
    hint: 'Spend gems for a guaranteed match',
    testID: 'swipe-super-like-button',
  },
  {
    action: 'onLike',
    color: 'like',
    icon: 'heart',
    label: 'Like',
    hint: 'Show interest in this character',
    testID: 'swipe-like-button',
  },
] as const;

export interface SwipeActions {
  onReject: () => void;
  onSuperLike: () => void;
  onLike: () => void;
}

export function SwipeActionButtons({
  disabled = false,
  ...actions
}: SwipeActions & { disabled?: boolean }) {
  const { colors } = useTheme();
  return (
    // In every language each button is on the side to which the card is dragged for it.
    <LeftToRight style={styles.row}>
      {BUTTONS.map(({ action, color, icon, label, hint, testID }) => (
        <AnimatedButton
          key={action}
          onPress={actions[action]}
          disabled={disabled}
          scaleValue={0.85}
          style={[
            styles.button,
            {
              backgroundColor: colors.swipe[color],
              boxShadow: `0 4px 12px ${colors.swipe[`${color}Shadow`]}`,
            },
          ]}
          accessibilityRole="button"
          accessibilityLabel={label}
          accessibilityHint={hint}
          testID={testID}
        >
          <Ionicons name={icon} size={32} color={colors.white} />
        </AnimatedButton>
      ))}
    </LeftToRight>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 40, pointerEvents: 'box-none' },
  button: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
  },
});
