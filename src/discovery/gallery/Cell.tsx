import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS, DARK_COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { SPACING } from '@/ui/scales';

import { LockBadge } from '../parts/LockBadge';
import type { GalleryImage } from '../types';

import { CELL_GAP } from './geometry';

interface CellProps {
  image: GalleryImage;
  index: number;
  side: number;
  characterName: string;
  onPress: (index: number) => void;
}

export const Cell = memo(function Cell({ image, index, side, characterName, onPress }: CellProps) {
  const suffix = image.is_unlocked ? '' : ' - locked';
  return (
    <Pressable
      style={[styles.cell, { width: side, height: side }]}
      onPress={() => onPress(index)}
      accessibilityRole="button"
      accessibilityLabel={`Photo ${index + 1} of ${characterName}${suffix}`}
      testID={`gallery-image-${index}`}
    >
      <OptimizedImage
        source={image.url}
        preset="galleryImage"
        contentPosition="top"
        style={StyleSheet.absoluteFill}
        accessibilityLabel={`${characterName} ${image.image_type} photo`}
      />
      {!image.is_unlocked && <Lock image={image} />}
    </Pressable>
  );
});

function Lock({ image }: { image: GalleryImage }) {
  const { t } = useTranslation();
  const cost = image.gem_cost ?? 0;
  const level = image.unlock_level ?? 0;

  if (image.requires_gem_unlock) {
    return (
      <View style={styles.veil}>
        <Ionicons name="lock-closed" size={24} color={COLORS.white} />
        {cost > 0 && <LockBadge text={String(cost)} gemColor={COLORS.accent} />}
      </View>
    );
  }
  if (level <= 0) return null;
  return (
    <View style={styles.veil}>
      <Ionicons name="heart" size={20} color={COLORS.primary} />
      <LockBadge text={t('character.levelShort', { level })} />
    </View>
  );
}

const styles = StyleSheet.create({
  cell: {
    margin: CELL_GAP / 2,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: DARK_COLORS.surface,
  },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.xs,
    backgroundColor: OVERLAY_COLORS.lockBackdrop,
  },
});
