/*
 * Shows an offline icon, a title, the caller's message and a retry button in a centred column on
 * the theme's background. It doesn't load anything or track a retry: the button just calls
 * `onRetry`, and the parent decides when to replace this view.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useMemo } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { Button } from './Button';
import type { ThemeColors } from './colors';
import { SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

interface LoadErrorStateProps {
  /**
   * Left out, it becomes the title for a profile that failed to load, so other screens should pass
   * their own. An empty string counts as given, because `??` replaces only null and undefined.
   */
  title?: string;
  message: string;
  onRetry: () => void;
  style?: StyleProp<ViewStyle>;
  /**
   * Goes to the button alone, with a suffix: "feed" gives "feed-retry".
   */
  testID?: string;
}

/** Fills the place of something that couldn't be loaded, and offers to try again. */
export function LoadErrorState({ title, message, onRetry, style, testID }: LoadErrorStateProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Built again only when the theme hands over another `colors` object.
  const styles = useMemo(() => createStyles(colors), [colors]);

  return (
    <View style={[styles.area, style]}>
      <Ionicons name="cloud-offline-outline" size={64} color={colors.text.tertiary} />
      <Text style={styles.title}>{title ?? t('errors.profileLoadTitle')}</Text>
      <Text style={styles.message}>{message}</Text>
      <Button
        title={t('common.tryAgain')}
        onPress={onRetry}
        style={styles.button}
        testID={testID && `${testID}-retry`}
      />
    </View>
  );
}

/**
 * A function and not a constant, since the colours are known only while rendering.
 */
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
      ...TYPOGRAPHY.lead,
      marginTop: SPACING.sm,
      textAlign: 'center',
      color: colors.text.secondary,
    },
    button: { marginTop: SPACING.xl, paddingHorizontal: SPACING.xxl },
  });
