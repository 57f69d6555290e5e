/*
 * Lays out a centred message with an optional picture, retry button and further children, and
 * derives a loading and an error variant from it. The variants pass their props through and set
 * what makes them special after the spread, so a caller can't replace the spinner or the error
 * colour.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View, type ViewProps } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { Button, type ButtonProps } from './Button';
import { SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

interface NoticeProps extends ViewProps {
  text?: string;
  textColor?: string;
  /** Above the text. */
  picture?: ReactNode;
  /** Says "Retry" unless it has a title. */
  retry?: Partial<ButtonProps>;
}

/** Stands in the place of a list or a page that has nothing to show. */
export function Notice({ text, textColor, picture, retry, style, children, ...rest }: NoticeProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Without a button or children the whole notice is one element for a screen reader. With them it
  // must not be, or the button inside could not be reached by itself.
  return (
    <View accessible={!retry && !children} {...rest} style={[styles.area, style]}>
      {picture}
      {!!text && (
        <Text style={[styles.text, { color: textColor ?? colors.text.secondary }]}>{text}</Text>
      )}
      {retry && <Button title={t('common.retry')} {...retry} style={styles.retry} />}
      {children}
    </View>
  );
}

export function LoadingNotice(props: Omit<NoticeProps, 'picture' | 'retry'>) {
  const { colors } = useTheme();
  return <Notice {...props} picture={<ActivityIndicator size="large" color={colors.primary} />} />;
}

export function ErrorNotice(props: Omit<NoticeProps, 'textColor'>) {
  const { colors } = useTheme();
  // The live region stands before the spread, so a caller may choose another one. It lets a screen
  // reader announce an error that appears while the user is elsewhere.
  return <Notice accessibilityLiveRegion="polite" {...props} textColor={colors.status.error} />;
}

const styles = StyleSheet.create({
  area: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.lg,
    padding: SPACING.xxl,
  },
  text: { ...TYPOGRAPHY.lead, textAlign: 'center' },
  retry: { paddingHorizontal: SPACING.xxl },
});
