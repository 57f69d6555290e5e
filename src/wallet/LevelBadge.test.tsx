import { render, screen } from '@testing-library/react-native';

import { providers } from '@/testing/providers';

import { LevelBadge } from './LevelBadge';

test.each([
  [{}, 'Lv 7'],
  [{ prefix: 'Level' }, 'Level 7'],
  [{ prefix: 'Level', showPrefix: false }, '7'],
])('%j reads "%s"', async (props, text) => {
  await render(<LevelBadge level={7} {...props} />, providers());
  expect(screen.getByText(text)).toBeOnTheScreen();
});
