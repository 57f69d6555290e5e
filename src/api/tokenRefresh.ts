import type { AxiosError } from 'axios';

import { hasElapsed } from '@/core/hasElapsed';
import { logger } from '@/core/logger';
import { wait, waitAtMost } from '@/core/timeLimit';

import { AuthEventEmitter } from './authEvents';
import { handleError } from './client/handleError';
import { announceUpgrade } from './client/http';
import { CONFIG } from './config';
import { API_ENDPOINTS } from './endpoints';
import { isNotFound, isTransient, isUnauthorized } from './failures';
import { authClient } from './plainClient';
import type { StoredSession } from './session/storedSession';
import { StorageService } from './storage';
import type { AuthResponse } from './types';

const MAX_RETRIES = 3;
const BASE_DELAY_MS = 1000;
/** Refusals of the old token still arrive for a while after a refresh. */
const MIN_REFRESH_INTERVAL_MS = 5000;
/** Lifetime told with tokens that were already stored. */
const DEFAULT_TOKEN_EXPIRY_SECONDS = 1800;
/** Two tabs refresh at the same moment, and the winner takes a little to store its tokens. */
const OTHER_TAB_MS = 500;
/** Calls wait this long for a new token while the old one would do. */
const PATIENCE_MS = 3000;
const REJECTED = ['TOKEN_INVALID', 'USER_INACTIVE', 'USER_NOT_FOUND'];

/** Storage failures have neither code nor response: the connection may be at fault as well. */
type Failure = Partial<AxiosError>;

interface Refresh {
  session: AbortSignal;
  refreshPromise: Promise<AuthResponse>;
  /** Over with the refresh, or before when that takes long. */
  firstSeconds: Promise<void>;
}

/**
 * Keeps the access token valid. Trouble with the connection never ends the session, only the
 * server's refusal does. A refresh that outlives its session changes nothing.
 */
export class TokenRefresher {
  private refreshing: Refresh | null = null;
  private backgroundIntervalId?: ReturnType<typeof setInterval>;
  private proactiveTimeoutId?: ReturnType<typeof setTimeout>;
  private isStopped = false;
  private lastSuccessfulRefresh = 0;

  constructor(
    private readonly storage: StoredSession,
    private readonly requestTokens: (refreshToken: string) => Promise<AuthResponse>,
  ) {}

  /** One refresh at a time: whoever asks meanwhile gets its outcome. */
  async refreshToken(): Promise<AuthResponse> {
    const session = this.storage.sessionSignal;
    if (!hasElapsed(MIN_REFRESH_INTERVAL_MS, this.lastSuccessfulRefresh)) {
      const stored = await this.readStoredTokens();
      if (stored) return stored;
    }
    this.assertNotOver(session);
    if (this.refreshing?.session !== session) {
      const refreshPromise = this.performTokenRefresh(session).finally(() => {
        if (this.refreshing?.refreshPromise === refreshPromise) this.refreshing = null;
      });
      const end = Promise.allSettled([refreshPromise]).then(() => {});
      this.refreshing = { session, refreshPromise, firstSeconds: waitAtMost(PATIENCE_MS, end) };
    }
    return this.refreshing.refreshPromise;
  }

  /** Null when no token can be had. */
  async getValidAccessToken(): Promise<string | null> {
    try {
      if (await this.isTokenExpired()) await this.renewForCall();
      return await this.storage.getAccessToken();
    } catch (error) {
      logger.error('Failed to get valid access token:', error);
      return null;
    }
  }

  /** Offline an old token can't be renewed, which is no reason to call the player signed out. */
  async getBestAccessToken(): Promise<string | null> {
    return (await this.getValidAccessToken()) ?? this.storage.getAccessToken();
  }

  isTokenExpired(): Promise<boolean> {
    return this.storage.isTokenExpired(CONFIG.TOKEN_EXPIRY_BUFFER);
  }

  startBackgroundRefresh(): void {
    if (this.backgroundIntervalId !== undefined) return;
    this.isStopped = false;
    this.backgroundIntervalId = setInterval(async () => {
      try {
        if (await this.isTokenExpired()) await this.refreshToken();
      } catch (error) {
        logger.error('Background refresh check failed:', error);
      }
    }, CONFIG.TOKEN_REFRESH_INTERVAL);
    void this.scheduleProactiveRefresh();
  }

  stopBackgroundRefresh(): void {
    this.isStopped = true;
    clearInterval(this.backgroundIntervalId);
    this.backgroundIntervalId = undefined;
    clearTimeout(this.proactiveTimeoutId);
    this.refreshing = null;
    this.lastSuccessfulRefresh = 0;
  }

