/*
 * Puts Jest spies in place of the picker, the JPEG conversion and the file access, so that a photo
 * can go from choice to upload form without a device. Library, camera and conversion all resolve
 * to the same object.
 */
import { files } from '@/platform/files';
import { imageManipulator } from '@/platform/imageManipulator';
import { imagePicker } from '@/platform/imagePicker';

/** Library and camera hand out "file:///photo.jpg". In a form its content reads "jpeg". */
export function havePhoto(size = 1000): void {
  const photo = { uri: 'file:///photo.jpg', width: 600, height: 800 };
  const append = async (form: FormData, field: string) => form.append(field, new Blob(['jpeg']));
  jest.spyOn(imagePicker, 'pickFromLibrary').mockResolvedValue(photo);
  jest.spyOn(imagePicker, 'takePhoto').mockResolvedValue(photo);
  jest.spyOn(imageManipulator, 'toJpeg').mockResolvedValue(photo);
  // Only the reported size follows the parameter: with 5000000 the form still gets four bytes.
  jest.spyOn(files, 'getInfo').mockResolvedValue({ exists: true, size });
  jest.spyOn(files, 'appendForFetch').mockImplementation(append);
  jest.spyOn(files, 'appendForXhr').mockImplementation(append);
}
