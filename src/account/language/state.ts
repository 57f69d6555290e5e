import { Store } from '@/core/Store';
import {
  DEFAULT_LANGUAGE,
  isAvailableLanguage,
  resolveAvailableDeviceLanguage,
  type LanguageCode,
} from '@/i18n/languages';

import { saveAccountRecords, type AccountRecord, type AccountRecords } from './accountRecords';

/** "system" follows the device. Null: no choice yet, so an earlier one on the account counts too. */
export type Preference = LanguageCode | 'system' | null;

export interface LanguageState {
  /** What the app shows. */
  language: LanguageCode;
  preference: Preference | 'unknown';
  /** As it was found at the start. The texts follow it until the system has had its say. */
  storedPreference: Preference | 'unknown';
  /** The language that the system holds for this app, as far as we know. */
  osLocale: LanguageCode | null | 'unknown';
  /** To be set in the system once the user keeps it, or at the next start. */
  pendingOsWrite: LanguageCode | null;
  accounts: AccountRecords;
  /** The language before the last change, while the user may still go back to it. */
  priorLanguage: LanguageCode | null;
}

export interface Session {
  isLoading: boolean;
  /** Null while nobody is signed in. */
  userId: string | null;
  /** The account's language, as it was when the session was stored. */
  language: string | undefined;
}

const NO_RECORD: AccountRecord = { syncOwed: false, autoSynced: [] };

export class LanguageStore extends Store<LanguageState> {
  constructor() {
    super({
      language: DEFAULT_LANGUAGE,
      preference: 'unknown',
      storedPreference: 'unknown',
      osLocale: 'unknown',
      pendingOsWrite: null,
      accounts: {},
      priorLanguage: null,
    });
  }

  recordOf(userId: string | null): AccountRecord {
    return (userId !== null && this.get().accounts[userId]) || NO_RECORD;
  }

  changeRecord(userId: string | null, change: Partial<AccountRecord>): void {
    if (userId === null) return;
    const accounts = { ...this.get().accounts, [userId]: { ...this.recordOf(userId), ...change } };
    this.set({ accounts });
    void saveAccountRecords(accounts);
  }

  removeRecord(userId: string): void {
    const { [userId]: record, ...accounts } = this.get().accounts;
    if (!record) return;
    this.set({ accounts });
    void saveAccountRecords(accounts);
  }
}

/** The account's language where the user chose it, here or on another device. */
export function chosenOnAccount(
  accountLanguage: string | undefined,
  autoSynced: readonly LanguageCode[],
): LanguageCode | null {
  const isChoice =
    isAvailableLanguage(accountLanguage) &&
    accountLanguage !== DEFAULT_LANGUAGE &&
    !autoSynced.includes(accountLanguage);
  return isChoice ? accountLanguage : null;
}

export function effectiveLanguage(
  preference: Preference,
  accountLanguage: string | undefined,
  autoSynced: readonly LanguageCode[],
): LanguageCode {
  if (preference === 'system') return resolveAvailableDeviceLanguage();
  if (isAvailableLanguage(preference)) return preference;
  return chosenOnAccount(accountLanguage, autoSynced) ?? resolveAvailableDeviceLanguage();
}
