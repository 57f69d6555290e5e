import {
  DEFAULT_LANGUAGE,
  isAvailableLanguage,
  resolveAvailableDeviceLanguage,
  type LanguageCode,
} from '@/i18n/languages';

import { RECORDS, write } from './records';

/** "system" follows the device. Null: no choice yet, so an earlier one on the account counts too. */
export type Preference = LanguageCode | 'system' | null;

export interface LanguageState {
  /** What the app shows. */
  language: LanguageCode;
  preference: Preference | 'unknown';
  /** The language that the system holds for this app, as far as we know. */
  osLocale: LanguageCode | null | 'unknown';
  /** To be set in the system once the user keeps it, or at the next start. */
  pendingOsWrite: LanguageCode | null;
  /** The account may name a language that is no longer on offer. */
  syncOwed: boolean;
  /** What the app wrote to the account by itself, newest last: never the user's own choice. */
  autoSynced: readonly LanguageCode[];
  /** The language before the last change, while the user may still go back to it. */
  priorLanguage: LanguageCode | null;
}

export interface Session {
  isLoading: boolean;
  isSignedIn: boolean;
  /** The account's language, as it was when the session was stored. */
  language: string | undefined;
}

export class LanguageStore {
  private state: LanguageState = {
    language: DEFAULT_LANGUAGE,
    preference: 'unknown',
    osLocale: 'unknown',
    pendingOsWrite: null,
    syncOwed: false,
    autoSynced: [],
    priorLanguage: null,
  };
  private readonly listeners = new Set<() => void>();

  readonly get = () => this.state;

  set(change: Partial<LanguageState>): void {
    const next = { ...this.state, ...change };
    const fields = Object.keys(change) as (keyof LanguageState)[];
    if (fields.every((field) => next[field] === this.state[field])) return;
    this.state = next;
    this.listeners.forEach((listener) => listener());
  }

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  };

  setSyncOwed(syncOwed: boolean): void {
    this.set({ syncOwed });
    void write(RECORDS.syncOwed, syncOwed ? '1' : null);
  }

  setAutoSynced(autoSynced: readonly LanguageCode[]): void {
    this.set({ autoSynced });
    void write(RECORDS.autoSynced, autoSynced.length > 0 ? JSON.stringify(autoSynced) : null);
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
