import { requireOptionalNativeModule } from 'expo';

import type { AppLocale } from './appLocale.types';

type NativeAppLocale = Omit<AppLocale, 'isAvailable'>;

const native = requireOptionalNativeModule<NativeAppLocale>('AppLocale');

export const appLocale: AppLocale = {
  isAvailable: () => native !== null,
  getOverride: () => native?.getOverride() ?? null,
  isWriteSupported: () => native?.isWriteSupported() ?? false,
  setOverride: (languageTags) => native?.setOverride(languageTags) ?? 'failed',
};
