import type { Attribution } from './attribution.types';
import { sandboxDevice } from './browser/sandboxDevice';

const report = (name: string, data?: unknown) =>
  void sandboxDevice.reports.push({ service: 'attribution', name, data });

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
