/*
 * Draws one fixed illustration, a title, an optional message and then the caller's children in a
 * centred column. It keeps no state: the words come from the props, and the text colours are read
 * from the theme on each render.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OptimizedImage } from './OptimizedImage';
import { SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

interface EmptyStateProps {
  title: string;
  /**
   * Left out, it adds no second text, and no gap stays behind for it.
   */
  message?: string;
  /** What the user can do about it. */
  children?: ReactNode;
}

/** Fills a screen that has nothing to show yet. */
export function EmptyState({ title, message, children }: EmptyStateProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.area}>
      <OptimizedImage
        source={require('@assets/illustrations/empty-states/no-cards.png')}
        style={styles.picture}
      />
      <Text style={[TYPOGRAPHY.headline, styles.centred, { color: colors.text.primary }]}>
        {title}
      </Text>
      {message && (
        <Text style={[TYPOGRAPHY.body, styles.centred, { color: colors.text.secondary }]}>
          {message}
        </Text>
      )}
      {children}
    </View>
  );
}

/**
 * No colours here: they depend on the theme, so the component adds them inline.
 */
const styles = StyleSheet.create({
  area: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.md,
    padding: SPACING.xxl,
  },
  picture: { width: 200, height: 200 },
  centred: { textAlign: 'center' },
});
