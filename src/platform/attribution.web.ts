import type { Attribution } from './attribution.types';
import { reporter } from './browser/sandboxDevice';

const report = reporter('attribution');

export const attribution: Attribution = {
  onInstallConversion: () => undefined,
  onDeepLink: () => undefined,
  start: async ({ appId }) => report('start', { appId }),
  getDeviceId: async () => 'browser',
  getAdvertisingId: async () => null,
  setUserId: (userId) => report('setUserId', userId),
  logEvent: async (name, params) => report(name, params),
  setPushToken: () => report('setPushToken'),
};
