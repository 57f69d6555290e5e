import type { AxiosError, AxiosInstance } from 'axios';

import { AuthEventEmitter } from './authEvents';
import { announceUpgrade, createHttp, resendAfterFailover } from './client/http';
import { failover, type Failover } from './failover';

/**
 * The client for calls that must not start a token refresh of their own: the refresh itself,
 * sign-out, the health probe and the list of languages. It sends no token and no headers of ours,
 * and fails with the HTTP client's own failure.
 */
export function createAuthClient(origins: Failover): AxiosInstance {
  const http = createHttp(origins);
  http.interceptors.response.use(undefined, async (failure: AxiosError) => {
    const { response, config } = failure;
    if (response?.status === 426) announceUpgrade(response);
    // The health probe is how maintenance is looked into, so it can't announce it.
    if (response?.status === 503 && !config?.url?.includes('/health')) {
      AuthEventEmitter.emitMaintenanceRequired();
    }
    const resent = await resendAfterFailover(http, origins, failure);
    if (resent) return resent;
    throw failure;
  });
  return http;
}

export const authClient = createAuthClient(failover);
