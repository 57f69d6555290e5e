import type * as Package from 'react-native-google-mobile-ads';

import type { AdConsent } from './adConsent.types';

const load = () => (require('react-native-google-mobile-ads') as typeof Package).AdsConsent;

export const adConsent: AdConsent = {
  async configure() {
    await load().requestInfoUpdate();
    await load().loadAndShowConsentFormIfRequired();
  },
  reset: () => load().reset(),
};
