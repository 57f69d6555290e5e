import { logger } from '@/core/logger';
import { withTimeLimit } from '@/core/timeLimit';
import { translator } from '@/i18n/translator';
import { googleSignIn } from '@/platform/googleSignIn';

import { apiFetch } from './apiFetch';
import { AuthEventEmitter } from './authEvents';
import { collectClientInfo } from './clientInfo';
import { CONFIG } from './config';
import { API_ENDPOINTS } from './endpoints';
import { sanitizeErrorMessage } from './errorText';
import { isAccountGone, isFetchNetworkError, isTransient, isUnauthorized } from './failures';
import { authClient } from './plainClient';
import { StorageService } from './storage';
import { TokenRefreshService } from './tokenRefresh';
import type { AuthResponse, UserAccount } from './types';

export interface LogoutResult {
  /** False when the device could not be cleaned up at the first attempt. */
  success: boolean;
  warning?: string;
  /** The warning is for the user. */
  needsUserNotification: boolean;
}

const LOGOUT_TIMEOUT_MS = 5000;

const WARNINGS = {
  unreachable:
    'Could not connect to server to revoke session. Your local session has been cleared, but your tokens may remain active on the server. Please change your password if this is a security concern.',
  refused:
    'Server logout failed. Your local session has been cleared, but tokens may remain active temporarily.',
  notCleared: 'Logout encountered errors. Please try again or clear app data if issues persist.',
};

const SIGN_IN_FAILURES: Record<string, string | undefined> = {
  SIGN_IN_CANCELLED: 'Google Sign-In was cancelled',
  IN_PROGRESS: 'Google Sign-In already in progress',
  PLAY_SERVICES_NOT_AVAILABLE: 'Google Play Services not available',
};

/** Signs the user in and out. */
class GoogleAuthService {
  private initialized = false;

  /** Fails with a message that may be shown. */
  async authenticateWithGoogle(): Promise<AuthResponse> {
    await this.initialize();
    try {
      await googleSignIn.checkPlayServices();
      await googleSignIn.signIn();
      const idToken = await googleSignIn.getIdToken();
      if (!idToken) throw new Error('Failed to get id_token from Google Sign-In');
      const reply = await withTimeLimit(CONFIG.API_TIMEOUT_DEFAULT, (timeIsUp) =>
        exchangeIdToken(idToken, timeIsUp),
      );
      await StorageService.saveAuthToken(reply);
      AuthEventEmitter.resetDebounce();
      TokenRefreshService.startBackgroundRefresh();
      return reply;
    } catch (error) {
      logger.error('Google authentication error:', error);
      throw new Error(signInMessage(error));
    }
  }

  /** Never fails. On the device the session ends whatever the server says. */
  async logout(allDevices = false): Promise<LogoutResult> {
    StorageService.renewSessionSignal();
    const warning = await revokeSession(allDevices);
    TokenRefreshService.stopBackgroundRefresh();
    const cleared = await clearSession();
    // Fails when no Google account is signed in.
    await googleSignIn.signOut().catch(() => {});
    return cleared
      ? { success: true, warning, needsUserNotification: warning !== undefined }
      : { success: false, warning: WARNINGS.notCleared, needsUserNotification: true };
  }

  /** Every request of the API client carries it, so that none outlives its session. */
  getAbortSignal(): AbortSignal {
    return StorageService.sessionSignal;
  }

  isAuthenticated(): Promise<boolean> {
    return StorageService.isAuthenticated();
  }

  getCurrentUser(): Promise<UserAccount | null> {
    return StorageService.getCurrentUser();
  }

  async initialize(): Promise<void> {
    if (this.initialized) return;
    try {
      googleSignIn.configure({
        webClientId: CONFIG.GOOGLE_CLIENT_ID,
        iosClientId: CONFIG.GOOGLE_IOS_CLIENT_ID || undefined,
      });
      this.initialized = true;
    } catch (error) {
      logger.error('Failed to initialize auth service:', error);
    }
  }
}

async function exchangeIdToken(idToken: string, timeIsUp: AbortSignal): Promise<AuthResponse> {
  try {
    const reply = await apiFetch(API_ENDPOINTS.AUTH.GOOGLE_SIGNIN, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ id_token: idToken, client_info: await collectClientInfo() }),
      signal: timeIsUp,
    });
    const body = await reply.json().catch(() => null);
    if (reply.ok && body) return body;
    throw new Error(sanitizeErrorMessage(body?.detail, 'Authentication failed'));
  } catch (error) {
    throw timeIsUp.aborted ? new Error(translator.t('errors.network')) : error;
  }
}

function signInMessage(error: unknown): string {
  const { code, message } = error as { code?: string; message?: string };
  const known = code && SIGN_IN_FAILURES[code];
  if (known) return known;
  if (isFetchNetworkError(error)) return translator.t('errors.network');
  return message || 'Failed to authenticate with Google';
}

/** Returns what the user should know when the server's side of the session may live on. */
async function revokeSession(allDevices: boolean): Promise<string | undefined> {
  await StorageService.takeTokensOfOtherTab();
  const refreshToken = await StorageService.getRefreshToken();
  if (!refreshToken) return undefined;
  const accessToken = await StorageService.getAccessToken();
  try {
    if (allDevices) await revokeEverywhere(accessToken, refreshToken);
    else await revoke({ refresh_token: refreshToken }, accessToken);
    return undefined;
  } catch (error) {
    // A deleted account has taken its sessions with it.
    if (isAccountGone(error)) return undefined;
    logger.error('Backend logout failed:', error);
    // The server has already forgotten these tokens, which says nothing of other devices.
    if (isUnauthorized(error) && !allDevices) return undefined;
    return isTransient(error) ? WARNINGS.unreachable : WARNINGS.refused;
  }
}

async function revokeEverywhere(accessToken: string | null, refreshToken: string): Promise<void> {
  try {
    await revoke({ all_devices: true }, accessToken);
  } catch (error) {
    if (!isUnauthorized(error)) throw error;
    // The access token may merely have expired. The refresher would try for minutes.
    const { data } = await authClient.post<AuthResponse>(
      API_ENDPOINTS.AUTH.REFRESH,
      { refresh_token: refreshToken },
      { timeout: LOGOUT_TIMEOUT_MS },
    );
    await revoke({ all_devices: true }, data.access_token);
  }
}

const revoke = (what: object, accessToken: string | null) =>
  authClient.post(API_ENDPOINTS.AUTH.LOGOUT, what, {
    timeout: LOGOUT_TIMEOUT_MS,
    headers: { Authorization: `Bearer ${accessToken}` },
  });

/** A failed deletion is tried once more; it counts as a failure all the same. */
async function clearSession(): Promise<boolean> {
  try {
    await StorageService.clearAuth('user_logout');
    return true;
  } catch (error) {
    logger.error('Critical logout error:', error);
    await StorageService.clearAuth('user_logout_after_error').catch((again) =>
      logger.error('Failed to clear local storage:', again),
    );
    return false;
  }
}

export const AuthService = new GoogleAuthService();
