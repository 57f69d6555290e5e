/*
 * Turns the browser's language list into tags with codes; "pt-BR" yields "pt".
 */
import type { DeviceLocales } from './deviceLocales.types';

export const deviceLocales: DeviceLocales = {
  getPreferred: () =>
    (globalThis.navigator?.languages ?? ['en-US']).map((languageTag) => ({
      languageTag,
      languageCode: languageTag.split('-')[0] ?? null,
    })),
};
