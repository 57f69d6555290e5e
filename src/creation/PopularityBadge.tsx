/*
 * Turns a like count into a small pill of flames and a shortened number. The tier sets how many
 * flames there are and whether anything is drawn, and the number is formatted apart from it.
 */
import { memo } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';

/**
 * The badge's accessibility label spells out "of 3", so another milestone means changing that text
 * too.
 */
export const POPULARITY_MILESTONES = [10, 100, 1000];

/**
 * Counts the milestones reached, each one included: 99 gives 1, 100 gives 2.
 */
export const popularityTier = (count: number) =>
  POPULARITY_MILESTONES.filter((milestone) => count >= milestone).length;

export function formatLikeCount(count: number): string {
  if (count < 1000) return String(count);
  const thousands = count / 1000;
  // Number drops a trailing zero, so 1000 becomes "1.0" and then 1k. Just below ten thousand still
  // rounds up: 9999 gives 10k. From there on it is cut, not rounded: 12,945 gives 12k.
  return `${thousands < 10 ? Number(thousands.toFixed(1)) : Math.floor(thousands)}k`;
}

interface PopularityBadgeProps {
  likeCount: number;
  variant?: 'overlay' | 'tile';
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A flame for each milestone of right swipes. Before the first there is no badge. */
export const PopularityBadge = memo(function PopularityBadge({
  likeCount,
  variant = 'overlay',
  style,
  testID = 'popularity-badge',
}: PopularityBadgeProps) {
  const tier = popularityTier(likeCount);
  if (tier === 0) return null;
  return (
    <View
      style={[styles.pill, variant === 'tile' && styles.onTile, style]}
      accessible
      accessibilityLabel={`${likeCount} right swipes — popularity tier ${tier} of 3`}
      testID={testID}
    >
      <Text style={styles.label} numberOfLines={1}>
        {`${'🔥'.repeat(tier)} ${formatLikeCount(likeCount)}`}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'flex-start',
    paddingHorizontal: SPACING.sm,
    paddingVertical: 3,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: OVERLAY_COLORS.backgroundMedium,
  },
  onTile: { backgroundColor: OVERLAY_COLORS.backgroundSemiHeavy },
  label: { fontFamily: 'DMSans-Bold', fontSize: 12, lineHeight: 16, color: OVERLAY_COLORS.text },
});
