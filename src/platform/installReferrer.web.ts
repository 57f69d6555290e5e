/*
 * Takes the referrer from the sandbox; `error` stays null, and a request that rejects makes `read`
 * reject.
 */
import type { InstallReferrer, InstallReferrerInfo } from './installReferrer.types';
import { askSandbox } from './shared/sandbox';

export const installReferrer: InstallReferrer = {
  async read() {
    const { referrer } = await askSandbox<{ referrer: InstallReferrerInfo }>('/sandbox/install');
    return { info: referrer, error: null };
  },
};
