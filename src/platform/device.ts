import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as ExpoDevice from 'expo-device';

import type { Device } from './device.types';

export const device: Device = {
  isTablet: ExpoDevice.deviceType === ExpoDevice.DeviceType.TABLET,
  getType: async () => ExpoDevice.DeviceType[await ExpoDevice.getDeviceTypeAsync()],
  getModel: async () => ExpoDevice.modelName,
  osVersion: ExpoDevice.osVersion,
  apiLevel: ExpoDevice.platformApiLevel,
  appVersion: Constants.expoConfig?.version ?? null,
  nativeAppVersion: Application.nativeApplicationVersion,
  buildNumber: Application.nativeBuildVersion,
  // Google Play tells the country only to its billing library, which this app doesn't carry.
  getStoreCountry: async () => null,
};
