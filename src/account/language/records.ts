import { isSupportedLanguage, type LanguageCode } from '@/i18n/languages';
import { keyValueStore } from '@/platform/keyValueStore';

export const RECORDS = {
  /** A language code or "system". */
  preference: '@tamberlyne/language_preference',
  /** The language that the app last set for itself in the system. */
  osLocale: '@tamberlyne/native_locale_synced',
  /** A language that is still to be set there. */
  pendingOsWrite: '@tamberlyne/native_locale_pending_sync',
  bridgeBooted: '@tamberlyne/native_locale_bridge_booted',
  accounts: '@tamberlyne/language_accounts',
  /** These two are what earlier versions had in place of `accounts`. */
  syncOwed: '@tamberlyne/language_rollback_sync_owed',
  autoSynced: '@tamberlyne/language_auto_synced',
  reloadAttempt: '@tamberlyne/rtl_reload_attempt',
} as const;

type RecordKey = (typeof RECORDS)[keyof typeof RECORDS];

/** A record that can't be read counts as none: no failure here is worth an app in the wrong language. */
export function read(key: RecordKey): Promise<string | null> {
  return keyValueStore.get(key).catch(() => null);
}

export async function readCode(key: RecordKey): Promise<LanguageCode | null> {
  const value = await read(key);
  return isSupportedLanguage(value) ? value : null;
}

/** Null removes the record. Tells whether it went well. */
export function write(key: RecordKey, value: string | null): Promise<boolean> {
  const written = value === null ? keyValueStore.remove(key) : keyValueStore.set(key, value);
  return written.then(
    () => true,
    () => false,
  );
}
