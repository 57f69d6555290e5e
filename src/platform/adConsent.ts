import type * as Tracking from 'expo-tracking-transparency';
import type * as Package from 'react-native-google-mobile-ads';

export interface AdConsent {
  /** Learns whether the user must be asked for consent to ads, and asks when so. */
  configure(): Promise<void>;
  /** Forgets the answer. */
  reset(): void;
  /** The system's permission to track. Missing where the system has none. */
  trackingStatus?(): Promise<string>;
}

const load = () => (require('react-native-google-mobile-ads') as typeof Package).AdsConsent;

export const adConsent: AdConsent = {
  async configure() {
    await load().requestInfoUpdate();
    await load().loadAndShowConsentFormIfRequired();
  },
  reset: () => load().reset(),
  async trackingStatus() {
    const tracking = require('expo-tracking-transparency') as typeof Tracking;
    return (await tracking.getTrackingPermissionsAsync()).status;
  },
};
