import { render, screen } from '@testing-library/react-native';

import { pass } from '@/testing/clock';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';

import { formatGemBalance } from './formatGemBalance';
import { GemBalanceBadge } from './GemBalanceBadge';

test.each([
  [9_999, '9,999'],
  [10_099, '10K'],
  [12_345, '12.3K'],
  [999_999, '999.9K'],
  [1_099_999, '1M'],
  [12_345_678, '12.3M'],
])('%i gems are shown as %s', (count, text) => expect(formatGemBalance(count)).toBe(text));

test('shows what came in and what was spent, but not the first balance', async () => {
  jest.useFakeTimers();
  const wallet = new TestWallet({ isLoading: true, hasLoaded: false });
  await render(<GemBalanceBadge testID="gems" />, providers({ wallet }));
  const become = (gemBalance: number) =>
    wallet.become({ gemBalance, isLoading: false, hasLoaded: true });
  // The first read has failed.
  await wallet.become({ isLoading: false });
  expect(screen.getByTestId('gems-skeleton')).toBeTruthy();

  await become(250);
  expect(screen.getByText('💎 250')).toBeTruthy();
  expect(screen.queryByTestId('gems-earn-animation-0')).toBeNull();

  await become(265);
  await become(275);
  await become(225);
  expect(screen.getByText('+15')).toBeTruthy();
  expect(screen.getByText('+10')).toBeTruthy();
  expect(screen.getByTestId('gems-spend-overlay-0')).toBeTruthy();
  expect(screen.getByLabelText('225 gems. Tap to open store.')).toBeTruthy();

  await pass(1000);
  expect(screen.queryByText('+15')).toBeNull();
  expect(screen.queryByTestId('gems-spend-overlay-0')).toBeNull();
  jest.useRealTimers();
});
