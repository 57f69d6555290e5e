import type { AppLocale } from './appLocale.types';
import { sandboxDevice } from './browser/sandboxDevice';

declare global {
  interface SandboxDevice {
    /** The languages chosen for this app in the system settings; absent in an app without the module. */
    osLanguages?: readonly string[];
  }
}

export const appLocale: AppLocale = {
  isAvailable: () => sandboxDevice.osLanguages !== undefined,
  getOverride: () => sandboxDevice.osLanguages ?? null,
  isWriteSupported: () => sandboxDevice.osLanguages !== undefined,
  setOverride(languageTags) {
    if (!sandboxDevice.osLanguages) return 'failed';
    sandboxDevice.osLanguages = languageTags;
    return 'applied';
  },
};
