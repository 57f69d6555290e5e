import Constants from 'expo-constants';

import type { Device } from './device.types';

// Android's own rule: a tablet is at least 600 wide, however it is held.
const shorterSide = Math.min(globalThis.innerWidth ?? 0, globalThis.innerHeight ?? 0);
const isTablet = shorterSide >= 600;
const appVersion = Constants.expoConfig?.version ?? null;

export const device: Device = {
  isTablet,
  getType: async () => (isTablet ? 'TABLET' : 'PHONE'),
  getModel: async () => 'Browser',
  osVersion: '14',
  apiLevel: 34,
  appVersion,
  nativeAppVersion: appVersion,
  buildNumber: null,
  getStoreCountry: async () => null,
};
