import Ionicons from '@expo/vector-icons/Ionicons';
import { memo, useCallback, useState } from 'react';
import {
  FlatList,
  Platform,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewToken,
} from 'react-native';

import { OVERLAY_COLORS } from '@/ui/colors';
import { LeftToRight } from '@/ui/layoutDirection';
import { Modal } from '@/ui/Modal';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { ModalToastLayer } from '@/ui/ToastLayer';
import { TYPOGRAPHY } from '@/ui/typography';

const MOSTLY_VISIBLE = { itemVisiblePercentThreshold: 50 };

/** A browser's list can't count its pages from the right, and would show none. */
const Backdrop = Platform.OS === 'web' ? LeftToRight : View;

interface PagerProps {
  photos: readonly string[];
  initialIndex: number;
  onClose: () => void;
}

/** A character's photos over the whole screen, one to a page. */
export const PhotoGalleryOverlay = memo(function PhotoGalleryOverlay({
  visible,
  ...pager
}: PagerProps & { visible: boolean }) {
  if (!visible) return null;
  return (
    <Modal
      animationType="fade"
      onRequestClose={pager.onClose}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
    >
      <Pager key={pager.initialIndex} {...pager} />
      <ModalToastLayer isOpen />
    </Modal>
  );
});

function Pager({ photos, initialIndex, onClose }: PagerProps) {
  const { width, height } = useWindowDimensions();
  const [page, setPage] = useState(initialIndex);
  const follow = useCallback(({ viewableItems }: { viewableItems: ViewToken[] }) => {
    setPage((last) => viewableItems[0]?.index ?? last);
  }, []);

  return (
    <Backdrop style={styles.backdrop}>
      <FlatList
        data={photos}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        initialScrollIndex={initialIndex}
        getItemLayout={(_, index) => ({ index, length: width, offset: width * index })}
        keyExtractor={(_, index) => String(index)}
        viewabilityConfig={MOSTLY_VISIBLE}
        onViewableItemsChanged={follow}
        renderItem={({ item, index }) => (
          <View style={[styles.page, { width, height }]}>
            <OptimizedImage
              source={item}
              preset="galleryImage"
              contentFit="contain"
              accessibilityLabel={`Photo ${index + 1}`}
              style={styles.photo}
            />
          </View>
        )}
      />
      <View style={styles.header}>
        {photos.length > 1 && (
          <Text style={styles.counter}>
            {page + 1} / {photos.length}
          </Text>
        )}
        <Pressable
          style={styles.close}
          onPress={onClose}
          accessibilityRole="button"
          accessibilityLabel="Close photo gallery"
          testID="photo-gallery-close-button"
        >
          <Ionicons name="close" size={32} color={OVERLAY_COLORS.text} />
        </Pressable>
      </View>
    </Backdrop>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.9)' },
  page: { justifyContent: 'center' },
  photo: { height: '75%' },
  header: {
    position: 'absolute',
    top: 40,
    start: SPACING.lg,
    end: SPACING.lg,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  counter: {
    ...TYPOGRAPHY.label,
    paddingVertical: SPACING.xs,
    paddingHorizontal: SPACING.md,
    borderRadius: BORDER_RADIUS.round,
    writingDirection: 'ltr',
    color: OVERLAY_COLORS.text,
    backgroundColor: OVERLAY_COLORS.whiteSubtle,
  },
  close: {
    position: 'absolute',
    end: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
