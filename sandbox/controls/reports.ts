/*
 * Collects what the page reports to outside services and plays back what such services would say
 * of the install. Posted reports join the entries that the server adds to `world.reports` itself,
 * so a single list shows both. The install reply is worked out from the switches in `world.state`
 * at each read.
 */
import type { Endpoints } from '../http/endpoints';
import { CONVERSIONS } from '../world/install';

/** The outside services that the browser stands in for, and what the page calls them. */
const SERVICES = {
  product: 'product analytics',
  firebase: 'Firebase Analytics',
  attribution: 'attribution service',
  crashes: 'crash reports',
};

interface Told {
  reports: { service: keyof typeof SERVICES; name: string; data?: unknown }[];
}

/**
 * Checks at run time what `Told` promises the compiler. Its services come from the keys of
 * `SERVICES`, so the lookup below finds a label for whatever passes.
 */
const TOLD = {
  type: 'object',
  required: ['reports'],
  properties: {
    reports: {
      type: 'array',
      items: {
        type: 'object',
        required: ['service', 'name'],
        properties: { service: { enum: Object.keys(SERVICES) }, name: { type: 'string' } },
      },
    },
  },
};

/** What the app told the server and the outside services, and what those tell it of its install. */
export const reports: Endpoints = (app, world) => {
  app.get('/sandbox/reports', () => ({ reports: world.reports.entries() }));
  app.get('/sandbox/requests', () => ({ requests: world.requests.entries() }));

  app.post<{ Body: Told }>('/sandbox/reports', { schema: { body: TOLD } }, (request) => {
    // JSON drops undefined fields; null keeps `content` visible in the list.
    for (const { service, name, data = null } of request.body.reports) {
      const at = world.clock.iso();
      world.reports.add({ kind: name, at, service: SERVICES[service], content: data });
    }
    return { success: true };
  });

  // The times follow the sandbox clock: at second 1000 the click was at 910 and the install began
  // at 940.
  app.get('/sandbox/install', () => {
    const { install_source, install_referrer, install_version } = world.state;
    const seconds = Math.floor(Date.parse(world.clock.iso()) / 1000);
    return {
      conversion: CONVERSIONS[install_source],
      referrer: {
        installReferrer: install_referrer,
        installVersion: install_version,
        referrerClickTimestampSeconds: seconds - 90,
        installBeginTimestampSeconds: seconds - 60,
      },
    };
  });
};
