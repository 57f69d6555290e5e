/*
 * Hands product events to the sandbox's reporter, with identify and reset sent as events of those
 * names.
 */
import { reporter } from './browser/sandboxDevice';
import type { ProductAnalytics } from './productAnalytics.types';

const report = reporter('product');

export const productAnalytics: ProductAnalytics = {
  capture: report,
  identify: (userId, properties) => report('identify', { userId, ...properties }),
  reset: () => report('reset'),
  flush: async () => undefined,
};
