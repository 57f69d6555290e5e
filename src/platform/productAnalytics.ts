import type * as Package from 'posthog-react-native';

import { settings } from '@/platform/settings';

import type { ProductAnalytics } from './productAnalytics.types';

type Properties = Parameters<Package.PostHog['capture']>[1];

let client: Package.PostHog | undefined;

/** None in a build without a key. */
function load(): Package.PostHog | undefined {
  if (!client && settings.posthogApiKey) {
    const { PostHog } = require('posthog-react-native') as typeof Package;
    client = new PostHog(settings.posthogApiKey, {
      host: settings.posthogHost || undefined,
      enableSessionReplay: false,
    });
  }
  return client;
}

export const productAnalytics: ProductAnalytics = {
  capture: (event, properties) => load()?.capture(event, properties as Properties),
  identify: (userId, properties) => load()?.identify(userId, properties as Properties),
  reset: () => load()?.reset(),
  async flush() {
    await client?.flush();
  },
};
