import { useState } from 'react';

import { formatUserFacingError } from '@/api/errorText';
import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { showTopToast } from '@/ui/showTopToast';
import { useBusy } from '@/ui/useBusy';
import { useImagePicker, useSelfiePicker, type PickedImage } from '@/ui/useImagePicker';
import { useWallet } from '@/wallet/PaymentProvider';

import { sendCoupleSelfie, sendPhoto } from '../actions/sendPhoto';
import { usePaidAction } from '../actions/usePaidAction';
import { useChatContext } from '../detail/ChatContext';
import { useMessages } from '../MessagesProvider';

export const PHOTO_COST_GEMS = 15;
export const COUPLE_SELFIE_COST_GEMS = 199;
const SELFIE_FAILURE_MS = 4000;

/** From the menu's entry over picker and preview to the upload, for a photo or a couple selfie. */
export function usePhotoSending() {
  const { t } = useTranslation();
  const chat = useChatContext();
  const wallet = useWallet();
  const watchPhotoGeneration = useMessages((unread) => unread.watchPhotoGeneration);
  const photoPicker = useImagePicker();
  const selfiePicker = useSelfiePicker();
  const picking = useBusy();
  const uploading = usePaidAction(chat.messages, 'upload');
  const isImageUploading = useStore(chat.messages, ([newest]) => newest?.contents.sending === true);
  const [picked, setPicked] = useState<{ image: PickedImage; isSelfie: boolean } | null>(null);
  const [isPromptOpen, setIsPromptOpen] = useState(false);
  const isCoupleSelfieMode = picked?.isSelfie === true;

  const pick = (isSelfie: boolean, open: () => Promise<PickedImage | null>) =>
    void picking.run(async () => {
      setIsPromptOpen(false);
      const image = await open();
      if (image) setPicked({ image, isSelfie });
    });

  async function handleSendPhoto(image: PickedImage, caption: string) {
    const outcome = await sendPhoto(chat, wallet, image, caption);
    if (outcome.result !== 'failed') return;
    const text = formatUserFacingError(outcome.error, {
      networkMessage: t('chat.sendPhotoNetworkError'),
      fallback: t('chat.failedToSendPhoto'),
    });
    void showAlert(t('chat.uploadFailedAlertTitle'), text);
  }

  async function handleSendCoupleSelfie(image: PickedImage, caption: string) {
    const outcome = await sendCoupleSelfie(chat, wallet, image, caption);
    if (outcome.result === 'signedOut') return;
    if (outcome.result !== 'failed') return watchPhotoGeneration(chat.match.characterId);
    const text = formatUserFacingError(outcome.error, {
      networkMessage: t('chat.coupleSelfieNetworkError'),
      fallback: t('chat.failedToGenerateCoupleSelfie'),
    });
    showTopToast('error', t('chat.coupleSelfieFailedTitle'), text, SELFIE_FAILURE_MS);
  }

  const send = (caption: string) =>
    void uploading.run(async () => {
      if (!picked) return;
      setPicked(null);
      await (isCoupleSelfieMode ? handleSendCoupleSelfie : handleSendPhoto)(picked.image, caption);
    });

  return {
    isImageUploading,
    onImagePick: () => pick(false, photoPicker.pickImage),
    onCoupleSelfie: () => setIsPromptOpen(true),
    prompt: {
      visible: isPromptOpen,
      onConfirm: () => pick(true, selfiePicker.pickImage),
      onTakeSelfie: () => pick(true, selfiePicker.takePhoto),
      onCancel: () => setIsPromptOpen(false),
    },
    preview: {
      visible: picked !== null,
      image: picked?.image ?? null,
      gemCost: isCoupleSelfieMode ? COUPLE_SELFIE_COST_GEMS : PHOTO_COST_GEMS,
      captionPlaceholder: isCoupleSelfieMode ? t('chat.coupleSelfieCaptionPlaceholder') : undefined,
      isLoading: uploading.isBusy,
      onSend: send,
      onClose: () => setPicked(null),
    },
  };
}
