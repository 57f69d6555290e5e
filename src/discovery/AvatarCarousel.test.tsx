import { render, screen } from '@testing-library/react-native';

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

test.each([
  [{}, ALL],
  [{ isOnline: undefined, xp: undefined }, ['Mara', 'Flirt']],
  [{ characterName: '' }, []],
])('writes over the photo only what it knows (%#)', async (change, shown) => {
  await render(<AvatarCarousel {...MARA} {...change} onBack={() => {}} />, providers());
  expect(ALL.filter((text) => screen.queryByText(text))).toEqual(shown);
  expect(screen.getAllByRole('button')).toEqual([screen.getByLabelText('Go back')]);
});
