import { sandboxDevice } from './browser/sandboxDevice';
import type { FontWeight } from './fontWeight';

declare global {
  interface SandboxDevice {
    /** 300 is the system's bold text, 0 or absent its normal one. */
    fontWeightAdjustment?: number;
  }
}

export const fontWeight: FontWeight = {
  get initialAdjustment() {
    return sandboxDevice.fontWeightAdjustment ?? null;
  },
  getAdjustment: async () => sandboxDevice.fontWeightAdjustment ?? null,
};
