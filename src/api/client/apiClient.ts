import type { AxiosError, AxiosInstance, AxiosRequestConfig, AxiosResponse } from 'axios';

import { logger } from '@/core/logger';

import { AuthEventEmitter } from '../authEvents';
import { EtagCache } from '../etagCache';
import type { Failover } from '../failover';
import { isAccountGone, isOffline, isServerTrouble } from '../failures';

import { handleError } from './handleError';
import { announceUpgrade, createHttp, resendAfterFailover, type SentRequest } from './http';
import { prepareRequest } from './prepareRequest';
import type { ClientSession } from './session.types';

/** A request that waits for the token refresh which another one started. */
interface WaitingRequest {
  request: SentRequest;
  resolve: (reply: Promise<AxiosResponse>) => void;
  reject: (failure: unknown) => void;
}

interface RequestOptions extends AxiosRequestConfig {
  signal?: AbortSignal;
}

interface ConditionalOptions extends RequestOptions {
  /** Asks only for what is new. */
  isIncrement?: boolean;
}

/** The authenticated client. Every call resolves with the reply's body or rejects with an `ApiError`. */
export class ApiClient {
  private readonly http: AxiosInstance;
  private etagCache = new EtagCache();
  /** The refresh under way. The next session doesn't wait for that of the last one. */
  private refreshing: { session: AbortSignal; failedQueue: WaitingRequest[] } | null = null;

  constructor(
    private readonly session: ClientSession,
    private readonly failover: Failover,
  ) {
    this.http = createHttp(failover);
    this.http.interceptors.request.use((request) => prepareRequest(request, session));
    this.http.interceptors.response.use(undefined, (failure) => this.recover(failure));
  }

  /** Fires when the present user signs out. */
  get sessionSignal(): AbortSignal {
    return this.session.getAbortSignal();
  }

  get<T>(url: string, timeout?: number): Promise<T> {
    return this.request<T>({ url, timeout });
  }

  post<T>(url: string, body?: unknown, timeout?: number): Promise<T> {
    return this.request<T>({ method: 'post', url, data: body, timeout });
  }

  put<T>(url: string, body?: unknown, timeout?: number): Promise<T> {
    return this.request<T>({ method: 'put', url, data: body, timeout });
  }

  patch<T>(url: string, body?: unknown, timeout?: number): Promise<T> {
    return this.request<T>({ method: 'patch', url, data: body, timeout });
  }

  delete<T>(url: string, timeout?: number): Promise<T> {
    return this.request<T>({ method: 'delete', url, timeout });
  }

  postForm<T>(url: string, form: FormData, options?: RequestOptions): Promise<T> {
    const headers = { ...options?.headers, 'Content-Type': 'multipart/form-data' };
    return this.request<T>({ ...options, method: 'post', url, data: form, headers });
  }

  async request<T>(options: RequestOptions): Promise<T> {
    return (await this.send<T>(options)).data;
  }

  /** A read that is polled: an answer "not modified" yields the body kept from the last time. */
  async conditionalGet<T>(
    url: string,
    cacheKey: string,
    { isIncrement = false, ...options }: ConditionalOptions = {},
  ): Promise<{ data: T; notModified: boolean }> {
    // A reply that comes after a sign-out ends in the cache that was thrown away.
    const cache = this.etagCache;
    const entry = cache.get(cacheKey);
    const kept = entry?.isIncrement && !isIncrement ? undefined : entry;

    const reply = await this.send<T>({
      ...options,
      url,
      headers: { ...options.headers, ...(kept && { 'If-None-Match': kept.etag }) },
      validateStatus: (status) => (status >= 200 && status < 300) || (status === 304 && !!kept),
    });
    if (reply.status === 304 && kept) return { data: kept.data as T, notModified: true };

    const etag: unknown = reply.headers.etag;
    if (typeof etag === 'string') cache.set(cacheKey, { etag, data: reply.data, isIncrement });
    return { data: reply.data, notModified: false };
  }

  clearConditionalCache(): void {
    this.etagCache = new EtagCache();
  }

  /**
   * The session's signal is given once, not at every re-send: what one account asked for
   * must never go out in the name of the next.
   */
  private async send<T>({ signal: given, ...options }: RequestOptions): Promise<AxiosResponse<T>> {
    const session = this.sessionSignal;
    const signal = given ? AbortSignal.any([given, session]) : session;
    try {
      const reply = await this.http.request<T>({ ...options, signal });
      if (isProxyPage(reply)) throw handleError({ request: reply.request });
      return reply;
    } catch (failure) {
      const isLost = isOffline(failure) || isServerTrouble(failure);
      if (isLost && !signal.aborted) AuthEventEmitter.emitCallLost();
      throw failure;
    }
  }

  private async recover(failure: AxiosError): Promise<AxiosResponse> {
    const resent = await resendAfterFailover(this.http, this.failover, failure);
    if (resent) return resent;

    const { response } = failure;
    const request: SentRequest | undefined = failure.config;
    if (response?.status === 426) announceUpgrade(response);
    if (isServerTrouble(failure)) AuthEventEmitter.emitMaintenanceRequired();
    if (isAccountGone(failure)) {
      logger.warn('Account no longer exists (USER_NOT_FOUND), clearing auth');
      await this.session.endForGoneAccount();
      throw failure;
    }
    if (response?.status !== 401 || !request || request._retry) throw handleError(failure);

    if (this.refreshing?.session === this.sessionSignal) {
      const { failedQueue } = this.refreshing;
      return new Promise((resolve, reject) => failedQueue.push({ request, resolve, reject }));
    }
    return this.refreshAndResend(request);
  }

  private async refreshAndResend(request: SentRequest): Promise<AxiosResponse> {
    request._retry = true;
    const failedQueue: WaitingRequest[] = [];
    this.refreshing = { session: this.sessionSignal, failedQueue };
    let token: string | null;
    try {
      token = await this.session.renewAccessToken();
    } catch (failure) {
      logger.error('Reactive token refresh failed:', failure);
      failedQueue.forEach((waiting) => waiting.reject(failure));
      throw failure;
    } finally {
      if (this.refreshing?.failedQueue === failedQueue) this.refreshing = null;
    }
    failedQueue.forEach((waiting) => waiting.resolve(this.resend(waiting.request, token)));
    return this.resend(request, token);
  }

  private resend(request: SentRequest, token: string | null): Promise<AxiosResponse> {
    if (token) request.headers.set('Authorization', `Bearer ${token}`);
    return this.http.request(request);
  }
}

/** A proxy or a captive portal may answer 200 in the server's place. */
const isProxyPage = ({ data, headers }: AxiosResponse): boolean =>
  Boolean(data) && /html/i.test(String(headers['content-type']));
