import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import { pass } from '@/testing/clock';
import { providers } from '@/testing/providers';

import { formatCountdown, TiredStateBanner } from './TiredStateBanner';

type Props = Partial<ComponentProps<typeof TiredStateBanner>>;

const MINUTE = 60_000;

let heard: string[];
const hear = (what: string) => () => void heard.push(what);
const banner = (props: Props = {}) => (
  <TiredStateBanner
    characterName="Mara"
    minutesToThreshold={61}
    onWakeUp={hear('gems')}
    onUseFreeRefill={hear('free')}
    onWatchAd={hear('ad')}
    onExitComplete={hear('gone')}
    {...props}
  />
);
const countdown = () => screen.getByText(/^Back online in/);

beforeEach(() => {
  jest.useFakeTimers();
  heard = [];
});

test('minutes read as hours and minutes', () => {
  expect([-5, 0, 59, 60, 61, 125, 119.6].map(formatCountdown).join()).toBe(
    '0m,0m,59m,1h,1h 1m,2h 5m,2h',
  );
});

test('counts down by the clock, takes a new figure at once, and stops at zero', async () => {
  await render(banner(), providers());
  await pass(2 * MINUTE);
  expect(countdown()).toHaveTextContent('Back online in 59m');

  // In the background the time went on, and the timers didn't.
  jest.setSystemTime(Date.now() + 30 * MINUTE);
  await pass(MINUTE);
  expect(countdown()).toHaveTextContent('Back online in 28m');

  await screen.rerender(banner({ minutesToThreshold: 3 }));
  expect(countdown()).toHaveTextContent('Back online in 3m');
  await pass(MINUTE);
  expect(countdown()).toHaveTextContent('Back online in 2m');
  await pass(10 * MINUTE);
  expect(countdown()).toHaveTextContent('Back online in 0m');
});

test('tells when its minutes are over, and once a minute while the server still says so', async () => {
  const named = (minutesToThreshold: number) =>
    banner({ minutesToThreshold, onTimeUp: hear('time up') });
  await render(named(2), providers());
  await pass(2 * MINUTE - 1000);
  expect(heard).toHaveLength(0);
  await pass(1000);
  expect(heard).toHaveLength(1);

  for (const [index, minutes] of [1, 0, 0].entries()) {
    await screen.rerender(named(minutes));
    await pass(MINUTE - 1000);
    expect(heard).toHaveLength(index + 1);
    await pass(1000);
    expect(heard).toHaveLength(index + 2);
  }
});

const [GEMS, FREE, AD] = [/· 50 💎/, /free refill \(2 left\)/, /Watch ad/];

test.each<[Props, RegExp[], string[]]>([
  [{}, [GEMS], ['gems']],
  [{ refillCostGems: 80, canWatchAd: true }, [/· 80 💎/, AD], ['gems', 'ad']],
  [{ freeRefillCount: 2, canWatchAd: true }, [FREE], ['free']],
  [{ freeRefillCount: 2, onUseFreeRefill: undefined }, [GEMS], ['gems']],
  [{ freeRefillCount: 2, isWakeUpLoading: true }, [FREE], []],
  [{ isWakeUpLoading: true, canWatchAd: true }, [GEMS, AD], ['ad']],
  [{ isAdLoading: true, canWatchAd: true }, [GEMS, AD], ['gems']],
  [{ isExiting: true }, [GEMS], []],
  [{ collapsed: true, canWatchAd: true }, [], []],
])('with %j it offers %p, and taps lead to %j', async (props, titles, actions) => {
  await render(banner(props), providers());
  const buttons = screen.queryAllByRole('button');
  expect(buttons).toHaveLength(titles.length);
  for (const [index, button] of buttons.entries()) {
    expect(button).toHaveTextContent(titles[index]!);
    await fireEvent.press(button);
  }
  expect(heard).toEqual(actions);
});

test('tells when it has left, unless it was called back on the way', async () => {
  await render(banner({ isExiting: true }), providers());
  await pass(150);
  await screen.rerender(banner());
  await pass(1000);
  expect(heard).toEqual([]);

  await screen.rerender(banner({ isExiting: true }));
  await pass(250);
  await screen.rerender(banner({ isExiting: true }));
  expect(heard).toEqual([]);
  await pass(100);
  expect(heard).toEqual(['gone']);
});
