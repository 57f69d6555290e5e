import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useLayoutMode } from '@/core/useLayoutMode';
import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { Notice } from '@/ui/Notice';

import type { GalleryImage } from '../types';

import { Cell } from './Cell';
import { CELL_GAP, geometryOf } from './geometry';

interface PhotoGridProps {
  images: GalleryImage[];
  characterName: string;
  width: number;
  isLoadingMore: boolean;
  onEndReached: () => void;
  onOpen: (index: number) => void;
}

export function PhotoGrid({
  images,
  characterName,
  width,
  isLoadingMore,
  onEndReached,
  onOpen,
}: PhotoGridProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const { columns, side } = geometryOf(width, useLayoutMode().isWide);
  const length = side + CELL_GAP;

  return (
    <FlatList
      key={columns}
      data={images}
      numColumns={columns}
      keyExtractor={({ image_id }) => image_id}
      getItemLayout={(_, row) => ({ length, offset: length * row, index: row })}
      renderItem={({ item, index }) => (
        <Cell
          image={item}
          index={index}
          side={side}
          characterName={characterName}
          onPress={onOpen}
        />
      )}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.5}
      ListEmptyComponent={
        <Notice
          picture={<Ionicons name="images-outline" size={64} color={COLORS.text.tertiary} />}
          text={t('character.noPhotosYet')}
          textColor={COLORS.text.tertiary}
          accessibilityLabel="No photos yet"
          testID="gallery-empty-state"
        />
      }
      // Always as high: a list that changes its length reaches its end anew, and would ask for a
      // failed page again after every alert.
      ListFooterComponent={
        <View style={[styles.footer, { marginBottom: bottom }]}>
          {isLoadingMore && (
            <ActivityIndicator color={COLORS.primary} testID="gallery-loading-more" />
          )}
        </View>
      }
      contentContainerStyle={styles.content}
      showsVerticalScrollIndicator={false}
      testID="gallery-image-list"
    />
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: CELL_GAP / 2 },
  footer: { height: 56, justifyContent: 'center' },
});
