/*
 * Dresses the shared Button as a raised gradient button and maps `loading` and `leadingIcon` to
 * its `busy` and `icon`. A button that is disabled without loading turns flat and grey instead.
 */
import { StyleSheet } from 'react-native';

import { Button, type ButtonProps } from './Button';
import { BORDER_RADIUS, SPACING } from './scales';
import { useTheme } from './ThemeProvider';
import { FONT_WEIGHTS } from './typography';

/**
 * The omitted props are set by this component or offered under another name, so a caller can't
 * pass them.
 */
interface GradientButtonProps extends Omit<ButtonProps, 'variant' | 'pill' | 'icon' | 'busy'> {
  loading?: boolean;
  leadingIcon?: ButtonProps['icon'];
}

/** The app's main call to action. */
export function GradientButton({
  style,
  textStyle,
  loading = false,
  leadingIcon,
  ...button
}: GradientButtonProps) {
  const { colors } = useTheme();
  // Loading wins: with both flags set the button keeps its gradient.
  const isFlat = button.disabled && !loading;

  // Order matters here. `numberOfLines` stands before the spread, so callers may change it, while
  // `variant`, `busy` and `icon` come after. The grey face follows the caller's `style`, so that a
  // custom background can't hide the disabled state.
  return (
    <Button
      numberOfLines={3}
      {...button}
      variant={isFlat ? 'solid' : 'gradient'}
      busy={loading}
      icon={leadingIcon}
      style={[
        styles.face,
        button.size === 'small' && styles.smallFace,
        style,
        isFlat && { backgroundColor: colors.chat.disabled, boxShadow: 'none' },
      ]}
      textStyle={[styles.title, !isFlat && styles.raisedTitle, textStyle]}
    />
  );
}

const styles = StyleSheet.create({
  face: {
    paddingVertical: 14,
    paddingHorizontal: SPACING.xl,
    borderRadius: BORDER_RADIUS.xxl,
    boxShadow: '0 2px 4px rgba(0, 0, 0, 0.2)',
    // It turns grey where the others fade.
    opacity: 1,
  },
  smallFace: {
    minHeight: 0,
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.lg,
  },
  title: { fontFamily: 'DMSans-Bold', fontWeight: FONT_WEIGHTS.bold },
  raisedTitle: {
    textShadowColor: 'rgba(0, 0, 0, 0.3)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
