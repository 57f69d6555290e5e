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

import type { AccountRecord } from './accountRecords';
import { chosenOnAccount, type LanguageStore, type Session } from './state';

const isWithdrawn = (code: string | null | undefined) =>
  isSupportedLanguage(code) && !isAvailableLanguage(code);

/** Keeps the language of one user's account, in which the server writes to them. */
export class AccountLanguageSync {
  private lastSentLanguage: LanguageCode | null = null;
  private isClosed = false;

  constructor(
    /** Null while nobody is signed in. */
    private readonly userId: string | null,
    private readonly store: LanguageStore,
    private readonly send: (code: LanguageCode) => Promise<unknown>,
  ) {}

  /** Returns the function that closes it: whatever it sent later would reach the next account. */
  open(): () => void {
    this.isClosed = false;
    return () => {
      this.isClosed = true;
    };
  }

  private get record(): AccountRecord {
    return this.store.recordOf(this.userId);
  }

  /** The user is choosing: `tell` says so once the choice is stored. */
  reserve(code: LanguageCode): void {
    this.lastSentLanguage = code;
  }

  async tell(code: LanguageCode): Promise<void> {
    if (this.isClosed || this.userId === null) return;
    this.lastSentLanguage = code;
    this.store.changeRecord(this.userId, { syncOwed: false, autoSynced: [] });
    try {
      await this.send(code);
    } catch {
      logger.warn('Failed to sync language to server');
    }
  }

  async syncLanguageToServer({ isLoading, language: accountLanguage }: Session): Promise<void> {
    const { preference } = this.store.get();
    if (isLoading || this.userId === null || preference === 'unknown') return;

    const { syncOwed, autoSynced } = this.record;
    const isOwnChoice = isSupportedLanguage(preference);
    const isOwed = syncOwed && !isOwnChoice;
    const known = isOwnChoice ? accountLanguage : presumedLanguage(accountLanguage, autoSynced);
    const target = this.getTarget(accountLanguage, known);
    if (!target || target === this.lastSentLanguage || (target === known && !isOwed)) return;

    this.lastSentLanguage = target;
    try {
      await this.send(target);
    } catch {
      logger.warn(
        preference === null
          ? 'Failed to sync launched device language to server'
          : 'Failed to sync language preference to server',
      );
      if (isOwed && this.lastSentLanguage === target) this.lastSentLanguage = null;
      return;
    }
    // What the user has chosen, before or meanwhile, leaves no trace of the app's own writes.
    if (!isSupportedLanguage(this.store.get().preference)) {
      const isChosenThere =
        preference === null && target === chosenOnAccount(accountLanguage, autoSynced);
      this.store.changeRecord(this.userId, {
        autoSynced: isChosenThere ? [] : recordAutoSynced(this.record.autoSynced, target, known),
      });
    }
    if (syncOwed && this.lastSentLanguage === target && isAvailableLanguage(target)) {
      this.store.changeRecord(this.userId, { syncOwed: false });
    }
  }

  /** A withdrawn language may still stand in the account: note that it needs another. */
  markOwed({ language: accountLanguage }: Session): void {
    const { preference, osLocale } = this.store.get();
    const { syncOwed, autoSynced } = this.record;
    if (preference !== null || syncOwed || !isLaunchedListAuthoritative()) return;
    const isOwed =
      (isWithdrawn(accountLanguage) && !includes(autoSynced, accountLanguage)) ||
      isWithdrawn(autoSynced.at(-1)) ||
      isWithdrawn(osLocale);
    if (isOwed) this.store.changeRecord(this.userId, { syncOwed: true });
  }

  private getTarget(accountLanguage: string | undefined, known: string | undefined) {
    const { preference } = this.store.get();
    const { syncOwed, autoSynced } = this.record;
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
