export interface Report {
  service: 'attribution' | 'crashes' | 'firebase' | 'product';
  name: string;
  data?: unknown;
}

/**
 * What the browser pretends about the device, for tests, journeys and anyone at the console. Each
 * service declares its own switches. A journey can set them before the app loads.
 */
declare global {
  interface SandboxDevice {
    /** What the app told the services that only listen. */
    reports: Report[];
  }
  var sandboxDevice: SandboxDevice;
}

export const sandboxDevice = Object.assign({ reports: [] }, globalThis.sandboxDevice);
globalThis.sandboxDevice = sandboxDevice;

/** For a service that only listens: what it is told stands in the reports. */
export const reporter = (service: Report['service']) => (name: string, data?: unknown) =>
  void sandboxDevice.reports.push({ service, name, data });
