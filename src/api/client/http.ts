import {
  create as createAxios,
  isCancel,
  type AxiosError,
  type AxiosInstance,
  type AxiosResponse,
  type InternalAxiosRequestConfig,
} from 'axios';

import { AuthEventEmitter } from '../authEvents';
import { CONFIG } from '../config';
import type { Failover } from '../failover';
import { isOffline, isTimeout } from '../failures';

/** What a request remembers when it is sent again. */
export interface SentRequest extends InternalAxiosRequestConfig {
  _failoverRetry?: boolean;
  _retry?: boolean;
}

/** The HTTP client under both API clients: every request goes to the origin then active. */
export function createHttp(failover: Failover): AxiosInstance {
  const http = createAxios({
    timeout: CONFIG.API_TIMEOUT_DEFAULT,
    headers: { 'Content-Type': 'application/json' },
  });
  http.interceptors.request.use((config) => {
    config.baseURL = failover.getActiveApiBaseUrl();
    // Kept as a path, so that a request sent again follows the origin wherever it moved.
    config.url = failover.pathOnPrimary(config.url ?? '') ?? config.url;
    return config;
  });
  return http;
}

/**
 * Sends a request that reached no server once more, when another origin took over.
 * Null when there is nothing to send again.
 */
export async function resendAfterFailover(
  http: AxiosInstance,
  failover: Failover,
  failure: AxiosError,
): Promise<AxiosResponse | null> {
  const request: SentRequest | undefined = failure.config;
  const foundNoServer = isOffline(failure) && !isTimeout(failure) && !isCancel(failure);
  if (!request || !foundNoServer || request._failoverRetry) return null;
  if (!(await failover.reportApiFailure(failure, false))) return null;
  request._failoverRetry = true;
  return http.request(request);
}

export function announceUpgrade(reply: AxiosResponse): void {
  const detail: unknown = reply.data?.detail;
  AuthEventEmitter.emitUpgradeRequired(
    typeof detail === 'string' ? detail : 'Please update Tamberlyne to continue.',
  );
}
