import { useState } from 'react';

import { APIService } from '@/api/apiService';
import { appendXhrFile } from '@/api/multipart';
import { ModalId } from '@/core/modalIds';
import { useTranslation } from '@/i18n/translator';
import { Sheet } from '@/ui/Sheet';
import { toastManager } from '@/ui/toastManager';
import { useImagePicker, type PickedImage } from '@/ui/useImagePicker';

import { FeedbackForm } from './feedback/FeedbackForm';
import { useFormSheet, type WithModal } from './feedback/useFormSheet';
import type { FeedbackCategory } from './types';
import { useSubmission } from './useSubmission';

interface FeedbackBottomSheetProps {
  visible: boolean;
  /** Called at most once for each opening. */
  onClose: () => void;
}

/** Takes a bug, a suggestion or a wish, sends it, and says how that went. */
export function FeedbackBottomSheet(props: FeedbackBottomSheetProps) {
  const { opening, modal } = useFormSheet(ModalId.Feedback, props.visible, props.onClose);
  return <FeedbackSheet key={opening} {...props} modal={modal} />;
}

function FeedbackSheet({ modal, visible, onClose }: FeedbackBottomSheetProps & WithModal) {
  const { t } = useTranslation();
  const [category, setCategory] = useState<FeedbackCategory | null>(null);
  const [body, setBody] = useState('');
  const [screenshot, setScreenshot] = useState<PickedImage | null>(null);
  const { pickImage, isPickerOpen } = useImagePicker();
  const { isSubmitting, submit } = useSubmission(visible);
  // Also one that the picker hands over after the category has changed.
  if (screenshot && category !== 'bug') setScreenshot(null);

  const text = body.trim();
  const isFormValid = category !== null && text !== '';
  const onSubmit = () => {
    if (!isFormValid) return;
    submit({
      send: () => sendFeedback(category, text, screenshot),
      onSent(isStillOpen) {
        if (isStillOpen) onClose();
        toastManager.show('success', { text1: t('feedback.thanksForFeedback') });
      },
      failureLog: 'Failed to submit feedback:',
      failureText: t('feedback.somethingWentWrong'),
    });
  };

  return (
    <Sheet
      visible={visible}
      coordinated={modal}
      title={t('feedback.sendFeedback')}
      hasCloseButton
      busy={isSubmitting}
      onClose={onClose}
      sheetTestID="feedback-sheet-container"
      testID="feedback-sheet"
    >
      <FeedbackForm
        category={category}
        setCategory={setCategory}
        body={body}
        setBody={setBody}
        screenshot={screenshot}
        onPickScreenshot={() => void pickImage().then((image) => image && setScreenshot(image))}
        onRemoveScreenshot={() => setScreenshot(null)}
        isPickerOpen={isPickerOpen}
        isSubmitting={isSubmitting}
        isFormValid={isFormValid}
        onSubmit={onSubmit}
      />
    </Sheet>
  );
}

async function sendFeedback(category: FeedbackCategory, body: string, image: PickedImage | null) {
  const form = new FormData();
  form.append('category', category);
  form.append('body', body);
  if (image) {
    const { uri, fileName: name, mimeType: type } = image;
    await appendXhrFile(form, 'screenshot', { uri, name, type });
  }
  await APIService.submitFeedback(form);
}
