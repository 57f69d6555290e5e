/*
 * Draws what takes the place of the swipe cards when there are none to show: a failure with a
 * retry, a deck that has run out, and a category without characters. The views keep no state; they
 * pass the caller's callback on to a button, take their words from the translator and, where they
 * draw a picture, its colour from the theme.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { EmptyState } from '@/ui/EmptyState';
import { GradientButton } from '@/ui/GradientButton';
import { Notice } from '@/ui/Notice';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { CategoryIcon } from '../CategoryIcon';

export function FailedDeck({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Notice
      picture={<Ionicons name="cloud-offline-outline" size={64} color={colors.text.tertiary} />}
      text={t('swipe.failedToLoad')}
      retry={{ onPress: onRetry }}
    />
  );
}

export function EmptyDeck({ onReload }: { onReload: () => void }) {
  const { t } = useTranslation();
  return (
    <EmptyState title={t('swipe.noMoreCharacters')} message={t('swipe.checkBackLater')}>
      <Button title={t('swipe.reload')} onPress={onReload} style={styles.button} />
    </EmptyState>
  );
}

interface EmptyCategoryProps {
  categoryKey: string;
  categoryName?: string;
  onBack?: () => void;
}

/**
 * The name defaults to an empty string, so that the message isn't handed an undefined category.
 * `onBack` may be missing too, and the button is drawn all the same.
 */
export function EmptyCategory({ categoryKey, categoryName = '', onBack }: EmptyCategoryProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Widened to a partial record, since the key is any string and the theme may have no colour for
  // it.
  const categoryColors: Partial<Record<string, string>> = colors.category;
  // A key without a colour of its own gets the primary one.
  const color = categoryColors[categoryKey] ?? colors.primary;
  return (
    <Notice
      picture={<CategoryIcon categoryKey={categoryKey} color={color} size={180} />}
      text={t('swipe.categoryEmpty', { category: categoryName })}
    >
      <GradientButton title={t('swipe.backToExplore')} onPress={onBack} style={styles.button} />
    </Notice>
  );
}

const styles = StyleSheet.create({
  button: { marginTop: SPACING.sm, paddingHorizontal: SPACING.xxl },
});
