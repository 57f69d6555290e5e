import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useLayoutMode } from '@/core/useLayoutMode';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import type { ViewerImage } from '@/ui/ImageViewerModal';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { LockBadge } from './parts/LockBadge';

const MOST_SHOWN = 4;

const costOf = (image: ViewerImage) => image.gem_cost || 5;

interface PhotoGridPreviewProps {
  images: readonly ViewerImage[];
  onViewAll: () => void;
  characterName: string;
}

/** The first photos of a gallery. Each of them, like the button, leads to all. */
export function PhotoGridPreview({ images, onViewAll, characterName }: PhotoGridPreviewProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { isWide } = useLayoutMode();
  const { bottom } = useSafeAreaInsets();
  if (images.length === 0) return null;

  return (
    <View style={[styles.preview, { marginBottom: bottom }]}>
      <View style={[styles.grid, { columnGap: isWide ? '2.6%' : '3.9%' }]}>
        {images.slice(0, MOST_SHOWN).map((image, index) => (
          <Pressable
            key={image.image_id}
            style={[
              styles.tile,
              { width: isWide ? '23%' : '48%', backgroundColor: colors.background.secondary },
            ]}
            onPress={() => onViewAll()}
            accessibilityRole="button"
            accessibilityLabel={labelOf(image, index, characterName)}
          >
            <OptimizedImage
              source={image.url}
              preset="characterCard"
              contentPosition="top"
              blurRadius={image.is_unlocked ? 0 : 20}
              style={StyleSheet.absoluteFill}
            />
            {!image.is_unlocked && <Lock image={image} />}
          </Pressable>
        ))}
      </View>
      <Button
        title={t('character.viewAllPhotos')}
        icon="images"
        endIcon={<DirectionalIcon name="chevron-forward" size={20} color={colors.white} />}
        onPress={() => onViewAll()}
        accessibilityLabel={`View all photos of ${characterName}`}
      />
    </View>
  );
}

function labelOf(image: ViewerImage, index: number, characterName: string): string {
  if (image.is_unlocked) return `View photo ${index + 1} of ${characterName}`;
  return image.requires_gem_unlock
    ? `Locked photo, requires ${costOf(image)} gems to unlock`
    : `Locked photo, unlock at level ${image.unlock_level ?? '?'}`;
}

function Lock({ image }: { image: ViewerImage }) {
  const { t } = useTranslation();
  const level = image.unlock_level ?? '?';
  return (
    <View style={styles.veil}>
      <Ionicons name="lock-closed" size={28} color={COLORS.white} />
      {image.requires_gem_unlock ? (
        <LockBadge text={String(costOf(image))} gemColor={COLORS.white} style={styles.price} />
      ) : (
        <LockBadge text={t('character.levelShort', { level })} style={styles.level} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  preview: { gap: SPACING.md },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    // Yoga stretches a tile to its line, whatever its aspect ratio.
    alignItems: 'flex-start',
    rowGap: SPACING.md,
  },
  tile: { aspectRatio: 3 / 4, borderRadius: BORDER_RADIUS.md, overflow: 'hidden' },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: OVERLAY_COLORS.lockBackdrop,
  },
  price: {
    position: 'absolute',
    top: SPACING.sm,
    end: SPACING.sm,
    backgroundColor: COLORS.primary,
  },
  level: { position: 'absolute', bottom: SPACING.sm, start: SPACING.sm },
});
