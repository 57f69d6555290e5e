/*
 * Fills the free space with a centred message, adding a spinner, a retry button or further content
 * as asked. It decides nothing about loading itself; the caller picks the kind and the text.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface OptionsNoticeProps {
  /**
   * Affects looks alone: 'loading' adds the spinner and 'error' colours the text, while 'empty' is
   * plain text. A retry button appears for any kind if `retry` is given.
   */
  kind: 'loading' | 'error' | 'empty';
  text: string;
  /**
   * Spread into the button, whose title is set here, so callers supply just the action and its
   * labels.
   */
  retry?: { onPress: () => void; accessibilityLabel: string; testID: string };
  /**
   * Placed below the retry button, or directly below the text without one.
   */
  children?: ReactNode;
  testID: string;
}

/** Stands in the place of the looks or the voices while there are none to show. */
export function OptionsNotice({ kind, text, retry, children, testID }: OptionsNoticeProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const color = kind === 'error' ? colors.status.error : colors.text.secondary;
  return (
    <View style={styles.area} testID={testID}>
      {kind === 'loading' && <ActivityIndicator size="large" color={colors.primary} />}
      <Text style={[styles.text, { color }]} accessibilityLiveRegion="polite">
        {text}
      </Text>
      {retry && <Button {...retry} pill title={t('common.tryAgain')} style={styles.retry} />}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  area: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.lg,
    padding: SPACING.xl,
  },
  text: { ...TYPOGRAPHY.body, textAlign: 'center' },
  retry: { paddingHorizontal: SPACING.xl },
});
