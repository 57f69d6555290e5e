import { getLocales } from 'expo-localization';

import type { DeviceLocales } from './deviceLocales.types';

export const deviceLocales: DeviceLocales = {
  getPreferred: () =>
    getLocales().map(({ languageTag, languageCode }) => ({ languageTag, languageCode })),
};
