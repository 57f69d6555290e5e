import type { Translate } from '@/i18n/translator.types';
import type { Gender } from '@/onboarding/types';

export const GENRE_KEYS: readonly string[] = [
  'fantasy',
  'k-drama',
  'athlete',
  'active-duty',
  'high-society',
  'rebel',
];

/** Every other key is a trope, an unknown one too. */
export const isGenreKey = (key: string): boolean => GENRE_KEYS.includes(key);

interface CategoryStyle {
  emoji: string;
  lightAccent: string;
  darkAccent: string;
}

export const CATEGORY_STYLES = {
  'slow-burn': { emoji: '🔥', lightAccent: '#FF6B6B', darkAccent: '#FF8585' },
  'enemies-to-lovers': { emoji: '⚔️', lightAccent: '#C0392B', darkAccent: '#E74C3C' },
  sunshine: { emoji: '☀️', lightAccent: '#F1C40F', darkAccent: '#FFD93D' },
  'brooding-loner': { emoji: '🌧️', lightAccent: '#34495E', darkAccent: '#5D6D7E' },
  protector: { emoji: '🛡️', lightAccent: '#2980B9', darkAccent: '#5DADE2' },
  'dark-intense': { emoji: '🖤', lightAccent: '#8E44AD', darkAccent: '#A569BD' },
  mysterious: { emoji: '🌙', lightAccent: '#6B5B95', darkAccent: '#9B8DC2' },
  'chaotic-energy': { emoji: '⚡', lightAccent: '#E74C3C', darkAccent: '#FF6B6B' },
  flirt: { emoji: '💋', lightAccent: '#E91E63', darkAccent: '#FF4081' },
  romantic: { emoji: '💕', lightAccent: '#FF6B81', darkAccent: '#FF8FA3' },
  fantasy: { emoji: '💫', lightAccent: '#9B59B6', darkAccent: '#BB8FCE' },
  'k-drama': { emoji: '📺', lightAccent: '#F48FB1', darkAccent: '#F8BBD0' },
  athlete: { emoji: '🏆', lightAccent: '#27AE60', darkAccent: '#52BE80' },
  'active-duty': { emoji: '🎖️', lightAccent: '#1F3A93', darkAccent: '#5C7AEA' },
  'high-society': { emoji: '👑', lightAccent: '#B7950B', darkAccent: '#D4AC0D' },
  rebel: { emoji: '😈', lightAccent: '#212121', darkAccent: '#9E9E9E' },
  playful: { emoji: '🎭', lightAccent: '#3498DB', darkAccent: '#5DADE2' },
} satisfies Record<string, CategoryStyle>;

export const DEFAULT_CATEGORY_STYLE: CategoryStyle = {
  emoji: '⭐',
  lightAccent: '#5838fa',
  darkAccent: '#7B61FF',
};

export type KnownCategoryKey = keyof typeof CATEGORY_STYLES;

export const isKnownCategory = (key: string): key is KnownCategoryKey =>
  Object.hasOwn(CATEGORY_STYLES, key);

export const getCategoryStyle = (key: string): CategoryStyle =>
  isKnownCategory(key) ? CATEGORY_STYLES[key] : DEFAULT_CATEGORY_STYLE;

export const getCategoryAccentColor = (key: string, isDark: boolean): string =>
  getCategoryStyle(key)[isDark ? 'darkAccent' : 'lightAccent'];

const REBEL_IN_ENGLISH = { male: 'Bad Boy', female: 'Bad Girl', neutral: 'Bad Boy/Girl' };

function rebelForm(interests?: readonly Gender[] | null): keyof typeof REBEL_IN_ENGLISH {
  const likesMen = interests?.includes('male') ?? false;
  const likesWomen = interests?.includes('female') ?? false;
  if (likesMen === likesWomen) return 'neutral';
  return likesMen ? 'male' : 'female';
}

/** The rebel goes by whom the player is interested in. `fallback` is usually the server's label. */
export function categoryLabel(
  key: string,
  t: Translate,
  fallback?: string | null,
  interests?: readonly Gender[] | null,
): string {
  const form = key === 'rebel' ? rebelForm(interests) : null;
  const name: string = form ? `rebel_${form}` : key;
  return t(`category.${name}`, { defaultValue: fallback ?? (form ? REBEL_IN_ENGLISH[form] : key) });
}

/** In English, whatever the app's language. */
export function getGenreDisplayLabel(
  key: string,
  fallback: string,
  interests?: readonly Gender[] | null,
): string {
  if (key === 'rebel') return REBEL_IN_ENGLISH[rebelForm(interests)];
  return key === 'active-duty' ? 'First Responder/Military' : fallback;
}
