import type * as Package from 'react-native-google-mobile-ads';

export interface AdConsent {
  /** Learns whether the user must be asked for consent to ads, and asks when so. */
  configure(): Promise<void>;
  /** Forgets the answer. */
  reset(): void;
}

const load = () => (require('react-native-google-mobile-ads') as typeof Package).AdsConsent;

export const adConsent: AdConsent = {
  async configure() {
    await load().requestInfoUpdate();
    await load().loadAndShowConsentFormIfRequired();
  },
  reset: () => load().reset(),
};
