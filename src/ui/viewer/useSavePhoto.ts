import { useTranslation } from '@/i18n/translator';
import { links } from '@/platform/links';

import { showConfirm } from '../alerts';
import { toastManager } from '../toastManager';
import { useImageDownload } from '../useImageDownload';

import type { ViewerImage } from './types';

/** Saves a photo to the device's library, and tells the user how that went. */
export function useSavePhoto() {
  const { t } = useTranslation();
  const { downloadImage, isDownloading } = useImageDownload({
    onSuccess: () => toastManager.show('success', { text1: t('image.imageSaved') }),
    onError: (message) => toastManager.show('error', { text1: message }),
    onPermissionDenied: async () => {
      const wantsSettings = await showConfirm(
        t('image.photoPermissionTitle'),
        t('image.photoPermissionBody'),
        t('image.openSettings'),
        t('common.cancel'),
      );
      if (wantsSettings) await links.openAppSettings();
    },
  });

  const save = ({ url, image_id }: ViewerImage) => downloadImage(url, `tamberlyne_${image_id}.jpg`);
  return { save, isDownloading };
}

export type PhotoSaver = ReturnType<typeof useSavePhoto>;
