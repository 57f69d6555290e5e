/*
 * Shows a match's photos in a grid with a full-screen viewer, from which photos can be unlocked
 * for gems or deleted. A Gallery store holds the list, the paging and the purchases, and the
 * screen redraws from its state. Unlocking passes the gem gate first; the gallery then receives
 * openViewer to show the photo. The grid and the viewer share one list, so a photo's index means
 * the same in both.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { StatusBar } from 'expo-status-bar';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { navigationService } from '@/core/navigation';
import type { RootStackParamList } from '@/core/navigation.types';
import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { CentredHeader } from '@/ui/CentredHeader';
import { COLORS } from '@/ui/colors';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { ImageViewerModal } from '@/ui/ImageViewerModal';
import { LoadingNotice, Notice } from '@/ui/Notice';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';
import { InsufficientGemsModal } from '@/wallet/InsufficientGemsModal';
import { useWallet } from '@/wallet/PaymentProvider';
import { useGemGate } from '@/wallet/useGemGate';

import { Gallery } from './gallery/Gallery';
import { PhotoGrid } from './gallery/PhotoGrid';

type Props = NativeStackScreenProps<RootStackParamList, 'CharacterGallery'>;

export function CharacterGalleryScreen({ route }: Props) {
  const { characterId, characterName, matchId } = route.params;
  const { t } = useTranslation();
  const window = useWindowDimensions();
  // Zero until the first layout; until then the window's width stands in, so the grid can be laid
  // out from the first render.
  const [width, setWidth] = useState(0);

  const wallet = useWallet();
  // Another character, match or wallet gets a new store, so photos and cursors of different
  // matches never mix.
  const gallery = useMemo(
    () => new Gallery(characterId, matchId, wallet),
    [characterId, matchId, wallet],
  );
  // What open returns becomes the effect's clean-up, which runs when the gallery is replaced or
  // the screen unmounts.
  useEffect(() => gallery.open(), [gallery]);
  const { images, isLoading, isLoadingMore, error } = useStore(gallery, (state) => state);

  const [viewer, setViewer] = useState({ visible: false, initialIndex: 0 });
  // Kept stable across renders, since it goes both to the grid and to a purchase that may end
  // several renders later.
  const openViewer = useCallback(
    (at: number) => setViewer({ visible: true, initialIndex: at }),
    [],
  );
  // The index stays as it was while visible turns false, so the viewer does not jump to another
  // photo as it closes.
  const closeViewer = () => setViewer((last) => ({ ...last, visible: false }));
  // Setting state during render makes React render again at once, before the children draw an open
  // viewer without photos. The update turns visible off, so the condition fails on the next pass
  // and there is no loop.
  if (viewer.visible && images.length === 0) closeViewer();

  // The viewer closes before the tab changes; otherwise it would still be open over the gallery
  // when the player returns.
  const gate = useGemGate(() => {
    closeViewer();
    navigationService.navigateToTab('Store');
  });
  // The price is looked up at the moment of the tap. If the gate does not admit it, gallery.unlock
  // is never called.
  const unlock = async (imageId: string) => {
    if (gate.admits(gallery.priceOf(imageId))) await gallery.unlock(imageId, openViewer);
  };

  // The width is measured on the screen's own view, which can be narrower than the window the
  // fallback uses.
  return (
    <View style={styles.screen} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <StatusBar style="light" />
      {!isLoading && <Header characterName={characterName} />}
      {isLoading ? (
        <LoadingNotice accessibilityLabel="Loading gallery" testID="gallery-loading" />
      ) : error && images.length === 0 ? (
        <Notice
          text={error}
          textColor={COLORS.text.tertiary}
          retry={{ onPress: gallery.reload, testID: 'gallery-retry-button' }}
        />
      ) : (
        <PhotoGrid
          images={images}
          characterName={characterName}
          width={width || window.width}
          isLoadingMore={isLoadingMore}
          onEndReached={gallery.loadMore}
          onOpen={openViewer}
        />
      )}
      <ImageViewerModal
        {...viewer}
        images={images}
        onClose={closeViewer}
        onUnlock={unlock}
        onDelete={gallery.deletePhoto}
      />
      <InsufficientGemsModal
        {...gate.modal}
        actionLabel={t('character.unlockThisPhoto')}
        testID="gallery-insufficient-gems-modal"
      />
    </View>
  );
}

function Header({ characterName }: { characterName: string }) {
  const { t } = useTranslation();
  return (
    <CentredHeader
      arrow={<DirectionalIcon name="chevron-back" size={28} color={COLORS.white} />}
      backTestID="gallery-back-button"
    >
      <Text
        style={styles.title}
        numberOfLines={1}
        accessibilityRole="header"
        testID="gallery-header-title"
      >
        {characterName}
      </Text>
      <Text style={styles.subtitle}>{t('character.gallery')}</Text>
    </CentredHeader>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.background.dark },
  title: { ...TYPOGRAPHY.heading, color: COLORS.white },
  subtitle: { ...TYPOGRAPHY.caption, color: COLORS.text.tertiary },
});
