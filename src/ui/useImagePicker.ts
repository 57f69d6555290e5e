import { useState } from 'react';

import { translator } from '@/i18n/translator';
import { imagePicker } from '@/platform/imagePicker';
import type { CameraType, PickedPhoto } from '@/platform/imagePicker.types';

import { showChoice } from './alerts';
import { computeCenterCrop, resizeAndCompress, type Aspect } from './photos/preparePhoto';

const MEGABYTE = 1024 * 1024;
const inMegabytes = (bytes: number) => (bytes / MEGABYTE).toFixed(1);

interface ImagePickerOptions {
  /** With an aspect: the photo is cropped to it, around its centre. */
  allowsEditing?: boolean;
  aspect?: Aspect;
  quality?: number;
  maxSizeBytes?: number;
  maxDimensionPx?: number;
}

/** A JPEG file, ready to be uploaded. */
export interface PickedImage {
  uri: string;
  fileName: string;
  mimeType: 'image/jpeg';
  /** Bytes; 0 when it could not be read. */
  fileSize: number;
}

/** Gets a photo from the user. Shows its own alerts, so a caller has nothing to do for null. */
export function useImagePicker({
  allowsEditing = false,
  aspect,
  quality = 0.8,
  maxSizeBytes = 10 * MEGABYTE,
  maxDimensionPx = 2048,
}: ImagePickerOptions = {}) {
  const [isPickerOpen, setIsPickerOpen] = useState(false);

  const prepare = async (
    photo: PickedPhoto | null,
    prefix: string,
    tooLarge: 'imagePicker.tooLargeChooseSmaller' | 'imagePicker.tooLargeTryAgain',
  ): Promise<PickedImage | null> => {
    if (!photo) return null;
    const crop =
      allowsEditing && aspect ? computeCenterCrop(photo.width, photo.height, aspect) : null;
    const { uri, size } = await resizeAndCompress(photo, maxDimensionPx, crop);
    if (size > maxSizeBytes) {
      const sizes = { size: inMegabytes(size), max: inMegabytes(maxSizeBytes) };
      tell(translator.t('imagePicker.imageTooLargeTitle'), translator.t(tooLarge, sizes));
      return null;
    }
    const fileName = `${prefix}_${Date.now()}.jpg`;
    return { uri, fileName, mimeType: 'image/jpeg', fileSize: size };
  };

  const whileOpen = async (
    pick: () => Promise<PickedImage | null>,
    failure: 'imagePicker.failedToSelect' | 'imagePicker.failedToTakePhoto',
  ): Promise<PickedImage | null> => {
    setIsPickerOpen(true);
    try {
      return await pick();
    } catch {
      tell(translator.t('common.errorTitle'), translator.t(failure));
      return null;
    } finally {
      setIsPickerOpen(false);
    }
  };

  const pickImage = () =>
    whileOpen(async () => {
      const photo = await imagePicker.pickFromLibrary({ aspect, quality });
      return prepare(photo, 'photo', 'imagePicker.tooLargeChooseSmaller');
    }, 'imagePicker.failedToSelect');

  const takePhoto = (camera: CameraType = 'front') =>
    whileOpen(async () => {
      if (!(await imagePicker.requestCameraPermission())) {
        tell(
          translator.t('imagePicker.permissionRequired'),
          translator.t('imagePicker.cameraPermissionMessage'),
        );
        return null;
      }
      const photo = await imagePicker.takePhoto(camera, { aspect, quality });
      return prepare(photo, 'selfie', 'imagePicker.tooLargeTryAgain');
    }, 'imagePicker.failedToTakePhoto');

  return { pickImage, takePhoto, isPickerOpen };
}

/** For the photo that a selfie with a character is made from. */
export const useSelfiePicker = () => useImagePicker({ maxSizeBytes: 3 * MEGABYTE });

function tell(title: string, message: string): void {
  void showChoice(title, message, [{ label: translator.t('common.ok'), value: undefined }]);
}
