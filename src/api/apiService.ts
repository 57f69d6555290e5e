/*
 * Assembles the one API client that the app uses. The session object gives the client its tokens,
 * its abort signal and the way out when an account is gone, so the client itself need not know the
 * sign-in services. The calls of each feature are built around that client and then copied onto
 * it, which makes them share its session, failover and cache.
 */
import { AuthEventEmitter } from './authEvents';
import { AuthService } from './authService';
import { accountCalls } from './client/accountCalls';
import { ApiClient } from './client/apiClient';
import { chatCalls } from './client/chatCalls';
import { dateCalls } from './client/dateCalls';
import { discoveryCalls } from './client/discoveryCalls';
import { feedbackCalls } from './client/feedbackCalls';
import { notificationCalls } from './client/notificationCalls';
import type { ClientSession } from './client/session.types';
import { walletCalls } from './client/walletCalls';
import { failover } from './failover';
import { StorageService } from './storage';
import { TokenRefreshService } from './tokenRefresh';

const session: ClientSession = {
  // Wrapped in functions so that each request asks anew; a signal kept from earlier would be the
  // aborted one after a sign-out.
  getValidAccessToken: () => TokenRefreshService.getValidAccessToken(),
  async renewAccessToken() {
    // The refresh has to finish first, because the new token is then read from the store.
    await TokenRefreshService.refreshToken();
    return StorageService.getAccessToken();
  },
  // Without a stored session the comparison gives false, so bodies stay uncompressed.
  allowsGzip: async () => (await StorageService.getAuth())?.flags.GZIP_REQUEST_BODIES === true,
  getAbortSignal: () => AuthService.getAbortSignal(),
  async endForGoneAccount() {
    try {
      await StorageService.clearAuth('account_deleted_user_not_found');
    } catch {
      // Logged there. The user has to get out all the same.
    }
    await StorageService.clearOnboardingData();
    // Comes last, so that listeners find the stored data already dealt with.
    AuthEventEmitter.emitAuthCleared();
  },
};

const client = new ApiClient(session, failover);

/** The road to the server. The record of each reply stands in the types.ts of the feature that reads it. */
export const APIService = Object.assign(client, {
  ...accountCalls(client),
  ...walletCalls(client),
  ...discoveryCalls(client),
  ...chatCalls(client),
  ...dateCalls(client),
  ...notificationCalls(client),
  ...feedbackCalls(client),

  async initialize(): Promise<void> {
    // Without a session there is nothing to renew, so no refresh is started.
    if (await StorageService.isAuthenticated()) TokenRefreshService.startBackgroundRefresh();
  },
  cleanup(): void {
    TokenRefreshService.stopBackgroundRefresh();
    client.clearConditionalCache();
  },
});
