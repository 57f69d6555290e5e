import { askSandbox } from '../shared/sandbox';

interface Report {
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

const unsent: Report[] = [];
let isSending = false;

/** For the sandbox's page. One request at a time keeps the order, and offline they wait. */
async function sendReports(): Promise<void> {
  if (isSending) return;
  isSending = true;
  while (unsent.length > 0 && navigator.onLine) {
    await askSandbox('/sandbox/reports', { reports: unsent.splice(0) }).catch(() => undefined);
  }
  isSending = false;
}

// Tests have no page, and no sandbox.
const isInPage = typeof document !== 'undefined';
if (isInPage) addEventListener('online', sendReports);

/** For a service that only listens: what it is told stands in the reports. */
export const reporter = (service: Report['service']) => (name: string, data?: unknown) => {
  const report = { service, name, data };
  sandboxDevice.reports.push(report);
  if (!isInPage) return;
  unsent.push(report);
  // Those of one moment travel together.
  setTimeout(sendReports);
};
