import Ionicons from '@expo/vector-icons/Ionicons';
import { useMemo } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import type { ThemeColors } from './colors';
import { BORDER_RADIUS, SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

interface LoadErrorStateProps {
  title?: string;
  message: string;
  onRetry: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Fills the place of something that couldn't be loaded, and offers to try again. */
export function LoadErrorState({ title, message, onRetry, style, testID }: LoadErrorStateProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useMemo(() => createStyles(colors), [colors]);

  return (
    <View style={[styles.area, style]}>
      <Ionicons name="cloud-offline-outline" size={64} color={colors.text.tertiary} />
      <Text style={styles.title}>{title ?? t('errors.profileLoadTitle')}</Text>
      <Text style={styles.message}>{message}</Text>
      <Pressable
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        onPress={onRetry}
        accessibilityRole="button"
        accessibilityLabel={t('common.tryAgain')}
        testID={testID && `${testID}-retry`}
      >
        <Text style={styles.buttonText}>{t('common.tryAgain')}</Text>
      </Pressable>
    </View>
  );
}

const createStyles = (colors: ThemeColors) =>
  StyleSheet.create({
    area: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: SPACING.xxl,
      backgroundColor: colors.background.primary,
    },
    title: {
      marginTop: SPACING.lg,
      fontFamily: 'DMSans-SemiBold',
      fontSize: 20,
      fontWeight: '600',
      textAlign: 'center',
      color: colors.text.primary,
    },
    message: {
      marginTop: SPACING.sm,
      fontFamily: 'DMSans-Regular',
      fontSize: 16,
      lineHeight: 24,
      textAlign: 'center',
      color: colors.text.secondary,
    },
    button: {
      marginTop: SPACING.xl,
      paddingHorizontal: SPACING.xxl,
      paddingVertical: SPACING.md,
      borderRadius: BORDER_RADIUS.md,
      backgroundColor: colors.primary,
    },
    pressed: { opacity: 0.8 },
    buttonText: { ...TYPOGRAPHY.button, textAlign: 'center', color: colors.white },
  });
