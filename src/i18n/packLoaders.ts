import type { LanguageCode } from './languages';
import type { TranslationPack } from './translator.types';

/** One entry for each translation. A pack loads when its language is first chosen. */
export const packLoaders: Partial<
  Record<LanguageCode, () => Promise<{ default: TranslationPack }>>
> = {
  ar: () => import('./packs/ar'),
};
