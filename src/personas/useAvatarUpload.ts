import { useState } from 'react';

import { APIService } from '@/api/apiService';
import { formatUserFacingError } from '@/api/errorText';
import type { Id } from '@/api/types';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { useBusy } from '@/ui/useBusy';
import { useImagePicker } from '@/ui/useImagePicker';

import { uploadAvatar } from './avatarCalls';

/** Lets the player pick a picture, sends it at once and tells how that went. */
export function useAvatarUpload(texts: 'profile' | 'persona', onUploaded?: (uri: string) => void) {
  const { t } = useTranslation();
  const { pickImage } = useImagePicker({ allowsEditing: true, aspect: [1, 1], quality: 0.8 });
  const { run } = useBusy();
  const [isUploading, setIsUploading] = useState(false);

  const changeAvatar = (personaId: Id) =>
    run(async () => {
      const session = APIService.sessionSignal;
      const photo = await pickImage();
      if (!photo || session.aborted) return;
      setIsUploading(true);
      try {
        const message = await uploadAvatar(personaId, photo);
        if (session.aborted) return;
        void showAlert(t(`${texts}.success`), message || t(`${texts}.avatarUploadSuccess`));
        onUploaded?.(photo.uri);
      } catch (error) {
        if (session.aborted) return;
        logger.error('Failed to upload avatar:', error);
        const reason = formatUserFacingError(error, {
          networkMessage: t(`${texts}.avatarUploadNetworkError`),
          fallback: t(`${texts}.avatarUploadFailed`),
        });
        void showAlert(t(`${texts}.uploadFailed`), reason);
      } finally {
        setIsUploading(false);
      }
    });

  return { isUploading, changeAvatar };
}
