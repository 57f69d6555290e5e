import type { LanguageCode } from './languages';
import type { TranslationPack } from './translator.types';

/** One entry for each translation. A pack loads when its language is first chosen. */
export const packLoaders: Partial<
  Record<LanguageCode, () => Promise<{ default: TranslationPack }>>
> = {
  fr: () => import('./packs/fr'),
  de: () => import('./packs/de'),
  ja: () => import('./packs/ja'),
  'zh-Hans': () => import('./packs/zh-Hans'),
  'zh-Hant': () => import('./packs/zh-Hant'),
  ko: () => import('./packs/ko'),
  ar: () => import('./packs/ar'),
  'es-ES': () => import('./packs/es-ES'),
  'es-419': () => import('./packs/es-419'),
  'pt-PT': () => import('./packs/pt-PT'),
  'pt-BR': () => import('./packs/pt-BR'),
};
