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

/** Its callers are in the middle of a sign-in or a tap, which must not fail with it. */
function tell(call: (to: Package.PostHog) => void): void {
  try {
    const to = load();
    if (to) call(to);
  } catch {
    // The event is lost, and nothing else.
  }
}

export const productAnalytics: ProductAnalytics = {
  capture: (event, properties) => tell((to) => to.capture(event, properties as Properties)),
  identify: (userId, properties) => tell((to) => to.identify(userId, properties as Properties)),
  reset: () => tell((to) => to.reset()),
  async flush() {
    // Offline it fails, and keeps the events for the next time.
    await client?.flush().catch(() => undefined);
  },
};
