import type { Attribution } from './attribution.types';
import { reporter } from './browser/sandboxDevice';
import { askSandbox } from './shared/sandbox';

type Listener = Parameters<Attribution['onInstallConversion']>[0];

/** The real service remembers its first launch too. */
const LAUNCHED_KEY = 'attribution:launched';

const report = reporter('attribution');
let listener: Listener | undefined;

async function tellOfInstall(): Promise<void> {
  if (localStorage.getItem(LAUNCHED_KEY)) return;
  const { conversion } = await askSandbox<{ conversion: object | null }>('/sandbox/install');
  localStorage.setItem(LAUNCHED_KEY, 'true');
  if (conversion) listener?.({ ...conversion, is_first_launch: true });
}

export const attribution: Attribution = {
  onInstallConversion: (next) => void (listener = next),
  onDeepLink: () => undefined,
  async start({ appId }) {
    report('start', { appId });
    tellOfInstall().catch(() => undefined);
  },
  getDeviceId: async () => 'browser',
  getAdvertisingId: async () => null,
  setUserId: (userId) => report('setUserId', userId),
  logEvent: async (name, params) => report(name, params),
  setPushToken: () => report('setPushToken'),
};
