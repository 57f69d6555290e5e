import { logger } from '@/core/logger';
import type { TeardownResult } from '@/core/reloadSteps';
import {
  BASELINE_LAUNCHED_LANGUAGES,
  DEFAULT_LANGUAGE,
  resolveLanguage,
  type LanguageCode,
} from '@/i18n/languages';
import { appLocale } from '@/platform/appLocale';
import { device } from '@/platform/device';

/** The first installed app that declares all our languages to the system. */
const NATIVE_LOCALE_MIN_VERSION = '1.1.7';

function isAtLeast(version: string, minimum: string): boolean {
  const parts = (text: string) => text.split('.').map((part) => parseInt(part, 10) || 0);
  const [own, wanted] = [parts(version), parts(minimum)];
  for (let i = 0; i < Math.max(own.length, wanted.length); i++) {
    const difference = (own[i] ?? 0) - (wanted[i] ?? 0);
    if (difference !== 0) return difference > 0;
  }
  return true;
}

export const isNativeLocaleBridgeAvailable = () => appLocale.isAvailable();

export function isOsLocaleWriteSupported(): boolean {
  try {
    return appLocale.isAvailable() && appLocale.isWriteSupported() === true;
  } catch {
    return false;
  }
}

/** The script can be newer than the installed app, whose languages the system knows. */
export function isNativelyDeclared(code: LanguageCode): boolean {
  if (BASELINE_LAUNCHED_LANGUAGES.includes(code)) return true;
  const version = device.nativeAppVersion;
  return !!version && isAtLeast(version, NATIVE_LOCALE_MIN_VERSION);
}

function resolveTags(tags: readonly string[]): LanguageCode | null {
  for (const tag of tags) {
    const code = resolveLanguage(tag);
    // English is also the answer for a language we lack.
    if (code !== DEFAULT_LANGUAGE || tag.split('-')[0]?.toLowerCase() === DEFAULT_LANGUAGE) {
      return code;
    }
  }
  return null;
}

/** The language that the user, or this app, has set for the app in the system. */
export function getOsLanguageSignal(): LanguageCode | null {
  try {
    const code = resolveTags(appLocale.getOverride() ?? []);
    return code && isNativelyDeclared(code) ? code : null;
  } catch {
    logger.warn('[appLocale] failed to read native locale override');
    return null;
  }
}

function override(tags: readonly string[], failure: string): TeardownResult {
  if (!appLocale.isAvailable()) return 'failed';
  try {
    const result = appLocale.setOverride(tags);
    return result === 'applied' || result === 'applied-recreating' ? result : 'failed';
  } catch {
    logger.warn(failure);
    return 'failed';
  }
}

export function setNativeLocaleOverride(code: LanguageCode): TeardownResult {
  if (!isNativelyDeclared(code)) return 'failed';
  return override([code], '[appLocale] failed to write native locale override');
}

export function clearNativeLocaleOverride(): TeardownResult {
  return override([], '[appLocale] failed to clear native locale override');
}
