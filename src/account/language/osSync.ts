import type { TeardownResult } from '@/core/reloadSteps';
import {
  BASELINE_LAUNCHED_LANGUAGES,
  isAvailableLanguage,
  isLaunchedListAuthoritative,
  resolveDeviceLanguage,
  type LanguageCode,
} from '@/i18n/languages';

import {
  isNativelyDeclared,
  isNativeLocaleBridgeAvailable,
  isOsLocaleWriteSupported,
} from './nativeLocale';
import { canHold, clearOsLocale, persistPendingFlag, writeOsLocale } from './osWrites';
import { readCode, RECORDS, write } from './records';
import { chosenOnAccount, type LanguageStore, type Session } from './state';

/** Keeps the language that the system holds for this app in agreement with the user's choice. */
export class OsLanguageSync {
  private isDemoting = false;

  constructor(private readonly store: LanguageStore) {}

  /** The user has chosen. The system hears of it when they keep it, or else at the next start. */
  async prepare(code: LanguageCode): Promise<void> {
    if (!isNativeLocaleBridgeAvailable()) return;
    const isPending = canHold(code) && (await persistPendingFlag(code));
    if (!isNativelyDeclared(code)) void write(RECORDS.pendingOsWrite, null);
    this.store.set({ pendingOsWrite: isPending ? code : null });
  }

  /** The user keeps their choice. */
  async writePending(): Promise<TeardownResult | 'nothing'> {
    const { pendingOsWrite } = this.store.get();
    if (!pendingOsWrite) return 'nothing';
    this.store.set({ pendingOsWrite: null });
    const result = await writeOsLocale(pendingOsWrite);
    if (result !== 'failed') this.store.set({ osLocale: pendingOsWrite });
    return result;
  }

  /** A choice made on another device reaches the system at the next start. */
  async followAccount({ isLoading, userId, language }: Session): Promise<void> {
    const { preference, osLocale, pendingOsWrite } = this.store.get();
    if (isLoading || preference !== null || osLocale === 'unknown') return;
    // With no choice on this device, what waits came from the account that has left.
    if (userId === null) return this.dropPending();
    const code = chosenOnAccount(language, this.store.recordOf(userId).autoSynced);
    if (!code || code === osLocale || code === pendingOsWrite || !canHold(code)) return;
    const isMoreThanTheDevice =
      BASELINE_LAUNCHED_LANGUAGES.includes(code) || code !== resolveDeviceLanguage();
    if (isMoreThanTheDevice && (await persistPendingFlag(code))) {
      this.store.set({ pendingOsWrite: code });
    }
  }

  /** Takes back from the system what the server has withdrawn. */
  async withdraw(): Promise<void> {
    const { preference, osLocale, pendingOsWrite } = this.store.get();
    if (preference !== null || osLocale === 'unknown' || !isLaunchedListAuthoritative()) return;
    if (pendingOsWrite && !isAvailableLanguage(pendingOsWrite)) void this.dropPending();
    if (osLocale && !isAvailableLanguage(osLocale)) {
      await this.demoteOnce(() => this.demoteOsLocale(osLocale));
    }
  }

  /** Two clearings at once would get in each other's way. */
  async demoteOnce(demote: () => Promise<void>): Promise<void> {
    if (this.isDemoting) return;
    this.isDemoting = true;
    try {
      await demote();
    } finally {
      this.isDemoting = false;
    }
  }

  async demoteOsLocale(code: LanguageCode): Promise<void> {
    if (!isNativeLocaleBridgeAvailable()) return;
    const isHeld = isNativelyDeclared(code) || (await readCode(RECORDS.osLocale)) !== null;
    await this.dropPending();
    if (isHeld && isOsLocaleWriteSupported() && (await clearOsLocale()) !== 'failed') {
      this.store.set({ osLocale: null });
    }
  }

  private async dropPending(): Promise<void> {
    this.store.set({ pendingOsWrite: null });
    await write(RECORDS.pendingOsWrite, null);
  }
}
