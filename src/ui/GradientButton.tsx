import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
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

import { BORDER_RADIUS, SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { FONT_WEIGHTS } from './typography';
import { usePressScale } from './usePressScale';

interface GradientButtonProps {
  onPress?: () => void;
  title: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  disabled?: boolean;
  loading?: boolean;
  scaleValue?: number;
  size?: 'default' | 'small';
  leadingIcon?: ReactNode;
  testID?: string;
}

/** The app's main call to action. */
export function GradientButton({
  onPress,
  title,
  style,
  textStyle,
  disabled = false,
  loading = false,
  scaleValue = 0.97,
  size = 'default',
  leadingIcon,
  testID,
}: GradientButtonProps) {
  const { colors } = useTheme();
  const { scaleStyle, ...pressHandlers } = usePressScale(scaleValue);
  const isFlat = disabled && !loading;
  const faceStyle = [styles.face, size === 'small' && styles.smallFace, style];

  const content = (
    <>
      {/* Stays in its place under the spinner, so that the button keeps its size. */}
      <View style={[styles.content, loading && styles.hidden]}>
        {leadingIcon && <View style={styles.icon}>{leadingIcon}</View>}
        <Text
          style={[
            styles.title,
            size === 'small' && styles.smallTitle,
            !isFlat && styles.raisedTitle,
            textStyle,
          ]}
        >
          {title}
        </Text>
      </View>
      {loading && (
        <ActivityIndicator size="small" color="#FFFFFF" style={StyleSheet.absoluteFill} />
      )}
    </>
  );

  return (
    <Pressable
      {...pressHandlers}
      onPress={onPress}
      disabled={disabled || loading}
      accessibilityRole="button"
      accessibilityLabel={title}
      aria-busy={loading}
      testID={testID}
    >
      <Animated.View style={scaleStyle}>
        {isFlat ? (
          <View style={[faceStyle, styles.flatFace, { backgroundColor: colors.chat.disabled }]}>
            {content}
          </View>
        ) : (
          <LinearGradient
            colors={colors.buttonGradient}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={faceStyle}
          >
            {content}
          </LinearGradient>
        )}
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  face: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 14,
    paddingHorizontal: SPACING.xl,
    borderRadius: BORDER_RADIUS.xxl,
    boxShadow: '0 2px 4px rgba(0, 0, 0, 0.2)',
  },
  smallFace: {
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.lg,
  },
  flatFace: { boxShadow: 'none' },
  content: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  hidden: { opacity: 0 },
  icon: { alignItems: 'center', justifyContent: 'center', marginEnd: SPACING.sm },
  title: {
    flexShrink: 1,
    fontFamily: 'DMSans-Bold',
    fontSize: 16,
    fontWeight: FONT_WEIGHTS.bold,
    textAlign: 'center',
    color: '#FFFFFF',
  },
  raisedTitle: {
    textShadowColor: 'rgba(0, 0, 0, 0.3)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  smallTitle: { fontSize: 14 },
});
