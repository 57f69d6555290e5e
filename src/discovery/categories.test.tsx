/*
 * Checks how categories are named and coloured: which wording the rebel gets for a player's
 * interests, what an unknown key falls back to, and which pills appear for a longer list.
 */
import { render, screen } from '@testing-library/react-native';

import { translator } from '@/i18n/translator';
import type { Gender } from '@/onboarding/types';
import { providers } from '@/testing/providers';

import { categoryLabel, getCategoryAccentColor, getGenreDisplayLabel } from './categories';
import { getCategoryIcon } from './CategoryIcon';
import { CategoryPills } from './CategoryPills';

// One clear interest picks one wording. None, both, or "non-binary" alone gives the double one,
// and "non-binary" beside "male" changes nothing.
it.each<[Gender[] | undefined, string]>([
  [undefined, 'Bad Boy/Girl'],
  [['male', 'non-binary'], 'Bad Boy'],
  [['female'], 'Bad Girl'],
  [['male', 'female'], 'Bad Boy/Girl'],
  [['non-binary'], 'Bad Boy/Girl'],
])('names the rebel for a player who likes %j "%s"', (interests, label) => {
  expect(categoryLabel('rebel', translator.t, 'Rebel', interests)).toBe(label);
  expect(getGenreDisplayLabel('rebel', 'Rebel', interests)).toBe(label);
});

// "constructor" exists on every plain object, so a bare lookup by key would find a function there
// instead of nothing. It has to fall back just like "pirate".
it.each(['pirate', 'constructor'])('gives the unknown key "%s" a look and a label', (key) => {
  expect(getCategoryAccentColor(key, false)).toBe('#5838fa');
  expect(getCategoryAccentColor(key, true)).toBe('#7B61FF');
  expect(getCategoryIcon(key)).toBe(getCategoryIcon('default'));
  // The label that was handed over goes before the bare key, which is the last resort.
  expect(categoryLabel(key, translator.t, 'Of the server')).toBe('Of the server');
  expect(categoryLabel(key, translator.t)).toBe(key);
});

// "flirt" is fifth and drops out. "pirate" has no words in the app and keeps its own label, while
// the others lose theirs. No interests are given, so the rebel gets the double wording.
it("shows the first four categories as pills, in the app's words where it has some", async () => {
  const keys = ['slow-burn', 'pirate', 'rebel', 'k-drama', 'flirt'];
  const categories = keys.map((key) => ({ key, label: `A ${key}` }));
  await render(<CategoryPills categories={categories} />, providers());
  expect(screen.getAllByText(/./).map((pill) => pill.children[0])).toEqual([
    'Slow Burn',
    'A pirate',
    'Bad Boy/Girl',
    'K-Drama',
  ]);
});
