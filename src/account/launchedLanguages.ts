/*
 * Fills the list of offered languages first from the cache of an earlier run, then from the
 * server. Hydrating applies the cache, lets waiting readers go on and then refreshes; a return to
 * the foreground refreshes too, until a valid answer has come. Calls that overlap share one round
 * of attempts. Only the server's list is marked authoritative.
 */
import { API_ENDPOINTS } from '@/api/endpoints';
import { isTransient } from '@/api/failures';
import { authClient } from '@/api/plainClient';
import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { wait } from '@/core/timeLimit';
import { markLaunchedLanguagesReady, setLaunchedLanguages } from '@/i18n/languages';
import { keyValueStore } from '@/platform/keyValueStore';

const CACHE_KEY = '@tamberlyne/launched_languages';
const TIMEOUT_MS = 5000;
/**
 * Waits between attempts, so two of them allow three requests in a round.
 */
export const RETRY_DELAYS_MS = [3000, 10000];

/**
 * An empty list passes `every` but is still refused, because it lacks "en".
 */
function isValidLaunchedPayload(list: unknown): list is string[] {
  return (
    Array.isArray(list) && list.every((code) => typeof code === 'string') && list.includes('en')
  );
}

/** Learns from the server, once in each run, which languages to offer. */
export class LaunchedLanguages {
  private isKnown = false;
  private inFlight: Promise<void> | null = null;

  constructor(private readonly request: () => Promise<unknown>) {}

  async hydrate(): Promise<void> {
    await this.applyCache();
    markLaunchedLanguagesReady();
    // Registered before the first round is awaited, so that a return to the foreground meanwhile
    // joins that round. A second hydrate would register a second listener.
    foregroundCoordinator.onRefresh(() => this.refreshLaunchedLanguages(), 2);
    await this.refreshLaunchedLanguages();
  }

  async refreshLaunchedLanguages(): Promise<void> {
    if (this.isKnown) return;
    // Cleared however the round ends, so the next return to the foreground can start a new one
    // while `isKnown` is false.
    this.inFlight ??= this.fetchWithRetry().finally(() => {
      this.inFlight = null;
    });
    await this.inFlight;
  }

  private async applyCache(): Promise<void> {
    try {
      const cached: unknown = JSON.parse((await keyValueStore.get(CACHE_KEY)) ?? 'null');
      if (isValidLaunchedPayload(cached)) setLaunchedLanguages(cached);
    } catch {
      logger.debug('[launchedLanguages] ignoring unreadable cache');
    }
  }

  private async fetchWithRetry(): Promise<void> {
    let isWorthRetrying = await this.fetchOnce();
    for (const delay of RETRY_DELAYS_MS) {
      if (!isWorthRetrying) return;
      await wait(delay);
      isWorthRetrying = await this.fetchOnce();
    }
  }

  /**
   * Tells whether to ask again: false after a success as well as after a failure or payload that a
   * retry would not change.
   */
  private async fetchOnce(): Promise<boolean> {
    let list: unknown;
    try {
      list = await this.request();
    } catch (failure) {
      logger.debug('[launchedLanguages] refresh failed; keeping current list');
      return isTransient(failure);
    }
    if (!isValidLaunchedPayload(list)) {
      logger.warn('[launchedLanguages] ignoring malformed launched-languages payload');
      return false;
    }
    setLaunchedLanguages(list, { authoritative: true });
    // Set before the cache is written: if that write fails, this run still does not ask the server
    // again.
    this.isKnown = true;
    await keyValueStore.set(CACHE_KEY, JSON.stringify(list)).catch(() => {
      logger.debug('[launchedLanguages] the list could not be cached');
    });
    return false;
  }
}

const launchedLanguages = new LaunchedLanguages(async () => {
  const { data } = await authClient.get<{ launched_languages?: unknown } | undefined>(
    API_ENDPOINTS.I18N.LANGUAGES,
    { timeout: TIMEOUT_MS },
  );
  return data?.launched_languages;
});

/** To be called once, as the app's code loads. Never fails. */
export const hydrateLaunchedLanguages = () => launchedLanguages.hydrate();
