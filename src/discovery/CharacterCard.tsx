/*
 * Draws one character's card: a frame with, on request, category chips and a hint of how near the
 * user is to unlocking the character. The variant decides the width and whether there is room for
 * the tagline and the hint's message.
 */
import { memo, useMemo } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { SPACING } from '@/ui/scales';

import { CardFrame } from './card/CardFrame';
import { CategoryChips } from './card/CategoryChips';
import type { Character } from './types';
import { UnlockProgressHint } from './UnlockProgressHint';
import { calculateUnlockProximity, type UserTraits } from './unlockProximity';

interface CharacterCardProps {
  character: Character;
  /**
   * Receives the whole character. Without it a press does nothing.
   */
  onPress?: (character: Character) => void;
  variant?: 'small' | 'large' | 'grid';
  /**
   * Without them there is no hint, even when showUnlockProgress is set.
   */
  userTraits?: UserTraits;
  showUnlockProgress?: boolean;
  showCategoryTags?: boolean;
}

export const CharacterCard = memo(function CharacterCard({
  character,
  onPress,
  variant = 'small',
  userTraits,
  showUnlockProgress = false,
  showCategoryTags = false,
}: CharacterCardProps) {
  const { name, tagline, categories, is_unlocked, unlock_requirements } = character;
  const isRoomy = variant !== 'small';
  // Null, and so no hint, unless the character is locked, the hint is wanted and the user's traits
  // are known. The traits are compared by identity, so a parent that rebuilds them on each render
  // has this reckoned each time.
  const proximity = useMemo(
    () =>
      !is_unlocked && showUnlockProgress && userTraits
        ? calculateUnlockProximity(unlock_requirements, userTraits)
        : null,
    [is_unlocked, showUnlockProgress, unlock_requirements, userTraits],
  );

  return (
    <CardFrame
      character={character}
      showTagline={isRoomy}
      style={sizes[variant]}
      onPress={() => onPress?.(character)}
      accessibilityLabel={`${name}, ${tagline ?? ''}`}
      accessibilityHint="Tap to view character details"
      testID={`character-card-${character.character_id}`}
    >
      {showCategoryTags && !!categories?.length && (
        <ScrollView horizontal showsHorizontalScrollIndicator={false}>
          <CategoryChips categories={categories} />
        </ScrollView>
      )}
      {proximity && <UnlockProgressHint proximity={proximity} showMessage={isRoomy} />}
    </CardFrame>
  );
});

/**
 * The fixed widths carry a margin at their end to part them from the next card in a row; the grid
 * card fills its cell and leaves the spacing to its parent.
 */
const sizes = StyleSheet.create({
  small: { width: 120, marginEnd: SPACING.md },
  large: { width: 160, marginEnd: SPACING.lg },
  grid: { width: '100%' },
});
