import { act, render, screen } from '@testing-library/react-native';

import { ThemeProvider } from '@/ui/ThemeProvider';

import { formatGemBalance } from './formatGemBalance';
import { GemBalanceBadge } from './GemBalanceBadge';

const mockWallet = { gemBalance: 0, isLoading: true };
jest.mock('./PaymentProvider', () => ({ usePayment: () => mockWallet }));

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
  const badge = () => (
    <ThemeProvider>
      <GemBalanceBadge testID="gems" />
    </ThemeProvider>
  );
  const { rerender } = await render(badge());
  const become = async (gemBalance: number) => {
    Object.assign(mockWallet, { gemBalance, isLoading: false });
    await rerender(badge());
  };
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

  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.queryByText('+15')).toBeNull();
  expect(screen.queryByTestId('gems-spend-overlay-0')).toBeNull();
  jest.useRealTimers();
});
