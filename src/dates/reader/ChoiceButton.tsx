/*
 * Draws one answer at the end of a scene, in colours picked by theme. The phase decides the look:
 * a check mark once submitted, a spinner while the next scene is generating or arriving. The
 * colours and box come from a hook that is exported, so that other parts can match the button.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { DateLoadingPhase } from '../types';

const PALETTES = {
  dark: { background: 'rgba(88, 56, 250, 0.15)', border: '#5838fa', text: '#FFFFFF' },
  light: { background: '#F5F3FF', border: '#5838fa', text: '#1E1B4B' },
};

/**
 * The box is an array of styles. A style placed after it in a list overrides it, which is how the
 * selected look replaces its padding and border.
 */
export function useChoiceLook() {
  const { background, border, text } = PALETTES[useTheme().theme];
  return { box: [styles.box, { backgroundColor: background, borderColor: border }], ink: text };
}

interface ChoiceButtonProps {
  text: string;
  icon?: ComponentProps<typeof Ionicons>['name'];
  /** Only for the one that was chosen: how far it has come. */
  phase?: DateLoadingPhase;
  disabled: boolean;
  onPress?: () => void;
  accessibilityLabel?: string;
  testID: string;
}

/**
 * The remaining props are spread after the default label, so an accessibilityLabel given by the
 * caller replaces the text for screen readers. Any phase, 'idle' included, gives the selected look
 * and takes precedence over dimming.
 */
export function ChoiceButton({ text, icon, phase, ...button }: ChoiceButtonProps) {
  const { colors } = useTheme();
  const { box, ink } = useChoiceLook();
  const isAwaited = phase === 'generating' || phase === 'arriving';

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text}
      aria-busy={isAwaited}
      {...button}
      style={({ pressed }) => [
        box,
        styles.row,
        pressed && styles.pressed,
        phase ? styles.selected : button.disabled && styles.disabled,
      ]}
    >
      {icon && <Ionicons name={icon} size={18} color={ink} />}
      <Text style={[styles.text, { color: ink }]}>{text}</Text>
      {phase === 'submitted' && (
        <Ionicons name="checkmark-circle" size={20} color="#10B981" testID="date-choice-check" />
      )}
      {isAwaited && (
        <ActivityIndicator size="small" color={colors.primary} testID="date-choice-spinner" />
      )}
    </Pressable>
  );
}

/**
 * The selected padding and border add up to the same height as the plain ones: 13 + 2.5 and 14 +
 * 1.5 are both 15.5.
 */
const styles = StyleSheet.create({
  box: {
    paddingVertical: 14,
    paddingHorizontal: SPACING.lg,
    borderWidth: 1.5,
    borderRadius: BORDER_RADIUS.lg,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.5 },
  selected: {
    // The thicker border takes its room from the padding, so that the other choices stay put.
    paddingVertical: 13,
    paddingHorizontal: SPACING.lg - 1,
    borderWidth: 2.5,
    transform: [{ scale: 1.02 }],
    boxShadow: '0 4px 12px rgba(88, 56, 250, 0.3)',
  },
  text: { ...TYPOGRAPHY.subheading, flex: 1, fontFamily: 'DMSans-Medium' },
});
