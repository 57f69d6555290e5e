/*
 * Lets the player choose, upload and remove a profile photo, and tells the outcome by toast. A
 * chosen photo goes from the picker to the server and only then into the onboarding data, so a
 * failed upload leaves the old photo in place. Removal likewise clears the data only after the
 * server has answered. Progress is local state and runs by the clock, not by bytes sent.
 */
import { useState } from 'react';

import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { deleteAvatar, uploadAvatar } from '@/personas/avatarCalls';
import { showChoice } from '@/ui/alerts';
import { impactLight } from '@/ui/haptics';
import { useBusy } from '@/ui/useBusy';
import { useImagePicker } from '@/ui/useImagePicker';

import { useOnboarding } from '../OnboardingProvider';

const MAX_SIZE_BYTES = 10 * 1024 * 1024;
const PROGRESS_STEP_MS = 200;

/** The photo goes to the server as soon as it is chosen. */
export function useProfilePhoto(showToast: (message: string) => void) {
  const { t } = useTranslation();
  const { personaId, data, updateData } = useOnboarding();
  const { pickImage } = useImagePicker({
    allowsEditing: true,
    aspect: [1, 1],
    quality: 0.8,
    maxSizeBytes: MAX_SIZE_BYTES,
  });
  // Kept apart from removal, so that each button shows a spinner for its own work only.
  const picking = useBusy();
  const removal = useBusy();
  /** In percent; null while nothing is being uploaded. */
  const [progress, setProgress] = useState<number | null>(null);

  const handlePickPhoto = () =>
    picking.run(async () => {
      await impactLight();
      const photo = await pickImage();
      if (!photo) return;
      // Checked after the picking, so the player learns of it only once a photo is chosen. An id
      // of 0 counts as none.
      if (!personaId) {
        logger.error('[ProfileScreen] No persona to give the photo to');
        showToast(t('onboarding.profileSetupIncomplete'));
        return;
      }
      setProgress(0);
      // Climbs 0, 10, 20 and so on, reaches 90 after nine steps or 1.8 seconds, and waits there,
      // so the bar never looks full before the server has answered.
      const ticker = setInterval(
        () => setProgress((percent) => Math.min((percent ?? 0) + 10, 90)),
        PROGRESS_STEP_MS,
      );
      try {
        const message = await uploadAvatar(personaId, photo);
        // Keeps the address of the file on the phone, not one from the server, so the photo can be
        // shown at once.
        updateData({ avatarUrl: photo.uri });
        showToast(message || t('onboarding.photoUploadedProcessing'));
      } catch (error) {
        logger.error('[ProfileScreen] Upload failed:', error);
        showToast(t('onboarding.photoUploadFailed'));
      } finally {
        // The ticker must stop before the progress is cleared: a later tick would take null for 0,
        // set 10 and bring the progress bar back for good.
        clearInterval(ticker);
        setProgress(null);
      }
    });

  const confirmRemove = () =>
    removal.run(async () => {
      try {
        await deleteAvatar(personaId);
        updateData({ avatarUrl: null });
        showToast(t('onboarding.photoRemoved'));
      } catch (error) {
        logger.error('[ProfileScreen] Remove failed:', error);
        showToast(t('onboarding.photoRemoveFailed'));
      }
    });

  const handleRemovePhoto = async () => {
    if (removal.isBusy || !personaId) return;
    await impactLight();
    const isSure = await showChoice(
      t('onboarding.removePhotoTitle'),
      t('onboarding.removePhotoConfirm'),
      [
        { label: t('common.cancel'), value: false, style: 'cancel' },
        { label: t('onboarding.remove'), value: true, style: 'destructive' },
      ],
    );
    // Removal counts as busy only from here on, not while the question is open.
    if (isSure) await confirmRemove();
  };

  return {
    photoUrl: data.avatarUrl,
    /** Also while the photo is being made ready, which takes a moment. */
    isPicking: picking.isBusy,
    uploadProgress: progress,
    isRemoving: removal.isBusy,
    handlePickPhoto,
    handleRemovePhoto,
  };
}
