/*
 * Plays the time after an overlay is requested but never reported as shown.
 */
import { render, screen } from '@testing-library/react-native';

import { pass } from '@/testing/clock';
import { ThemeProvider } from '@/ui/ThemeProvider';

import { ConnectionErrorOverlay } from './ConnectionErrorOverlay';

// nextTick stays real, so that awaited work can go on while the timers stand still.
beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick'] }));
afterEach(() => jest.useRealTimers());

test('an overlay that the phone failed to show twice is asked for again three seconds later', async () => {
  const isThere = () => screen.queryByText('Connection Issue') !== null;
  await render(<ConnectionErrorOverlay visible onRetry={() => {}} isRetrying={false} />, {
    wrapper: ThemeProvider,
  });
  expect(isThere()).toBe(true);
  // Nothing reports that it appeared.
  await pass(2000);
  expect(isThere()).toBe(false);
  await pass(1000);
  expect(isThere()).toBe(true);
  await pass(2000);
  expect(isThere()).toBe(false);
  // It is still absent at 7.5 seconds and back by 8: the long wait follows the second failure, not
  // the first.
  await pass(2500);
  expect(isThere()).toBe(false);
  await pass(500);
  expect(isThere()).toBe(true);
});
