import { requireOptionalNativeModule } from 'expo';

/** The system's bold-text setting, in weight units: 0 is off. */
export interface FontWeight {
  /** The setting when the app started; null in an installed app that lacks the native module. */
  readonly initialAdjustment: number | null;
  /** The setting now; it can fail. */
  getAdjustment(): Promise<number | null>;
}

interface NativeFontWeight {
  fontWeightAdjustment?: number;
  getFontWeightAdjustment?(): Promise<number>;
}

const native = requireOptionalNativeModule<NativeFontWeight>('FontWeightModule');

export const fontWeight: FontWeight = {
  initialAdjustment: native?.fontWeightAdjustment ?? null,
  getAdjustment: async () => (await native?.getFontWeightAdjustment?.()) ?? null,
};
