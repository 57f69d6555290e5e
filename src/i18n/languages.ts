import { deviceLocales } from '@/platform/deviceLocales';
import type { DeviceLocale } from '@/platform/deviceLocales.types';

export type LanguageCode =
  | 'en'
  | 'fr'
  | 'de'
  | 'es-ES'
  | 'es-419'
  | 'pt-PT'
  | 'pt-BR'
  | 'ja'
  | 'zh-Hans'
  | 'zh-Hant'
  | 'ko'
  | 'ar';

export interface SupportedLanguage {
  code: LanguageCode;
  nativeName: string;
  englishName: string;
  rtl?: true;
}

/** In the order in which the user picks from them. */
export const SUPPORTED_LANGUAGES: readonly SupportedLanguage[] = [
  { code: 'en', nativeName: 'English', englishName: 'English' },
  { code: 'fr', nativeName: 'Français', englishName: 'French' },
  { code: 'de', nativeName: 'Deutsch', englishName: 'German' },
  { code: 'es-ES', nativeName: 'Español (España)', englishName: 'Spanish (Spain)' },
  { code: 'es-419', nativeName: 'Español (Latinoamérica)', englishName: 'Spanish (Latin America)' },
  { code: 'pt-PT', nativeName: 'Português (Portugal)', englishName: 'Portuguese (Portugal)' },
  { code: 'pt-BR', nativeName: 'Português (Brasil)', englishName: 'Portuguese (Brazil)' },
  { code: 'ja', nativeName: '日本語', englishName: 'Japanese' },
  { code: 'zh-Hans', nativeName: '简体中文', englishName: 'Simplified Chinese' },
  { code: 'zh-Hant', nativeName: '繁體中文', englishName: 'Traditional Chinese' },
  { code: 'ko', nativeName: '한국어', englishName: 'Korean' },
  { code: 'ar', nativeName: 'العربية', englishName: 'Arabic', rtl: true },
];

export const DEFAULT_LANGUAGE: LanguageCode = 'en';
export const SUPPORTED_LANGUAGE_CODES = SUPPORTED_LANGUAGES.map(({ code }) => code);
export const RTL_LANGUAGE_CODES = SUPPORTED_LANGUAGES.filter(({ rtl }) => rtl).map(
  ({ code }) => code,
);

/** Offered whatever the server says. */
export const BASELINE_LAUNCHED_LANGUAGES: readonly LanguageCode[] = [
  'en',
  'fr',
  'de',
  'ja',
  'zh-Hans',
  'zh-Hant',
  'ko',
  'ar',
];

type Code = string | null | undefined;

export function isSupportedLanguage(code: unknown): code is LanguageCode {
  return SUPPORTED_LANGUAGE_CODES.some((supported) => supported === code);
}

export function isRTL(code: Code): boolean {
  return RTL_LANGUAGE_CODES.some((rtl) => rtl === code);
}

// --- The languages on offer ---

const offer = (codes: readonly LanguageCode[]) =>
  SUPPORTED_LANGUAGES.filter(
    ({ code }) => BASELINE_LAUNCHED_LANGUAGES.includes(code) || codes.includes(code),
  );

let available: readonly SupportedLanguage[] = offer([]);
let authoritative = false;
let version = 0;
const listeners = new Set<() => void>();

let openGate: () => void;
const gate = new Promise<void>((resolve) => {
  openGate = resolve;
});

/** Takes whatever a cache or the server holds. Authoritative: the server said so in this run. */
export function setLaunchedLanguages(list: unknown, options: { authoritative?: boolean } = {}) {
  available = offer(Array.isArray(list) ? list.filter(isSupportedLanguage) : []);
  authoritative = Array.isArray(list) && options.authoritative === true;
  version += 1;
  listeners.forEach((listener) => listener());
}

export function isAvailableLanguage(code: Code): code is LanguageCode {
  return available.some((language) => language.code === code);
}

export const getAvailableLanguages = () => available;
export const isLaunchedListAuthoritative = () => authoritative;
export const getLaunchedLanguagesVersion = () => version;

export function subscribeLaunchedLanguages(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export const markLaunchedLanguagesReady = () => openGate();

/** Resolves once the list cached by an earlier run has been applied. */
export const launchedLanguagesReady = () => gate;

// --- From a locale to one of our languages ---

const TRADITIONAL_CHINESE_REGIONS = ['tw', 'hk', 'mo'];
const EUROPEAN_SPANISH_REGIONS = ['es', 'ad', 'ic', 'ea'];

function regionOf(subtags: string[]): string {
  const extension = subtags.findIndex((subtag) => subtag.length === 1);
  const own = extension < 0 ? subtags : subtags.slice(0, extension);
  return own.find((subtag) => /^(..|\d{3})$/.test(subtag)) ?? '';
}

export function resolveLanguage(tag: Code): LanguageCode {
  const [primary = '', ...rest] = (tag ?? '').trim().replace(/_/g, '-').toLowerCase().split('-');
  switch (primary) {
    case 'zh':
      if (rest.includes('hant')) return 'zh-Hant';
      if (rest.includes('hans')) return 'zh-Hans';
      return TRADITIONAL_CHINESE_REGIONS.includes(rest[0] ?? '') ? 'zh-Hant' : 'zh-Hans';
    case 'es':
      return EUROPEAN_SPANISH_REGIONS.includes(regionOf(rest)) ? 'es-ES' : 'es-419';
    case 'pt':
      return ['', 'br'].includes(regionOf(rest)) ? 'pt-BR' : 'pt-PT';
    default:
      return isSupportedLanguage(primary) ? primary : DEFAULT_LANGUAGE;
  }
}

/** English is also the answer for a language we lack, so it counts only where it was really asked for. */
function firstPreferred(accepts: (code: LanguageCode) => boolean): LanguageCode {
  let preferred: DeviceLocale[];
  try {
    preferred = deviceLocales.getPreferred();
  } catch {
    return DEFAULT_LANGUAGE;
  }
  for (const { languageTag, languageCode } of preferred) {
    const code = resolveLanguage(languageTag || languageCode);
    const meant = code !== DEFAULT_LANGUAGE || languageCode?.toLowerCase() === DEFAULT_LANGUAGE;
    if (meant && accepts(code)) return code;
  }
  return DEFAULT_LANGUAGE;
}

export const resolveDeviceLanguage = () => firstPreferred(() => true);
export const resolveAvailableDeviceLanguage = () => firstPreferred(isAvailableLanguage);
