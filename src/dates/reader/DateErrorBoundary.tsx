/*
 * Catches errors thrown while its children are drawn and puts a card with a retry button in their
 * place. React first asks getDerivedStateFromError for the state that selects the card, then calls
 * componentDidCatch, which logs and tells the caller. Retrying clears that state and mounts the
 * children afresh; if they throw again, the card returns. Errors in event handlers or in
 * asynchronous code don't pass through here.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { LightTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface DateErrorBoundaryProps {
  children: ReactNode;
  onError?: () => void;
  onReset?: () => void;
}

interface Breakage {
  hasError: boolean;
  error: Error | null;
}

/** A date that can't be drawn leaves the rest of the chat usable. */
export class DateErrorBoundary extends Component<DateErrorBoundaryProps, Breakage> {
  override state: Breakage = { hasError: false, error: null };

  /**
   * Runs during rendering, so it must stay free of side effects; logging and onError wait for
   * componentDidCatch.
   */
  static getDerivedStateFromError(error: Error): Breakage {
    return { hasError: true, error };
  }

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    logger.error('Date error boundary caught error:', error, componentStack);
    this.props.onError?.();
  }

  /**
   * An arrow function keeps its this when handed on as onRetry. The state change only queues a
   * render, so whatever onReset repairs is in place before the children are drawn again.
   */
  private readonly handleReset = () => {
    this.setState({ hasError: false, error: null });
    this.props.onReset?.();
  };

  /**
   * While the card is shown the children are unmounted, so their local state is lost.
   */
  override render() {
    if (!this.state.hasError) return this.props.children;
    return (
      <LightTheme>
        <Fallback error={this.state.error} onRetry={this.handleReset} />
      </LightTheme>
    );
  }
}

/**
 * A component of its own because the class can't call hooks. An error thrown in here goes to the
 * next boundary above. An empty message reads "Unknown error", and a null error leaves the detail
 * out.
 */
function Fallback({ error, onRetry }: { error: Error | null; onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <View style={styles.area}>
      <View style={styles.card}>
        <Text style={styles.emoji} aria-hidden>
          😕
        </Text>
        <Text style={styles.title} accessibilityRole="header">
          {t('errors.dateErrorTitle')}
        </Text>
        <Text style={styles.message}>{t('errors.dateErrorMessage')}</Text>
        {!!error && (
          <Text style={styles.detail} numberOfLines={4}>
            {error.message || 'Unknown error'}
          </Text>
        )}
        <Button title={t('common.tryAgain')} onPress={onRetry} accessibilityLabel="Retry date" />
        <Text style={styles.help}>{t('errors.dateErrorHelp')}</Text>
      </View>
    </View>
  );
}

/**
 * Evaluated once on load from fixed colours, so the card doesn't follow the user's theme.
 */
const styles = StyleSheet.create({
  area: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: SPACING.lg },
  card: {
    width: '100%',
    maxWidth: 400,
    gap: SPACING.md,
    padding: SPACING.xl,
    borderWidth: 1,
    borderColor: COLORS.border.medium,
    borderRadius: BORDER_RADIUS.lg,
    backgroundColor: COLORS.surface,
  },
  emoji: { fontSize: 48, textAlign: 'center' },
  title: { ...TYPOGRAPHY.title, textAlign: 'center', color: COLORS.text.primary },
  message: { ...TYPOGRAPHY.body, textAlign: 'center', color: COLORS.text.secondary },
  detail: {
    ...TYPOGRAPHY.caption,
    fontFamily: 'monospace',
    padding: SPACING.md,
    borderRadius: BORDER_RADIUS.sm,
    backgroundColor: COLORS.background.secondary,
    color: COLORS.text.secondary,
  },
  help: { ...TYPOGRAPHY.caption, textAlign: 'center', color: COLORS.text.secondary },
});
