/** The categories in the order Explore shows them. */
export const CATEGORIES = [
  { key: 'slow-burn', label: 'Slow Burn' },
  { key: 'enemies-to-lovers', label: 'Enemies to Lovers' },
  { key: 'sunshine', label: 'Sunshine' },
  { key: 'brooding-loner', label: 'Brooding Loner' },
  { key: 'protector', label: 'Protector' },
  { key: 'dark-intense', label: 'Dark & Intense' },
  { key: 'mysterious', label: 'Mysterious' },
  { key: 'chaotic-energy', label: 'Chaotic Energy' },
  { key: 'flirt', label: 'Flirt' },
  { key: 'romantic', label: 'Romantic' },
  { key: 'playful', label: 'Playful' },
  { key: 'fantasy', label: 'Fantasy' },
  { key: 'k-drama', label: 'K-Drama' },
  { key: 'athlete', label: 'Athlete' },
  { key: 'active-duty', label: 'First Responder/Military' },
  { key: 'high-society', label: 'High Society' },
  { key: 'rebel', label: 'Bad Boy/Girl' },
] as const;

/**
 * The union is read off the list, so a new entry extends it by itself. It depends on `as const`:
 * without that, every key would widen to `string`.
 */
export type CategoryKey = (typeof CATEGORIES)[number]['key'];

/**
 * The `!` holds because a `CategoryKey` can only be a key from the list. A string cast to that
 * type would slip past it and yield undefined.
 */
export const category = (key: CategoryKey) => CATEGORIES.find((entry) => entry.key === key)!;
