import { StorageService } from '@/api/storage';
import { isSupportedLanguage, type LanguageCode } from '@/i18n/languages';

import { read, RECORDS, write } from './records';

/** What this device knows of the language of one account. It outlives the sign-out. */
export interface AccountRecord {
  /** The account may name a language that is no longer on offer. */
  syncOwed: boolean;
  /** What the app wrote to the account by itself, newest last: never the user's own choice. */
  autoSynced: readonly LanguageCode[];
}

/** By user id. */
export type AccountRecords = Readonly<Record<string, AccountRecord>>;

export const saveAccountRecords = (records: AccountRecords): Promise<boolean> =>
  write(RECORDS.accounts, JSON.stringify(records));

export async function loadAccountRecords(): Promise<AccountRecords> {
  const stored = await read(RECORDS.accounts);
  if (stored === null) return moveOwnerlessRecords();
  return Object.fromEntries(
    Object.entries<Partial<AccountRecord> | null>(Object(parse(stored))).map(([userId, record]) => [
      userId,
      { syncOwed: record?.syncOwed === true, autoSynced: codesIn(record?.autoSynced) },
    ]),
  );
}

/** Earlier versions kept one record for all accounts. It goes to whoever is signed in, or to nobody. */
async function moveOwnerlessRecords(): Promise<AccountRecords> {
  const [owed, synced] = await Promise.all([read(RECORDS.syncOwed), read(RECORDS.autoSynced)]);
  if (owed === null && synced === null) return {};
  const user = await StorageService.getCurrentUser();
  const record = { syncOwed: owed === '1', autoSynced: codesIn(parse(synced)) };
  const records = user ? { [user.user_id]: record } : {};
  if (await saveAccountRecords(records)) {
    void write(RECORDS.syncOwed, null);
    void write(RECORDS.autoSynced, null);
  }
  return records;
}

const codesIn = (list: unknown) => (Array.isArray(list) ? list.filter(isSupportedLanguage) : []);

function parse(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}
