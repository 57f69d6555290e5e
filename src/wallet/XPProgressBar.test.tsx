import { act, render, screen } from '@testing-library/react-native';
import { Profiler, type ComponentProps } from 'react';
import { getAnimatedStyle } from 'react-native-reanimated';

import { pass } from '@/testing/clock';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';

import { usePayment } from './PaymentProvider';
import { progressInLevel, xpThresholdForLevel } from './xpCurve';
import { XPProgressBar } from './XPProgressBar';

beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick'] }));
afterEach(() => jest.useRealTimers());

test('levels begin where the server lets them begin', () => {
  expect([0, 1, 2, 3, 4, 10, 100].map(xpThresholdForLevel)).toEqual([
    0, 0, 50, 114, 198, 1376, 4395350911,
  ]);
});

test.each([
  ['the curve', 4, 251, undefined, 0.5],
  ['the curve, for a span of 0', 4, 251, 0, 0.5],
  ["the server's span", 4, 248, 200, 0.25],
  ['nothing, below the level', 4, 100, undefined, 0],
  ['all, beyond the level', 4, 900, undefined, 1],
  ['all, at the highest level', 100, 0, undefined, 1],
])('progress is %s', (_, level, xp, span, progress) => {
  expect(progressInLevel(level, xp, span).progress).toBe(progress);
});

test.each<[ComponentProps<typeof XPProgressBar>, string, string[]]>([
  [{ level: 4, xp: 250 }, 'Level 4, 250 XP', ['Lv 4', '250 XP', '54 more to Level 5']],
  [{ level: 4, xp: 310 }, 'Level 4, 310 XP', ['Lv 4', '310 XP', '0 more to Level 5']],
  [{ level: 4, xp: 250, showLevel: false, showXPText: false }, 'Level 4, 250 XP', []],
  [{ level: 100, xp: 9, showXPText: false }, 'Level 100, Max Level', ['Lv 100', 'Max Level']],
  [{ level: 4, xp: 250, compact: true }, 'Level 4, 250 XP', ['4']],
  [{ level: 4, xp: 250, compact: true, overlay: true }, 'Level 4, 250 XP', ['Lv 4']],
  [{ level: 100, xp: 9, overlay: true }, 'Level 100, Max Level', ['Max']],
])('%j reads "%s" and shows %j', async (props, name, texts) => {
  await render(<XPProgressBar {...props} />, providers());

  expect(screen.getByRole('progressbar', { name })).toBeOnTheScreen();
  expect(screen.queryAllByText(/./).map(({ children }) => children.join(''))).toEqual(texts);
});

test('the bar glides to each gain with one drawing, and ignores the rest of the wallet', async () => {
  const wallet = new TestWallet({ globalXp: 5 });
  const drawn = jest.fn();
  const Bar = () => <XPProgressBar level={1} xp={usePayment(({ globalXp }) => globalXp)} />;
  const filled = () =>
    parseFloat(String(getAnimatedStyle(screen.getByTestId('xp-progress-fill')).width));
  await render(
    <Profiler id="bar" onRender={drawn}>
      <Bar />
    </Profiler>,
    providers({ wallet }),
  );
  expect(filled()).toBe(0);
  await pass(600);
  drawn.mockClear();

  for (let gain = 1; gain <= 10; gain++) {
    await act(() => wallet.updateGlobalXp(null, 4));
    await act(() => wallet.updateGemBalance(gain));
    await pass(250);
    expect(filled()).toBeGreaterThan(2 + gain * 8);
    expect(filled()).toBeLessThan(10 + gain * 8);
    await pass(350);
  }
  expect(filled()).toBeCloseTo(90);
  expect(drawn).toHaveBeenCalledTimes(10);
});
