import { logger } from '@/core/logger';
import {
  BASELINE_LAUNCHED_LANGUAGES,
  DEFAULT_LANGUAGE,
  isAvailableLanguage,
  isLaunchedListAuthoritative,
  isSupportedLanguage,
  resolveAvailableDeviceLanguage,
  resolveDeviceLanguage,
  type LanguageCode,
} from '@/i18n/languages';

import { chosenOnAccount, type LanguageStore, type Session } from './state';

const isWithdrawn = (code: string | null | undefined) =>
  isSupportedLanguage(code) && !isAvailableLanguage(code);

/** Keeps the language of the user's account, in which the server writes to them. */
export class AccountLanguageSync {
  private lastSent: LanguageCode | null = null;

  constructor(
    private readonly store: LanguageStore,
    private readonly send: (code: LanguageCode) => Promise<unknown>,
  ) {}

  /** The user is choosing: `tell` says so once the choice is stored. */
  reserve(code: LanguageCode): void {
    this.lastSent = code;
  }

  async tell(code: LanguageCode): Promise<void> {
    this.lastSent = code;
    try {
      await this.send(code);
    } catch {
      logger.warn('Failed to sync language to server');
    }
  }

  async syncLanguageToServer({
    isLoading,
    isSignedIn,
    language: accountLanguage,
  }: Session): Promise<void> {
    // The next account hasn't heard of it.
    if (!isSignedIn) this.lastSent = null;
    const { preference, syncOwed, autoSynced } = this.store.get();
    if (isLoading || !isSignedIn || preference === 'unknown') return;

    const isOwnChoice = preference !== null && preference !== 'system';
    const isOwed = syncOwed && !isOwnChoice;
    const known = isOwnChoice ? accountLanguage : presumedLanguage(accountLanguage, autoSynced);
    const target = this.getTarget(accountLanguage, known);
    if (!target || target === this.lastSent || (target === known && !isOwed)) return;

    this.lastSent = target;
    try {
      await this.send(target);
    } catch {
      logger.warn('Failed to sync language preference to server');
      if (isOwed && this.lastSent === target) this.lastSent = null;
      return;
    }
    // The user has chosen or signed out meanwhile.
    if (this.lastSent !== target) return;
    if (!isOwnChoice) {
      const isChosenThere = preference === null && target === accountLanguage;
      this.store.setAutoSynced(isChosenThere ? [] : recordAutoSynced(autoSynced, target, known));
    }
    if (syncOwed && isAvailableLanguage(target)) this.store.setSyncOwed(false);
  }

  /** A withdrawn language may still stand in the account: note that it needs another. */
  markOwed({ language: accountLanguage }: Session): void {
    const { preference, syncOwed, autoSynced, osLocale } = this.store.get();
    if (preference !== null || syncOwed || !isLaunchedListAuthoritative()) return;
    const isOwed =
      (isWithdrawn(accountLanguage) && !includes(autoSynced, accountLanguage)) ||
      isWithdrawn(autoSynced.at(-1)) ||
      isWithdrawn(osLocale);
    if (isOwed) this.store.setSyncOwed(true);
  }

  private getTarget(accountLanguage: string | undefined, known: string | undefined) {
    const { preference, syncOwed, autoSynced } = this.store.get();
    const deviceLanguage = resolveAvailableDeviceLanguage();
    if (preference === 'system') {
      // The server's list may still bring the language that the device really wants.
      const isFinal = isLaunchedListAuthoritative() || deviceLanguage === resolveDeviceLanguage();
      return isFinal ? deviceLanguage : null;
    }
    if (preference !== null) return isAvailableLanguage(preference) ? preference : null;

    if (!isLaunchedListAuthoritative()) return null;
    const target = chosenOnAccount(accountLanguage, autoSynced) ?? deviceLanguage;
    // Without a choice, an account keeps what it has unless the app itself put it there.
    const isWorthSending =
      !includes(BASELINE_LAUNCHED_LANGUAGES, target) || syncOwed || includes(autoSynced, known);
    return isWorthSending ? target : null;
  }
}

const includes = (codes: readonly string[], code: string | undefined) =>
  code !== undefined && codes.includes(code);

/** The session's copy of the account is older than what the app has written to it since. */
function presumedLanguage(
  accountLanguage: string | undefined,
  autoSynced: readonly LanguageCode[],
) {
  const isNews =
    isSupportedLanguage(accountLanguage) &&
    accountLanguage !== DEFAULT_LANGUAGE &&
    !autoSynced.includes(accountLanguage);
  return isNews ? accountLanguage : (autoSynced.at(-1) ?? accountLanguage);
}

function recordAutoSynced(
  autoSynced: readonly LanguageCode[],
  target: LanguageCode,
  replaced: string | undefined,
): LanguageCode[] {
  const isRemembered = isSupportedLanguage(replaced) && replaced !== DEFAULT_LANGUAGE;
  const newest = isRemembered && replaced !== target ? [replaced, target] : [target];
  return [...autoSynced.filter((code) => !newest.includes(code)), ...newest];
}
