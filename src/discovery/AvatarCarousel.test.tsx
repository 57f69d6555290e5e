/*
 * Checks which texts the carousel writes over its photo for a full, a partial and a nameless
 * character, and that its height follows the window when the phone is turned.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Dimensions } from 'react-native';

import { providers } from '@/testing/providers';

import { AvatarCarousel } from './AvatarCarousel';

const MARA = {
  avatars: ['https://images.example/1'],
  characterName: 'Mara',
  isOnline: false,
  categories: [{ key: 'flirt' }],
  level: 4,
  xp: 260,
};
const ALL = ['Mara', 'Resting', 'Lv 4', 'Flirt'];

// Each row is a change to MARA and the texts of ALL that remain. Without xp the level goes too,
// though it is still 4.
test.each([
  [{}, ALL],
  [{ isOnline: undefined, xp: undefined }, ['Mara', 'Flirt']],
  [{ characterName: '' }, []],
])('writes over the photo only what it knows (%#)', async (change, shown) => {
  await render(<AvatarCarousel {...MARA} {...change} onBack={() => {}} />, providers());
  expect(ALL.filter((text) => screen.queryByText(text))).toEqual(shown);
  // The way back must stay even when the name is empty and nothing else is written.
  expect(screen.getAllByRole('button')).toEqual([screen.getByLabelText('Go back')]);
});

test('has its share of the window as the phone is held now', async () => {
  const hold = (width: number, height: number) =>
    act(() => Dimensions.set({ window: { width, height, scale: 1, fontScale: 1 } }));
  const frame = () => screen.getByLabelText('Go back').parent;
  await hold(844, 390);
  await render(<AvatarCarousel {...MARA} onBack={() => {}} />, providers());
  expect(frame()).toHaveStyle({ height: 0.58 * 390 });
  await hold(390, 844);
  expect(frame()).toHaveStyle({ height: 0.7 * 844 });
});
