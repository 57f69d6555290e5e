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

const NAME_LINE = 30;

/** On a small phone the words reach above the gradient, into a photo that may be light. */
const ON_PHOTO = {
  color: OVERLAY_COLORS.text,
  textShadowColor: OVERLAY_COLORS.backgroundHeavy,
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 4,
};

const styles = StyleSheet.create({
  info: {
    position: 'absolute',
    top: SPACING.xl,
    bottom: 88,
    minHeight: NAME_LINE,
    start: SPACING.lg,
    end: SPACING.lg,
    justifyContent: 'flex-end',
    gap: SPACING.xs,
    pointerEvents: 'box-none',
  },
  // On a phone held sideways the last of them are cut off, and not the name.
  facts: { gap: 6, maxHeight: '100%', overflow: 'hidden', pointerEvents: 'none' },
  name: { ...TYPOGRAPHY.title, ...ON_PHOTO, fontSize: 24, lineHeight: NAME_LINE },
  handle: { ...TYPOGRAPHY.label, ...ON_PHOTO, color: OVERLAY_COLORS.textFaded },
  tagline: { ...TYPOGRAPHY.subheading, ...ON_PHOTO },
  bio: { flexShrink: 1, overflow: 'hidden' },
  unseen: { opacity: 0 },
});
