import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import {
  Children,
  createContext,
  useContext,
  type ComponentProps,
  type ReactElement,
  type ReactNode,
} from 'react';
import {
  ActivityIndicator,
  Pressable,
  StyleSheet,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import Animated from 'react-native-reanimated';

import { lookOf, type ButtonVariant } from './button/looks';
import { usePressFeedback } from './button/usePressFeedback';
import { BORDER_RADIUS, SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

export interface ButtonProps {
  title: string;
  onPress?: () => void;
  /** `gradient`, `solid` and `danger` are what a place is made for; the others stand back. */
  variant?: ButtonVariant;
  size?: 'default' | 'small';
  pill?: boolean;
  /** Before the title: the name of a glyph, or a drawing of one's own. */
  icon?: ComponentProps<typeof Ionicons>['name'] | ReactElement;
  /** After the title. */
  endIcon?: ReactElement;
  /** A spinner takes the place of the title, and presses are ignored. */
  busy?: boolean;
  disabled?: boolean;
  /** The title shrinks a little before it takes more lines than these. */
  numberOfLines?: number;
  scaleValue?: number;
  /** Under the finger it fades to this, and doesn't shrink. */
  pressedOpacity?: number;
  style?: StyleProp<ViewStyle>;
  /** Its colour is that of the glyph and the spinner too. */
  textStyle?: StyleProp<TextStyle>;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
  labelTestID?: string;
}

const Face = Animated.createAnimatedComponent(Pressable);

const IsInRow = createContext(false);

/** Every button with a title. */
export function Button({
  title,
  variant = 'solid',
  size = 'default',
  pill = false,
  icon,
  endIcon,
  busy = false,
  disabled = false,
  numberOfLines = 2,
  scaleValue = 0.97,
  pressedOpacity,
  style,
  textStyle,
  accessibilityLabel = title,
  labelTestID,
  ...rest
}: ButtonProps) {
  const { theme, colors } = useTheme();
  const { pressStyle, ...pressHandlers } = usePressFeedback(scaleValue, pressedOpacity);
  const { face, ink } = lookOf(variant, colors, theme === 'dark');
  const color = StyleSheet.flatten(textStyle)?.color ?? ink;
  const isInRow = useContext(IsInRow);
  const isSmall = size === 'small';

  return (
    <Face
      {...pressHandlers}
      {...rest}
      disabled={disabled || busy}
      hitSlop={isSmall ? SPACING.xs : undefined}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      aria-busy={busy}
      style={[
        styles.face,
        isSmall && styles.smallFace,
        pill && styles.pill,
        isInRow && styles.inRow,
        face,
        disabled && styles.disabled,
        busy && styles.busy,
        style,
        pressStyle,
      ]}
    >
      {variant === 'gradient' && (
        <LinearGradient
          colors={colors.buttonGradient}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={StyleSheet.absoluteFill}
        />
      )}
      {/* Stays in its place under the spinner, so that the button keeps its size. */}
      <View style={[styles.content, busy && styles.hidden]} aria-hidden={busy}>
        {typeof icon === 'string' ? (
          <Ionicons name={icon} size={isSmall ? 16 : 20} color={color} />
        ) : (
          icon
        )}
        <Text
          style={[styles.title, isSmall && styles.smallTitle, { color }, textStyle]}
          numberOfLines={numberOfLines}
          adjustsFontSizeToFit
          minimumFontScale={0.8}
          testID={labelTestID}
        >
          {title}
        </Text>
        {endIcon}
      </View>
      {busy && <ActivityIndicator size="small" color={color} style={StyleSheet.absoluteFill} />}
    </Face>
  );
}

/** Buttons side by side, equally high. */
export function ButtonRow({ children, shares, style }: ButtonRowProps) {
  return (
    <View style={[styles.row, style]}>
      <IsInRow value>
        {/* A cell for each, since a border or a wider padding would take a larger share of the row. */}
        {Children.map(
          children,
          (button, at) => button && <View style={{ flex: shares?.[at] ?? 1 }}>{button}</View>,
        )}
      </IsInRow>
    </View>
  );
}

interface ButtonRowProps {
  children: ReactNode;
  /** Of the width, in the buttons' order. Equal by default. */
  shares?: readonly number[];
  style?: StyleProp<ViewStyle>;
}

const styles = StyleSheet.create({
  face: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.md,
    overflow: 'hidden',
  },
  smallFace: { minHeight: 36, paddingVertical: SPACING.xs },
  pill: { borderRadius: BORDER_RADIUS.xxl },
  inRow: { flexGrow: 1, paddingHorizontal: SPACING.sm },
  disabled: { opacity: 0.5 },
  busy: { opacity: 0.7 },
  content: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  hidden: { opacity: 0 },
  title: { ...TYPOGRAPHY.button, flexShrink: 1, textAlign: 'center' },
  smallTitle: { fontSize: 14 },
  row: { alignSelf: 'stretch', flexDirection: 'row', gap: SPACING.md },
});
