import { isAvailableLanguage, type LanguageCode } from '@/i18n/languages';

import { getOsLanguageSignal, isNativelyDeclared, isOsLocaleWriteSupported } from './nativeLocale';
import { canHold, clearOsLocale, writeOsLocale } from './osWrites';
import { read, readCode, RECORDS, write } from './records';
import type { LanguageState, Preference } from './state';

type Settled = Pick<LanguageState, 'preference' | 'osLocale'>;

/**
 * At the start, compares the stored preference with the language that the system holds for the app.
 * What the user did in the system settings meanwhile counts as their choice.
 */
export async function reconcileWithOsLocale(preference: Preference): Promise<Settled> {
  const stored = preference === 'system' ? null : preference;
  const synced = await readCode(RECORDS.osLocale);
  const isFirstStart = (await read(RECORDS.bridgeBooted)) !== 'v1';
  void write(RECORDS.bridgeBooted, 'v1');
  const signal = getOsLanguageSignal();

  const pending = await readCode(RECORDS.pendingOsWrite);
  if (pending) {
    const isDue = signal === synced && canHold(pending) && isAvailableLanguage(pending);
    if (isDue && (await writeOsLocale(pending)) !== 'failed') {
      return { preference, osLocale: pending };
    }
    if (!isDue) await write(RECORDS.pendingOsWrite, null);
  }

  if (signal && signal !== synced) {
    return isAvailableLanguage(signal) ? adopt(signal) : { preference, osLocale: synced };
  }
  if (signal) {
    const isBehind = stored !== null && stored !== synced;
    return { preference, osLocale: isBehind ? await repairOwedSync(stored, synced) : synced };
  }
  if (synced === null) {
    if (!stored) return { preference, osLocale: null };
    if (!isFirstStart) return { preference, osLocale: await repairOwedSync(stored, null) };
    const isWritten = canHold(stored) && (await writeOsLocale(stored)) !== 'failed';
    return { preference, osLocale: isWritten ? stored : null };
  }
  // A withdrawn language is taken back once the server has confirmed it.
  if (!isAvailableLanguage(synced) || (stored && !isAvailableLanguage(stored))) {
    return { preference, osLocale: synced };
  }
  // The user has cleared in the system settings what the app had set there.
  await write(RECORDS.osLocale, null);
  await write(RECORDS.preference, 'system');
  return { preference: 'system', osLocale: null };
}

async function adopt(code: LanguageCode): Promise<Settled> {
  await write(RECORDS.osLocale, code);
  await write(RECORDS.preference, code);
  return { preference: code, osLocale: code };
}

/** An earlier write didn't reach the system. Tells what the system holds in the end. */
async function repairOwedSync(
  code: LanguageCode,
  synced: LanguageCode | null,
): Promise<LanguageCode | null> {
  if (!isOsLocaleWriteSupported()) return synced;
  if (isNativelyDeclared(code)) {
    const isWritten = isAvailableLanguage(code) && (await writeOsLocale(code)) !== 'failed';
    return isWritten ? code : synced;
  }
  const isCleared = synced !== null && (await clearOsLocale()) !== 'failed';
  return isCleared ? null : synced;
}
