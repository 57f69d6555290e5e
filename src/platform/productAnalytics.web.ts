import { sandboxDevice } from './browser/sandboxDevice';
import type { ProductAnalytics } from './productAnalytics.types';

const report = (name: string, data?: unknown) =>
  void sandboxDevice.reports.push({ service: 'product', name, data });

export const productAnalytics: ProductAnalytics = {
  capture: report,
  identify: (userId, properties) => report('identify', { userId, ...properties }),
  reset: () => report('reset'),
  flush: async () => undefined,
};
