import { requireOptionalNativeModule } from 'expo';

import type { FontWeight } from './fontWeight.types';

interface NativeFontWeight {
  fontWeightAdjustment?: number;
  getFontWeightAdjustment?(): Promise<number>;
}

const native = requireOptionalNativeModule<NativeFontWeight>('FontWeightModule');

export const fontWeight: FontWeight = {
  initialAdjustment: native?.fontWeightAdjustment ?? null,
  getAdjustment: async () => (await native?.getFontWeightAdjustment?.()) ?? null,
};
