/*
 * Pins the flames and the shortened count around the milestones.
 */
import { render, screen } from '@testing-library/react-native';

import { PopularityBadge } from './PopularityBadge';

// In binary 1.15 lies just below its written value and gives 1.1, while 1.25 is exact and rounds
// up to 1.3.
test.each([
  [10, '🔥 10'],
  [99, '🔥 99'],
  [100, '🔥🔥 100'],
  [999, '🔥🔥 999'],
  [1000, '🔥🔥🔥 1k'],
  [1150, '🔥🔥🔥 1.1k'],
  [1250, '🔥🔥🔥 1.3k'],
  [9999, '🔥🔥🔥 10k'],
  [12_945, '🔥🔥🔥 12k'],
])('%d likes read %s', async (likeCount, text) => {
  await render(<PopularityBadge likeCount={likeCount} />);
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test('nine likes earn no badge', async () => {
  await render(<PopularityBadge likeCount={9} />);
  expect(screen.queryByTestId('popularity-badge')).toBeNull();
});
