import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { AccessibilityInfo, Dimensions, processColor } from 'react-native';
import { getAnimatedStyle } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { haptics } from '@/platform/haptics';
import { pass } from '@/testing/clock';

import { CelebrationScene } from './celebration/CelebrationScene';
import { LevelUpCelebration } from './LevelUpCelebration';

const onClaim = jest.fn();

const celebration = (props: Partial<ComponentProps<typeof LevelUpCelebration>> = {}) => (
  <LevelUpCelebration
    isVisible
    levelUpData={{
      new_level: 5,
      rewards: { gems_earned: 25 },
      unlocked_lorebook: [
        { entry_id: 1, title: 'Bees', category: 'habit', content: 'I greet every hive.' },
        { entry_id: 2, title: 'The jar', category: 'past', content: '' },
      ],
    }}
    avatarUrl=""
    themeColor="#000000"
    matchCreatedAt="2026-06-07T12:00"
    onClaim={onClaim}
    onShow={() => {}}
    onDismiss={() => {}}
    {...props}
  />
);

const button = () => screen.getByTestId('level-up-claim-button');
const scene = () => getAnimatedStyle(screen.getByTestId('level-up-scene'));
const expectGround = (...stops: string[]) =>
  expect(screen.container.queryAll(({ props }) => 'colors' in props)[0]).toHaveProp(
    'colors',
    stops.map(processColor),
  );

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['nextTick'], now: new Date('2026-06-10T09:00') });
  onClaim.mockClear();
});
afterEach(() => jest.useRealTimers());

test('it tells the level, the days, the gems and the secrets, each of them once', async () => {
  await render(celebration());

  expect(screen.getByText('RELATIONSHIP LVL 5!')).toBeOnTheScreen();
  expect(screen.getByText("You've known each other for 3 days.")).toBeOnTheScreen();
  expect(screen.getByTestId('level-up-rewards-scroll')).toHaveTextContent(
    /^💎25gemsSecrets Unlocked.*I greet every hive\..*The jar$/,
  );
  expect(button()).toHaveAccessibleName('Claim 25 gems');
  expectGround('#000000', '#000000', '#1e1e1e');
});

test.each(['', 'red', '#F0A', '#E91E6380'])(
  'a bare record in the colour "%s" is celebrated in pink, with nothing to claim',
  async (themeColor) => {
    await render(
      celebration({ levelUpData: { new_level: 2 }, themeColor, matchCreatedAt: new Date() }),
    );

    expect(screen.getByText("You've just met!")).toBeOnTheScreen();
    expect(screen.getByTestId('level-up-rewards-scroll')).not.toHaveTextContent(/./);
    expect(screen.getByRole('button', { name: 'Continue' })).toHaveTextContent('Continue');
    expectGround('#c1003b', '#E91E63', '#ff3c81');
  },
);

test('the hero shrinks to the height that is left, but stays a face', async () => {
  await render(celebration());
  const hero = screen.getByTestId('level-up-hero-scale');

  for (const [height, scale] of [
    [160, 0.5],
    [20, 0.4],
    [700, 1],
  ]) {
    await fireEvent(hero.parent!, 'layout', { nativeEvent: { layout: { width: 390, height } } });
    expect(hero).toHaveStyle({ transform: [{ scale: scale! }] });
  }
});

test.each([
  ['bursts and shrinks', false, 0.95],
  ['only fades for whoever asked for less movement', true, 1],
])('a claim %s, and counts once however often the finger drums', async (_, isReduced, scale) => {
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(isReduced);
  const impact = jest.spyOn(haptics, 'impact').mockClear();
  await render(celebration());
  await pass(0);

  await fireEvent.press(button());
  expect(screen.queryAllByTestId('level-up-claim-burst')).toHaveLength(isReduced ? 0 : 1);
  for (let tap = 0; tap < 9; tap++) {
    await pass(50);
    await fireEvent.press(button());
  }
  expect(onClaim).not.toHaveBeenCalled();
  await pass(150);
  expect(scene()).toMatchObject({ opacity: 0, transform: [{ scale }] });

  await screen.rerender(celebration({ levelUpData: { new_level: 6 } }));
  await pass(1000);
  expect(scene()).toMatchObject({ opacity: 1, transform: [{ scale: 1 }] });
  expect(onClaim).toHaveBeenCalledTimes(1);
  expect(impact.mock.calls).toEqual([['medium']]);
});

test('in half a screen the portrait gives way to the button, also where only the bars take its room', async () => {
  const window = Dimensions.get('window');
  const frame = { x: 0, y: 0, width: 390, height: 460 };
  Dimensions.set({ window: { ...window, ...frame } });
  const portraits = [];
  for (const top of [0, 40]) {
    await render(
      <SafeAreaProvider initialMetrics={{ frame, insets: { top, bottom: 0, left: 0, right: 0 } }}>
        <CelebrationScene {...celebration().props} />
      </SafeAreaProvider>,
    );
    portraits.push(screen.queryAllByTestId('level-up-hero-scale').length);
    await screen.unmount();
  }
  expect(portraits).toEqual([1, 0]);
  Dimensions.set({ window });
});
