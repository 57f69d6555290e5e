import { logger } from '@/core/logger';
import { ackTeardownRecreation } from '@/core/reloadSteps';
import {
  isAvailableLanguage,
  isLaunchedListAuthoritative,
  isRTL,
  isSupportedLanguage,
  launchedLanguagesReady,
  type LanguageCode,
} from '@/i18n/languages';
import { hasTexts, translator } from '@/i18n/translator';
import { keyValueStore } from '@/platform/keyValueStore';

import { loadAccountRecords } from './accountRecords';
import type { AccountLanguageSync } from './accountSync';
import { applyDirection, isRunning, reloadForDirection } from './direction';
import { isNativeLocaleBridgeAvailable } from './nativeLocale';
import { reconcileWithOsLocale } from './osReconciliation';
import { OsLanguageSync } from './osSync';
import { read, RECORDS, write } from './records';
import { effectiveLanguage, LanguageStore, type Session } from './state';

/** Decides which language the app shows, and keeps the device, the system and the account agreed on it. */
export class LanguageKeeper {
  readonly store = new LanguageStore();
  readonly os = new OsLanguageSync(this.store);

  private texts = { code: translator.language, ready: Promise.resolve<unknown>(undefined) };
  private mayReload = true;

  async start(): Promise<void> {
    ackTeardownRecreation();
    await launchedLanguagesReady();
    const [accounts, stored] = await Promise.all([loadAccountRecords(), read(RECORDS.preference)]);
    const preference = stored === 'system' || isSupportedLanguage(stored) ? stored : null;
    // A write to the system can take seconds, and the first requests already name the language.
    this.store.set({ accounts, storedPreference: preference });
    this.store.set(
      isNativeLocaleBridgeAvailable() ? await reconcileWithOsLocale(preference) : { preference },
    );
  }

  /** Shows the language that follows from the preference, the account and the device. */
  async follow({ isLoading, userId, language: accountLanguage }: Session): Promise<void> {
    const { preference, storedPreference } = this.store.get();
    const isSettled = preference !== 'unknown';
    const wanted = isSettled ? preference : storedPreference;
    if (wanted === 'unknown') return;
    const { autoSynced } = this.store.recordOf(userId);
    const language = effectiveLanguage(wanted, accountLanguage, autoSynced);
    this.store.set({ language });
    if (isLoading || !isSettled) {
      await this.showTexts(language);
      return;
    }
    // Later the other direction waits for the next start: a reload would interrupt the user.
    const mayReload = this.mayReload;
    this.mayReload = false;
    const matches = await this.applyLanguage(language);
    if (!matches && mayReload) await reloadForDirection(isRTL(language));
  }

  /** Goes back to the device's language when the server has withdrawn the user's. */
  async withdrawPreference({ isLoading, userId }: Session): Promise<void> {
    const { preference } = this.store.get();
    if (isLoading || !isSupportedLanguage(preference) || !isLaunchedListAuthoritative()) return;
    if (isAvailableLanguage(preference)) return;
    await this.os.demoteOnce(async () => {
      await write(RECORDS.preference, 'system');
      this.store.changeRecord(userId, { syncOwed: true });
      if (this.store.get().preference === preference) this.store.set({ preference: 'system' });
      if (!isAvailableLanguage(preference)) await this.os.demoteOsLocale(preference);
    });
  }

  async setLanguage(code: LanguageCode, account: AccountLanguageSync): Promise<void> {
    const { language } = this.store.get();
    if (code === language) return;
    await this.commitLanguageChange(code, account);
    if (this.isShown(code)) this.store.set({ priorLanguage: language });
  }

  readonly keep = async (): Promise<void> => {
    this.forgetPrior();
    // A screen that the system recreates finds its direction by itself.
    if ((await this.os.writePending()) === 'applied-recreating') return;
    const rtl = isRTL(this.store.get().language);
    if (!isRunning(rtl)) await reloadForDirection(rtl);
  };

  async switchBack(account: AccountLanguageSync): Promise<void> {
    const { priorLanguage } = this.store.get();
    if (!priorLanguage) return;
    this.forgetPrior();
    try {
      await this.commitLanguageChange(priorLanguage, account);
    } catch {
      logger.warn('Failed to store the language that the user went back to');
    }
  }

  readonly forgetPrior = (): void => this.store.set({ priorLanguage: null });

  /** Tries again when the texts of the language could not be loaded. */
  readonly loadMissingTexts = async (): Promise<void> => {
    if (!hasTexts(this.texts.code)) await translator.changeLanguage(this.texts.code);
  };

  private async commitLanguageChange(
    code: LanguageCode,
    account: AccountLanguageSync,
  ): Promise<void> {
    account.reserve(code);
    this.store.set({ language: code, preference: code });
    await this.applyLanguage(code);
    // The texts took their time, and the user has chosen again.
    if (!this.isShown(code)) return;
    await keyValueStore.set(RECORDS.preference, code);
    await this.os.prepare(code);
    void account.tell(code);
  }

  private isShown(code: LanguageCode): boolean {
    return this.store.get().language === code;
  }

  /** Tells whether the running layout has the language's direction. */
  private async applyLanguage(code: LanguageCode): Promise<boolean> {
    await this.showTexts(code);
    const isOvertaken = this.texts.code !== code;
    return isOvertaken || applyDirection(isRTL(code));
  }

  private showTexts(code: LanguageCode): Promise<unknown> {
    if (code !== this.texts.code) {
      this.texts = { code, ready: translator.changeLanguage(code) };
    }
    return this.texts.ready;
  }
}
