/*
 * Opens the system's photo library or camera through Expo and reduces the answer to one photo's
 * address and size. Both ways share the same options and the same reading of the result.
 */
import * as ExpoImagePicker from 'expo-image-picker';

import type { ImagePicker, PickOptions } from './imagePicker.types';
import { requestUnlessGranted } from './phone/requestUnlessGranted';

const photosOnly = ({ aspect, quality }: PickOptions): ExpoImagePicker.ImagePickerOptions => ({
  mediaTypes: 'images',
  allowsEditing: false,
  aspect,
  quality,
});

/**
 * A cancelled picker has null for its assets, which gives null here, as an empty list does.
 */
function firstPhoto({ assets }: ExpoImagePicker.ImagePickerResult) {
  const photo = assets?.[0];
  return photo ? { uri: photo.uri, width: photo.width, height: photo.height } : null;
}

export const imagePicker: ImagePicker = {
  pickFromLibrary: async (options) =>
    firstPhoto(await ExpoImagePicker.launchImageLibraryAsync(photosOnly(options))),
  requestCameraPermission: async () =>
    (
      await requestUnlessGranted(
        ExpoImagePicker.getCameraPermissionsAsync,
        ExpoImagePicker.requestCameraPermissionsAsync,
      )
    ).granted,
  // Expo's enum has "front" and "back" as keys, so the app's word finds its value.
  takePhoto: async (camera, options) =>
    firstPhoto(
      await ExpoImagePicker.launchCameraAsync({
        ...photosOnly(options),
        cameraType: ExpoImagePicker.CameraType[camera],
      }),
    ),
};
