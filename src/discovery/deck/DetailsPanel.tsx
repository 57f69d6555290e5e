import { useCallback, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { navigationService } from '@/core/navigation';
import { useTranslation } from '@/i18n/translator';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { CategoryPills } from '../CategoryPills';
import type { Character } from '../types';

import { PhotoGalleryOverlay } from './PhotoGalleryOverlay';

const PADDING = SPACING.xl;
const TILE_GAP = SPACING.sm;
const LEAST_TILE = 100;

/** As many square tiles as fit into one row of the panel. */
function tilesFor(panelWidth: number): { count: number; side: number } {
  const row = panelWidth - 2 * PADDING + TILE_GAP;
  const count = Math.max(0, Math.floor(row / (LEAST_TILE + TILE_GAP)));
  return { count, side: count && Math.floor(row / count) - TILE_GAP };
}

interface DetailsPanelProps {
  character: Character;
  showCreatorHandle: boolean;
}

/** What a card says, beside it where there is room. */
export function DetailsPanel({ character, showCreatorHandle }: DetailsPanelProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [width, setWidth] = useState(0);
  const [shownPhoto, setShownPhoto] = useState<number | null>(null);
  const closeGallery = useCallback(() => setShownPhoto(null), []);
  const { name, creator_username: username, categories, tagline, description } = character;
  const avatars = character.avatars ?? [];
  const { count, side } = tilesFor(width);

  return (
    <View
      style={styles.panel}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      testID="swipe-details-panel"
    >
      <ScrollView key={character.character_id} contentContainerStyle={styles.content}>
        <Text
          style={[styles.name, { color: colors.text.primary }]}
          numberOfLines={1}
          accessibilityRole="header"
        >
          {name}
        </Text>
        {showCreatorHandle && !!username && (
          <Text
            style={[styles.creator, { color: colors.primary }]}
            onPress={() => navigationService.navigate('CreatorProfile', { username })}
            accessibilityRole="link"
          >
            {t('swipe.createdBy', { username })}
          </Text>
        )}
        <CategoryPills categories={categories} maxVisible={Infinity} size="md" />
        {!!tagline && (
          <Text style={[TYPOGRAPHY.story, { color: colors.text.secondary }]}>{tagline}</Text>
        )}
        {!!description && (
          <Text style={[TYPOGRAPHY.lead, { color: colors.text.primary }]}>{description}</Text>
        )}
        {avatars.length > 1 && (
          <View style={styles.tiles}>
            {avatars.slice(0, count).map((url, index) => (
              <Pressable
                key={index}
                onPress={() => setShownPhoto(index)}
                accessibilityRole="button"
                accessibilityLabel={`View photo ${index + 1} of ${name}`}
              >
                <OptimizedImage
                  source={url}
                  preset="characterCard"
                  contentPosition="top"
                  accessibilityLabel=""
                  style={[styles.tile, { width: side, height: side }]}
                />
              </Pressable>
            ))}
          </View>
        )}
      </ScrollView>
      <PhotoGalleryOverlay
        photos={avatars}
        initialIndex={shownPhoto ?? 0}
        visible={shownPhoto !== null}
        onClose={closeGallery}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flex: 45 },
  content: { gap: SPACING.lg, padding: PADDING },
  name: { ...TYPOGRAPHY.title, fontSize: 28, lineHeight: 36 },
  creator: { ...TYPOGRAPHY.label, alignSelf: 'flex-start' },
  tiles: { flexDirection: 'row', gap: TILE_GAP },
  tile: { borderRadius: BORDER_RADIUS.sm },
});
