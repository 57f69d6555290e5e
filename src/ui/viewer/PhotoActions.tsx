import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { share } from '@/platform/share';

import { COLORS } from '../colors';
import { DeletePhotoConfirmModal } from '../DeletePhotoConfirmModal';
import { SPACING } from '../scales';
import { toastManager } from '../toastManager';
import { useBusy } from '../useBusy';

import { IconButton } from './IconButton';
import type { ViewerImage } from './types';
import type { PhotoSaver } from './useSavePhoto';

interface PhotoActionsProps {
  image: ViewerImage;
  saver: PhotoSaver;
  /** Absent when the photo is to stay. */
  onDelete?: (imageId: string) => Promise<void>;
}

/** What the user can do with an unlocked photo: save it, share it and delete it. */
export function PhotoActions({ image, saver, onDelete }: PhotoActionsProps) {
  const { t } = useTranslation();
  const sharing = useBusy();
  const deletion = useBusy();
  const [toDelete, setToDelete] = useState<string | null>(null);

  const sharePhoto = () =>
    sharing.run(async () => {
      try {
        await share.text(image.url, 'Tamberlyne');
      } catch {
        toastManager.show('error', { text1: t('image.failedToShareImage') });
      }
    });

  const deletePhoto = () =>
    deletion.run(async () => {
      if (toDelete === null || !onDelete) return;
      try {
        await onDelete(toDelete);
      } catch {
        toastManager.show('error', { text1: t('image.failedToDeleteImage') });
      }
      setToDelete(null);
    });

  // A photo that is still being sent has only an address on this device.
  const isOnline = /^https?:\/\//i.test(image.url);

  return (
    <View style={styles.row}>
      {isOnline && (
        <>
          <IconButton
            icon="download-outline"
            label={t('image.downloadImage')}
            testID="download"
            isBusy={saver.isDownloading}
            onPress={() => saver.save(image)}
          />
          <IconButton
            icon="share-outline"
            label={t('image.shareImage')}
            testID="share"
            isBusy={sharing.isBusy}
            onPress={sharePhoto}
          />
        </>
      )}
      {onDelete && (
        <IconButton
          icon="trash-outline"
          label={t('image.deleteImage')}
          testID="delete"
          color={COLORS.status.error}
          onPress={() => setToDelete(image.image_id)}
        />
      )}
      <DeletePhotoConfirmModal
        visible={toDelete !== null}
        isLoading={deletion.isBusy}
        onConfirm={deletePhoto}
        onCancel={() => !deletion.isBusy && setToDelete(null)}
        testID="image-viewer-modal-delete-confirm"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACING.sm },
});
