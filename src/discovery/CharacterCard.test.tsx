/*
 * Checks how near a user's traits are reckoned to be to unlocking a character, and how cards and
 * hints show it. The first tests call the reckoning alone; the later ones render a component and
 * compare its texts in order.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { providers } from '@/testing/providers';

import { CharacterCard } from './CharacterCard';
import type { Character } from './types';
import { UnlockProgressHint } from './UnlockProgressHint';
import {
  calculateUnlockProximity,
  formatProgress,
  getProgressColor,
  type UserTraits,
} from './unlockProximity';

// Each row has the traits asked for, those held, the progress and the message. A trait counts as
// held over asked, at most 1, and the progress is the mean: 66/70 and 60/50 give 0.943 and 1, so
// 97%. The advice names the trait with the highest unmet share, the first one on a tie. A
// requirement that is not a number is passed over, and with no traits held at all nothing is
// reckoned as missing.
test.each<[Record<string, unknown>, UserTraits | undefined, string, string | undefined]>([
  [
    { warmth: 70, depth: 50 },
    { warmth: 66, depth: { value: 60 } },
    '97%',
    'Almost there! Just 4 more Warmth needed',
  ],
  [
    { boldness: 40, spark: 80, warmth: 60 },
    { boldness: 30, spark: { value: 56 } },
    '48%',
    'Boost your Boldness to unlock',
  ],
  [{ spark: 70 }, { spark: 65 }, '93%', 'Almost there! Just 5 more Spark needed'],
  [{ spark: 70 }, { spark: 69.9 }, '100%', 'Almost there! Just 0.1 more Spark needed'],
  [{ spark: 70 }, { spark: 55 }, '79%', 'Boost your Spark to unlock'],
  [{ spark: 70 }, { spark: 54.5 }, '78%', 'Focus on Spark to progress'],
  [{ depth: 80, spark: 40 }, { depth: 40, spark: 20 }, '50%', 'Focus on Depth to progress'],
  [{ spark: 70 }, { spark: 70 }, '100%', undefined],
  [{ spark: 'high' }, {}, '100%', undefined],
  [{ spark: 70 }, undefined, '100%', undefined],
])('%j asked of %j is %s: %s', (traits, held, progress, message) => {
  const proximity = calculateUnlockProximity({ traits }, held);
  expect(formatProgress(proximity.overallProgress)).toBe(progress);
  expect(proximity.message).toBe(message);
  // Rounding must not unlock anything: 69.9 of 70 is shown as 100% but still has a message.
  expect(proximity.isUnlocked).toBe(message === undefined);
});

test('the colour of a progress is that of its true value, not of the rounded one', () => {
  // 49.5 would round to 50 and 99.9 to 100, yet each keeps the colour of the band below.
  expect([49.5, 50, 75, 99.9, 100].map(getProgressColor)).toEqual([
    '#FF6B6B',
    '#FFA500',
    '#FFD700',
    '#FFD700',
    '#4CD964',
  ]);
});

const MARA: Character = {
  character_id: 'mara',
  name: 'Mara',
  tagline: 'Mends lamps',
  avatars: ['https://images.example/1'],
  categories: [{ key: 'flirt' }],
  unlock_requirements: { traits: { warmth: 70, depth: 50 } },
};
/**
 * Warmth gives 60/70 and depth is met, so the mean is (0.857 + 1) / 2, the 93% expected below.
 */
const userTraits = { warmth: 60, depth: 50 };
const ADVICE = 'Boost your Warmth to unlock';

/**
 * Hidden elements are included, so texts kept from screen readers are compared too.
 */
const texts = () =>
  screen.queryAllByText(/./, { includeHiddenElements: true }).map((text) => text.children[0]);

// Without a photo the small card shows the initial, and it has neither tagline nor advice. An
// unlocked character shows no progress and no lock.
test.each([
  ['small', { avatars: [] }, ['M', 'Mara', 'Flirt', '93%', '🔒']],
  ['large', {}, ['Mara', 'Mends lamps', 'Flirt', '93%', ADVICE, '🔒']],
  ['grid', { is_unlocked: true }, ['Mara', 'Mends lamps', 'Flirt']],
] as const)('a %s card of %j', async (variant, change, shown) => {
  const character = { ...MARA, ...(change as Partial<Character>) };
  const onPress = jest.fn();
  await render(
    <CharacterCard
      {...{ character, variant, userTraits, onPress }}
      showUnlockProgress
      showCategoryTags
    />,
    providers(),
  );
  expect(texts()).toEqual(shown);
  // The label holds the tagline even on the small card, which does not show it.
  await fireEvent.press(screen.getByRole('button', { name: 'Mara, Mends lamps' }));
  expect(onPress).toHaveBeenCalledWith(character);
});

test('the detailed hint has a line for each trait, and ticks those that are met', async () => {
  const proximity = calculateUnlockProximity(MARA.unlock_requirements, userTraits);
  await render(<UnlockProgressHint proximity={proximity} variant="detailed" />, providers());
  expect(texts().join(' ')).toBe(
    `Unlock Progress 93% 💗 Warmth 60/70 🌊 Depth 50/50 ✓ 💡 ${ADVICE}`,
  );
});
