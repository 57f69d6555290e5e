/*
 * Shows a banner of the store as a card, with the promo's countdown at the bottom. A banner with a
 * picture shows only that, and its title becomes the label for screen readers; the subtitle is
 * then left out. A banner without one shows its title and subtitle as text.
 */
import { StyleSheet, View } from 'react-native';

import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { StoreBanner } from '../types';

import { PromoCountdownTimer } from './PromoCountdownTimer';

interface StoreBannerCardProps {
  banner: StoreBanner;
  /**
   * Handed on to the countdown. The card stays when the time is up, unless its owner takes it
   * away.
   */
  onExpired?: () => void;
  /**
   * The picture and the countdown add their own endings to it. Without it they get no ID, where a
   * bare template would give 'undefined-image'.
   */
  testID?: string;
}

export function StoreBannerCard({ banner, onExpired, testID }: StoreBannerCardProps) {
  const { colors } = useTheme();
  // An empty image_url counts as no picture. A picture without a title is passed over by screen
  // readers, as there is nothing to read out.
  const { image_url, title, subtitle, ends_at } = banner;
  return (
    <View
      style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border.light }]}
      testID={testID}
    >
      {image_url ? (
        <OptimizedImage
          source={image_url}
          style={styles.picture}
          accessible={Boolean(title)}
          accessibilityLabel={title ?? undefined}
          testID={testID && `${testID}-image`}
        />
      ) : (
        <View style={styles.words}>
          {title ? (
            <Text style={[TYPOGRAPHY.heading, { color: colors.text.primary }]} numberOfLines={2}>
              {title}
            </Text>
          ) : null}
          {subtitle ? (
            <Text style={[TYPOGRAPHY.note, { color: colors.text.secondary }]} numberOfLines={3}>
              {subtitle}
            </Text>
          ) : null}
        </View>
      )}
      <PromoCountdownTimer
        endsAt={ends_at}
        onExpired={onExpired}
        testID={testID && `${testID}-countdown`}
      />
    </View>
  );
}

/**
 * The hidden overflow cuts the picture to the card's round corners.
 */
const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: BORDER_RADIUS.lg, overflow: 'hidden' },
  picture: { width: '100%', height: 160 },
  words: { gap: SPACING.xs, padding: SPACING.lg, paddingBottom: SPACING.sm },
});
