import { Platform } from 'react-native';

import {
  reportAuthCleared,
  reportAuthIdentityMismatch,
  reportAuthReadFailure,
} from '@/core/diagnostics';
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

import { readAccessTokenClaims } from '../claims';
import type { Id, AuthRecord, AuthResponse, UserAccount } from '../types';

import { assertHasTokens, type AuthMetadata, localExpiresAt, parseMetadata } from './authMetadata';
import { CachedStore } from './cachedStore';
import { SecureValues } from './secureValues';
import { STORAGE_KEYS } from './storageKeys';

const { AUTH, ACCESS_TOKEN, REFRESH_TOKEN } = STORAGE_KEYS;

const READ_FAILURES = {
  metadata_read_error: 'Failed to read auth metadata:',
  metadata_corrupt: 'Auth metadata is corrupt (unparseable):',
  keychain_unreadable: 'Keychain unreadable while loading auth (NOT clearing tokens):',
};

/**
 * The session as it lies on the device. Whatever touches it runs in turn, so that a sign-out never
 * meets a half-written session and leaves no token behind. No failure to read deletes a token.
 */
export class StoredSession extends CachedStore {
  private readonly secureValues = new SecureValues(this.cache);
  private lastTurn: Promise<unknown> | null = null;
  private abortController = new AbortController();
  private keychainUpgradeChecked = false;

  /**
   * Stands for the present session, or the time between two, and fires at its end. Work holds on to the
   * signal that it began with, and so never touches the next session.
   */
  get sessionSignal(): AbortSignal {
    return this.abortController.signal;
  }

  /** Cancels what has begun so far. Every sign-in and every clearing does it. */
  renewSessionSignal(): void {
    const ended = this.abortController;
    this.abortController = new AbortController();
    ended.abort();
  }

  /** Moves the tokens of an old record into the secure store. Every other use waits for it. */
  async initialize(): Promise<void> {
    await this.inTurn(async () => {}).catch((error: unknown) =>
      logger.error('Failed to initialize storage:', error),
    );
  }

  replayPendingSecureWrites(): Promise<void> {
    return this.inTurn(() => this.secureValues.replayPendingSecureWrites());
  }

  saveAuthToken(reply: AuthResponse): Promise<void> {
    this.renewSessionSignal();
    return this.change('Failed to save auth token:', async () => {
      assertHasTokens(reply);
      await this.writeTokens(reply);
      await this.writeMetadata({
        token_type: reply.token_type,
        expires_at: localExpiresAt(reply),
        active_persona_id: reply.active_persona_id ?? null,
        user: reply.user,
        flags: reply.flags ?? {},
      });
    });
  }

  updateTokens(reply: AuthResponse, session = this.sessionSignal): Promise<void> {
    return this.change('Failed to update tokens:', async () => {
      assertHasTokens(reply);
      const metadata = await this.read(AUTH);
      if (metadata === null) throw new Error('No existing auth data to update');
      if (session.aborted) throw new Error('The session is over');
      await this.writeTokens(reply);
      const stored = parseMetadata(metadata);
      await this.writeMetadata({
        ...stored,
        expires_at: localExpiresAt(reply),
        active_persona_id: reply.active_persona_id ?? null,
        flags: reply.flags ?? stored.flags ?? {},
      });
    });
  }

  /** In a browser, another tab may have refreshed the session, which makes the tokens known here invalid. */
  takeTokensOfOtherTab(): Promise<void> {
    return this.inTurn(async () => {
      try {
        const [known, stored] = [await this.read(AUTH), await keyValueStore.get(AUTH)];
        if (known === null || stored === null) return;
        if (ownerOf(known) !== ownerOf(stored)) return;
        if (await this.secureValues.takeNewerTokens()) this.setCache(AUTH, stored);
      } catch (error) {
        logger.warn('Failed to look for newer tokens:', error);
      }
    });
  }

  getAuth(): Promise<AuthRecord | null> {
    return this.inTurn(async () => {
      let step: keyof typeof READ_FAILURES = 'metadata_read_error';
      try {
        const text = await this.read(AUTH);
        if (text === null) return null;
        step = 'metadata_corrupt';
        const metadata = parseMetadata(text);
        step = 'keychain_unreadable';
        const access_token = await this.secureValues.readSecureValue(ACCESS_TOKEN);
        const refresh_token = await this.secureValues.readSecureValue(REFRESH_TOKEN);
        if (!access_token || !refresh_token) return null;
        await this.reconcileIdentity(metadata, access_token);
        return {
          ...metadata,
          active_persona_id: metadata.active_persona_id ?? null,
          flags: metadata.flags ?? {},
          access_token,
          refresh_token,
        };
      } catch (error) {
        logger.error(READ_FAILURES[step], error);
        reportAuthReadFailure(step, error);
        return null;
      }
    });
  }

  /** A token that expires within the margin (in ms) counts as expired. */
  async isTokenExpired(margin = 300_000): Promise<boolean> {
    try {
      const auth = await this.getAuth();
      return auth === null || Date.now() + margin >= Date.parse(auth.expires_at);
    } catch (error) {
      logger.error('Failed to check token expiration:', error);
      return true;
    }
  }

  getAccessToken(): Promise<string | null> {
    return this.inTurn(async () => {
      try {
        const hasSession = (await this.read(AUTH)) !== null;
        return hasSession ? await this.secureValues.readSecureValue(ACCESS_TOKEN) : null;
      } catch (error) {
        logger.error('Failed to get access token:', error);
        return null;
      }
    });
  }

