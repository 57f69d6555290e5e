/*
 * Puts three permission requests through one check, with the packages' read and request functions
 * mocked. The first ask finds a refusal and must go on to the request; the second finds the
 * permission granted and must stop at reading.
 */
import * as ImagePicker from 'expo-image-picker';
import * as MediaLibrary from 'expo-media-library';
import * as Notifications from 'expo-notifications';

import { imagePicker } from '../imagePicker';
import { localNotifications } from '../localNotifications';
import { mediaLibrary } from '../mediaLibrary';

jest.mock('expo-notifications', () => ({
  getPermissionsAsync: jest.fn(),
  requestPermissionsAsync: jest.fn(),
}));
jest.mock('expo-image-picker', () => ({
  getCameraPermissionsAsync: jest.fn(),
  requestCameraPermissionsAsync: jest.fn(),
}));
jest.mock('expo-media-library', () => ({
  getPermissionsAsync: jest.fn(),
  requestPermissionsAsync: jest.fn(),
}));

/**
 * This service answers with a status, the other two with a boolean. Reducing it to a boolean lets
 * the three rows share one expectation.
 */
const requestNotifications = async () =>
  (await localNotifications.requestPermission()).status === 'granted';

test.each([
  [
    'post notifications',
    requestNotifications,
    Notifications.getPermissionsAsync,
    Notifications.requestPermissionsAsync,
  ],
  [
    'use the camera',
    imagePicker.requestCameraPermission,
    ImagePicker.getCameraPermissionsAsync,
    ImagePicker.requestCameraPermissionsAsync,
  ],
  [
    'save photos',
    mediaLibrary.requestWritePermission,
    MediaLibrary.getPermissionsAsync,
    MediaLibrary.requestPermissionsAsync,
  ],
])('Android is asked whether the app may %s until it has said yes', async (_, ask, ...services) => {
  // The rest parameter holds the last two entries of the row, so their order there matters: the
  // reading function first, then the requesting one.
  const [read, request] = services as unknown as [jest.Mock, jest.Mock];
  const granted = { status: 'granted', granted: true };
  read.mockResolvedValueOnce({ status: 'denied', granted: false }).mockResolvedValue(granted);
  request.mockResolvedValue(granted);

  // The array's entries are evaluated in order, so the second ask begins after the first has
  // finished and reads the second answer.
  expect([await ask(), await ask()]).toEqual([true, true]);
  expect(request).toHaveBeenCalledTimes(1);
});
