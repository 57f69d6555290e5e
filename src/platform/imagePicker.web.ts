/*
 * Picks a photo through a hidden file input made for a single choice. The chosen file is decoded
 * for its size and kept as a local file.
 */
import { element } from './browser/dialog';
import { addLocalFile } from './browser/localFiles';
import type { ImagePicker, PickedPhoto } from './imagePicker.types';

/** `capture` opens the camera where the browser runs on a phone; elsewhere it is a file chooser. */
function chooseFile(capture: string): Promise<PickedPhoto | null> {
  return new Promise((resolve, reject) => {
    const input = element('input', { type: 'file', accept: 'image/*', capture, hidden: true });
    input.oncancel = () => {
      input.remove();
      resolve(null);
    };
    input.onchange = () => {
      // Removed on either outcome, so that inputs don't pile up in the page.
      input.remove();
      const file = input.files?.[0];
      if (!file) return resolve(null);
      // `accept` is only a hint to the chooser: a file that can't be decoded as an image rejects
      // the promise.
      createImageBitmap(file)
        .then(({ width, height }) => resolve({ uri: addLocalFile(file, file.name), width, height }))
        .catch(reject);
    };
    document.body.append(input);
    input.click();
  });
}

export const imagePicker: ImagePicker = {
  pickFromLibrary: () => chooseFile(''),
  requestCameraPermission: async () => true,
  takePhoto: (camera) => chooseFile(camera === 'front' ? 'user' : 'environment'),
};