  getRefreshToken(): Promise<string | null> {
    return this.inTurn(async () => {
      try {
        return await this.secureValues.readSecureValue(REFRESH_TOKEN);
      } catch (error) {
        logger.error('Failed to get refresh token:', error);
        return null;
      }
    });
  }

  async isAuthenticated(): Promise<boolean> {
    return (await this.getAuth()) !== null;
  }

  async getCurrentUser(): Promise<UserAccount | null> {
    return (await this.getAuth())?.user ?? null;
  }

  /** As the server sent it, so that it equals the id of a persona in a list. */
  async getActivePersonaId(): Promise<Id | null> {
    return (await this.getAuth())?.active_persona_id || null;
  }

  /** Tries to remove everything, then fails with the first failure. */
  clearAuth(reason: string): Promise<void> {
    reportAuthCleared(reason);
    this.renewSessionSignal();
    return this.change('Failed to clear auth:', async () => {
      if (await this.isTakenOver()) {
        // Without a token in memory this tab would go on with the other player's.
        this.cache.set(ACCESS_TOKEN, '').set(REFRESH_TOKEN, '');
        return;
      }
      this.invalidateCache(AUTH);
      const removals = await Promise.allSettled([
        this.secureValues.deleteSecureItem(ACCESS_TOKEN),
        this.secureValues.deleteSecureItem(REFRESH_TOKEN),
        keyValueStore.remove(STORAGE_KEYS.ACCESS_TOKEN_LOCAL),
        keyValueStore.remove(STORAGE_KEYS.REFRESH_TOKEN_PENDING),
        keyValueStore.remove(AUTH),
      ]);
      const failure = removals.find((removal) => removal.status === 'rejected');
      if (failure) throw failure.reason;
    });
  }

  /** Writes the tokens of an earlier version once more: the store keeps how readable each entry is. */
  async upgradeKeychainAccessibilityIfNeeded(): Promise<void> {
    if (this.keychainUpgradeChecked) return;
    this.keychainUpgradeChecked = true;
    await this.inTurn(async () => {
      try {
        if ((await this.read(STORAGE_KEYS.KEYCHAIN_ACCESSIBILITY_MIGRATED)) === 'true') return;
        const access_token = await this.secureValues.readSecureValue(ACCESS_TOKEN);
        const refresh_token = await this.secureValues.readSecureValue(REFRESH_TOKEN);
        if (!access_token || !refresh_token) return;
        await this.writeTokens({ access_token, refresh_token });
        await this.write(STORAGE_KEYS.KEYCHAIN_ACCESSIBILITY_MIGRATED, 'true');
      } catch (error) {
        this.keychainUpgradeChecked = false;
        logger.error('Token storage migration failed (will retry later):', error);
      }
    });
  }

  /**
   * In a browser another player may have signed in since, in another tab: what is stored is theirs. On
   * a phone it is always to be cleared, also a record that a full disk has kept from being replaced.
   */
  protected async isTakenOver(): Promise<boolean> {
    if (Platform.OS !== 'web') return false;
    try {
      const [known, stored] = [await this.read(AUTH), await keyValueStore.get(AUTH)];
      return known !== null && stored !== null && ownerOf(known) !== ownerOf(stored);
    } catch {
      return false;
    }
  }

  private async migrateLegacyAuthRecord(): Promise<void> {
    try {
      const text = await this.read(AUTH);
      if (text === null) return;
      const { access_token, refresh_token = '', ...metadata } = parseMetadata(text);
      if (access_token === undefined) return;
      const alreadyStored = await this.secureValues.readSecureValue(ACCESS_TOKEN);
      if (!alreadyStored && !(await this.writeTokens({ access_token, refresh_token }))) {
        throw new Error('The secure store takes no tokens');
      }
      await this.writeMetadata(metadata);
    } catch (error) {
      logger.error('Migration failed (non-fatal):', error);
    }
  }

  /** Earlier versions could leave one account's record beside another's token. The token is right. */
  private async reconcileIdentity(metadata: AuthMetadata, accessToken: string): Promise<void> {
    const claims = readAccessTokenClaims(accessToken);
    if (!metadata.user || !claims || metadata.user.user_id === claims.user_id) return;
    reportAuthIdentityMismatch(metadata.user.user_id ?? null, claims.user_id);
    metadata.user = { ...metadata.user, ...claims };
    try {
      await this.writeMetadata(metadata);
    } catch (error) {
      logger.error('Failed to persist repaired auth identity:', error);
    }
  }

  /** Whether the secure store took both. */
  private async writeTokens(
    tokens: Pick<AuthRecord, 'access_token' | 'refresh_token'>,
  ): Promise<boolean> {
    const refreshStored = await this.secureValues.writeSecureValue(
      REFRESH_TOKEN,
      tokens.refresh_token,
    );
    const accessStored = await this.secureValues.writeSecureValue(
      ACCESS_TOKEN,
      tokens.access_token,
    );
    return refreshStored && accessStored;
  }

  private writeMetadata(metadata: Partial<AuthMetadata>): Promise<void> {
    return this.write(AUTH, JSON.stringify(metadata));
  }

  private inTurn<T>(task: () => Promise<T>): Promise<T> {
    this.lastTurn ??= this.migrateLegacyAuthRecord();
    const turn = this.lastTurn.then(task);
    this.lastTurn = turn.catch(() => {});
    return turn;
  }

  private async change(failureText: string, task: () => Promise<void>): Promise<void> {
    try {
      await this.inTurn(task);
    } catch (error) {
      logger.error(failureText, error);
      throw error;
    }
  }
}

const ownerOf = (metadata: string) => parseMetadata(metadata).user?.user_id;
