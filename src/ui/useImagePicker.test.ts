import { act, renderHook } from '@testing-library/react-native';
import { Alert } from 'react-native';

import '@/i18n/translator';
import { files } from '@/platform/files';
import { imageManipulator } from '@/platform/imageManipulator';
import { imagePicker } from '@/platform/imagePicker';

import { useImagePicker } from './useImagePicker';

const LIMIT = 3145728;

let alert: jest.SpyInstance;
let toJpeg: jest.SpyInstance;
const shownAlerts = () => alert.mock.calls.map(([title, message]) => [title, message]);

function havePhoto(width: number, height: number, jpegSize = 1000) {
  const photo = { uri: 'file:///photo', width, height };
  jest.spyOn(imagePicker, 'pickFromLibrary').mockResolvedValue(photo);
  jest.spyOn(imagePicker, 'takePhoto').mockResolvedValue(photo);
  jest.spyOn(files, 'getInfo').mockResolvedValue({ exists: true, size: jpegSize });
}

async function openWith(options: Parameters<typeof useImagePicker>[0]) {
  const { result } = await renderHook(() => useImagePicker(options));
  return result.current;
}

beforeEach(() => {
  alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
  toJpeg = jest
    .spyOn(imageManipulator, 'toJpeg')
    .mockResolvedValue({ uri: 'file:///new.jpg', width: 1, height: 1 });
});
afterEach(() => jest.restoreAllMocks());

const square = { allowsEditing: true, aspect: [1, 1] as [number, number] };
const crop = (originX: number, originY: number, side: number) => ({
  crop: { originX, originY, width: side, height: side },
});

it.each([
  [
    'crops to the centre, then scales',
    square,
    [4032, 3024],
    [crop(504, 0, 3024), { resize: { width: 2048 } }],
  ],
  ['crops a tall photo', square, [1080, 1920], [crop(0, 420, 1080)]],
  ['leaves a ratio that is close enough', square, [1005, 1000], []],
  ['crops nothing without editing', { aspect: square.aspect }, [1080, 1920], []],
  ['keeps the longest side allowed', {}, [2048, 100], []],
  ['scales by the height of a tall photo', {}, [1536, 4096], [{ resize: { height: 2048 } }]],
])('%s', async (_, options, [width = 0, height = 0], actions) => {
  havePhoto(width, height);
  const { pickImage } = await openWith(options);
  const picked = await act(pickImage);
  expect(toJpeg).toHaveBeenCalledWith('file:///photo', actions, 0.85);
  expect(picked).toMatchObject({ uri: 'file:///new.jpg', mimeType: 'image/jpeg', fileSize: 1000 });
  expect(picked?.fileName).toMatch(/^photo_\d+\.jpg$/);
});

it('measures the new JPEG against the limit', async () => {
  havePhoto(100, 100, LIMIT);
  const { pickImage, takePhoto } = await openWith({ maxSizeBytes: LIMIT });
  expect(await act(pickImage)).not.toBeNull();

  havePhoto(100, 100, 3400000);
  expect(await act(takePhoto)).toBeNull();
  expect(shownAlerts()).toEqual([
    ['Image Too Large', 'Image is 3.2MB but maximum size is 3.0MB. Please try again.'],
  ]);
});

it('opens no camera without permission, and tells of a failure', async () => {
  havePhoto(100, 100);
  const { pickImage, takePhoto } = await openWith({});
  jest.spyOn(imagePicker, 'requestCameraPermission').mockResolvedValueOnce(false);
  expect(await act(takePhoto)).toBeNull();
  expect(imagePicker.takePhoto).not.toHaveBeenCalled();

  toJpeg.mockRejectedValueOnce(new Error('broken file'));
  expect(await act(pickImage)).toBeNull();
  expect(shownAlerts()).toEqual([
    ['Permission Required', 'Please allow camera access in Settings to take a selfie.'],
    ['Error', 'Failed to select image. Please try again.'],
  ]);
});