  /** Refreshes shortly before the token expires, so that no request has to wait for it. */
  async scheduleProactiveRefresh(): Promise<void> {
    const session = this.storage.sessionSignal;
    const auth = await this.storage.getAuth();
    if (!auth || this.isOver(session)) return;
    clearTimeout(this.proactiveTimeoutId);
    const delay = Date.parse(auth.expires_at) - Date.now() - CONFIG.TOKEN_EXPIRY_BUFFER;
    const refresh = (failureText: string) =>
      this.refreshToken().catch((error: unknown) => logger.error(failureText, error));
    if (delay > 0) {
      this.proactiveTimeoutId = setTimeout(() => refresh('Proactive refresh failed:'), delay);
    } else {
      await refresh('Failed to schedule proactive refresh:');
    }
  }

  private async renewForCall(): Promise<void> {
    if (await this.storage.isTokenExpired(0)) {
      await this.refreshToken();
      return;
    }
    // Whatever becomes of it, the old token still serves.
    this.refreshToken().catch(() => {});
    await this.refreshing?.firstSeconds;
  }

  private async performTokenRefresh(session: AbortSignal): Promise<AuthResponse> {
    for (let retries = 0; ; retries++) {
      await this.storage.takeTokensOfOtherTab();
      const refreshToken = await this.storage.getRefreshToken();
      this.assertNotOver(session);
      try {
        if (!refreshToken) throw new Error('No refresh token available');
        const reply = await this.requestTokens(refreshToken);
        this.assertNotOver(session);
        await this.storage.updateTokens(reply, session);
        this.assertNotOver(session);
        this.announceSuccess(reply);
        return reply;
      } catch (error) {
        this.assertNotOver(session);
        logger.error('Token refresh failed:', error);
        const failure = error as Failure;
        const isGone = isNotFound(failure) && handleError(failure).code === 'USER_NOT_FOUND';
        if (isUnauthorized(failure) || isGone) {
          return this.recoverFromRefusal(session, refreshToken, failure);
        }
        if (failure.response?.status === 426) {
          announceUpgrade(failure.response);
          throw error;
        }
        if (retries === MAX_RETRIES) {
          logger.error(`Token refresh failed after ${MAX_RETRIES} retries - keeping session`);
          AuthEventEmitter.emitConnectivityError();
        }
        if (retries === MAX_RETRIES || !isTransient(failure)) throw error;
        await wait(this.getBackoffDelay(retries + 1));
      }
    }
  }

  private announceSuccess(reply: AuthResponse): void {
    this.lastSuccessfulRefresh = Date.now();
    if (reply.flags) AuthEventEmitter.emitFlagsUpdated(reply.flags);
    AuthEventEmitter.emitConnectivityResolved();
    void this.scheduleProactiveRefresh();
  }

  private async recoverFromRefusal(
    session: AbortSignal,
    refusedToken: string | null,
    failure: Failure,
  ): Promise<AuthResponse> {
    const stored = await this.readNewestTokens();
    this.assertNotOver(session);
    // Switching personas brings new tokens too, and makes the one just sent invalid.
    if (stored && stored.refresh_token !== refusedToken) {
      this.lastSuccessfulRefresh = Date.now();
      return stored;
    }

    const { code } = handleError(failure);
    if (code && REJECTED.includes(code)) {
      // A failure to delete is logged there; the session is over all the same.
      await this.storage.clearAuth(`refresh_rejected_${code}`).catch(() => {});
      AuthEventEmitter.emitAuthCleared();
    } else {
      AuthEventEmitter.emitConnectivityError();
    }
    throw failure;
  }

  private async readNewestTokens(): Promise<AuthResponse | null> {
    await wait(OTHER_TAB_MS);
    try {
      await this.storage.takeTokensOfOtherTab();
      return await this.readStoredTokens();
    } catch (error) {
      logger.error('Storage error during 401 recovery check:', error);
      return null;
    }
  }

  private async readStoredTokens(): Promise<AuthResponse | null> {
    const auth = await this.storage.getAuth();
    if (!auth) return null;
    const { access_token, refresh_token, token_type, expires_at, active_persona_id } = auth;
    return {
      access_token,
      refresh_token,
      token_type,
      expires_at,
      active_persona_id,
      expires_in: DEFAULT_TOKEN_EXPIRY_SECONDS,
    };
  }

  private isOver(session: AbortSignal): boolean {
    return this.isStopped || session.aborted;
  }

  private assertNotOver(session: AbortSignal): void {
    if (this.isOver(session)) throw new Error('Token refresh aborted - logout in progress');
  }

  /** 2, 4 and 8 seconds. */
  private getBackoffDelay(retry: number): number {
    return BASE_DELAY_MS * 2 ** retry;
  }
}

export const TokenRefreshService = new TokenRefresher(StorageService, async (refresh_token) => {
  const reply = await authClient.post<AuthResponse>(API_ENDPOINTS.AUTH.REFRESH, { refresh_token });
  return reply.data;
});
