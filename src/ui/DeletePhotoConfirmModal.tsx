/*
 * Fills ConfirmModal with the words and the danger button for deleting a photo, and passes
 * visibility, callbacks and loading state on. The deletion itself is up to the caller's onConfirm.
 */
import { useTranslation } from '@/i18n/translator';

import { ConfirmModal, type ConfirmationProps } from './ConfirmModal';

/**
 * The testID is taken out of the rest because the delete button's own is built from it.
 */
export function DeletePhotoConfirmModal({
  testID = 'delete-photo-confirm-modal',
  ...confirmation
}: ConfirmationProps) {
  const { t } = useTranslation();
  return (
    <ConfirmModal
      {...confirmation}
      title={t('image.deletePhotoTitle')}
      body={t('image.deletePhotoBody')}
      confirm={{
        variant: 'danger',
        title: t('common.delete'),
        accessibilityLabel: 'Delete photo',
        accessibilityHint: 'Permanently deletes the photo',
        testID: `${testID}-delete-button`,
      }}
      testID={testID}
    />
  );
}
