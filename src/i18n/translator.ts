import i18next, { type ReadCallback } from 'i18next';
import { initReactI18next, useTranslation as useReactTranslation } from 'react-i18next';

import { settings } from '@/platform/settings';

import { DEFAULT_LANGUAGE, SUPPORTED_LANGUAGE_CODES, type LanguageCode } from './languages';
import { packLoaders } from './packLoaders';
import en from './packs/en';
import { pluralCategory } from './pluralCategory';
import type { Translate, Translator } from './translator.types';

export { DEFAULT_LANGUAGE };

const packs = {
  type: 'backend' as const,
  callbackApi: true as const,
  init: () => {},
  read(code: LanguageCode, _namespace: string, done: ReadCallback) {
    Promise.resolve(packLoaders[code]?.()).then(
      (pack) => done(null, pack?.default ?? {}),
      // Without the `true`, i18next would never ask for this pack again.
      (error) => done(error, true),
    );
  },
};

const pluralForms = {
  type: 'i18nFormat' as const,
  handleAsObject: true,
  addLookupKeys(
    keys: string[],
    key: string,
    code: LanguageCode,
    _namespace: string,
    options: { count?: unknown },
  ) {
    if (typeof options.count === 'number')
      keys.push(`${key}_${pluralCategory(code, options.count)}`);
  },
};

// A hot reload of this file must not put the user back to English.
if (!i18next.isInitialized) {
  // eslint-disable-next-line import/no-named-as-default-member -- the named "use" reads like a hook
  void i18next
    .use(packs)
    .use(pluralForms)
    .use(initReactI18next)
    .init({
      resources: { en: { translation: en } },
      partialBundledLanguages: true,
      lng: DEFAULT_LANGUAGE,
      fallbackLng: DEFAULT_LANGUAGE,
      supportedLngs: SUPPORTED_LANGUAGE_CODES,
      load: 'currentOnly',
      maxRetries: 1,
      nsSeparator: false,
      interpolation: { escapeValue: false, defaultVariables: { webAddress: settings.webAppUrl } },
      react: { useSuspense: false },
    });
}

export const translator = i18next as Translator;

/** False until the language's pack has loaded; changing to the language tries again. */
export const hasTexts = (code: LanguageCode): boolean =>
  i18next.hasResourceBundle(code, 'translation');

/** For components: they draw again when the language changes. */
export const useTranslation = useReactTranslation as () => { t: Translate; i18n: Translator };
