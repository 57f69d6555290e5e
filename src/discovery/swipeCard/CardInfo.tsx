import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OVERLAY_COLORS } from '@/ui/colors';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import { CategoryPills } from '../CategoryPills';
import type { Character } from '../types';

interface CardInfoProps {
  character: Character;
  isNext: boolean;
  showCreatorHandle: boolean;
  /** The bio: all else lets a touch through to the card. */
  children: ReactNode;
}

export function CardInfo({ character, isNext, showCreatorHandle, children }: CardInfoProps) {
  const { name, creator_username, categories, tagline } = character;
  return (
    <View style={styles.info}>
      <View style={styles.facts}>
        <Text style={styles.name} numberOfLines={2} accessibilityRole="header">
          {name}
        </Text>
        {showCreatorHandle && !!creator_username && (
          <Text style={styles.handle} testID={isNext ? undefined : 'swipe-card-creator-handle'}>
            by @{creator_username}
          </Text>
        )}
        <CategoryPills categories={categories} />
        {!!tagline && <Text style={styles.tagline}>{tagline}</Text>}
      </View>
      {/* Unseen on the waiting card, it keeps its room, so that the name stays in place later. */}
      <View style={[styles.bio, isNext && styles.unseen]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  info: {
    position: 'absolute',
    top: SPACING.xl,
    bottom: 88,
    start: SPACING.lg,
    end: SPACING.lg,
    justifyContent: 'flex-end',
    gap: SPACING.xs,
    pointerEvents: 'box-none',
  },
  facts: { gap: 6, pointerEvents: 'none' },
  name: { ...TYPOGRAPHY.title, fontSize: 24, lineHeight: 30, color: OVERLAY_COLORS.text },
  handle: { ...TYPOGRAPHY.label, color: OVERLAY_COLORS.textFaded },
  tagline: { ...TYPOGRAPHY.subheading, color: OVERLAY_COLORS.text },
  bio: { flexShrink: 1, overflow: 'hidden' },
  unseen: { opacity: 0 },
});
