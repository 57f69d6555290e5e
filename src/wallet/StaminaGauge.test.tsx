import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';

import { navigationRef } from '@/core/navigation';
import { pass } from '@/testing/clock';
import { countEndless } from '@/testing/countEndless';
import { providers } from '@/testing/providers';

import { GAUGE_COLORS, readGauge } from './stamina/readGauge';
import { StaminaGauge } from './StaminaGauge';

test.each([
  [150, 100, 100, 'high', false],
  [51, 100, 51, 'high', false],
  [50, 100, 50, 'medium', false],
  [25, 100, 25, 'medium', false],
  [24, 100, 24, 'low', true],
  [-3, 100, 0, 'low', true],
  [3, 0, 0, 'low', false],
] as const)('%i of %i show as %i, %s, pulsing: %s', (current, maximum, points, level, isLow) => {
  const share = points / 100;
  const color = GAUGE_COLORS[level];
  expect(readGauge(current, maximum, false)).toEqual({ points, share, color, isLow });
  expect(readGauge(current, maximum, true)).toMatchObject({
    color: GAUGE_COLORS.high,
    isLow: false,
  });
});

test('a low ring beats while its screen is in front', async () => {
  const Stack = createNativeStackNavigator();
  await render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name="MainTabs">{() => <StaminaGauge current={1} />}</Stack.Screen>
        <Stack.Screen name="Settings">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
    providers(),
  );
  expect(countEndless()).toBe(1);
  await act(() => navigationRef.navigate('Settings'));
  expect(countEndless()).toBe(0);
  await act(() => navigationRef.goBack());
  expect(countEndless()).toBe(1);
});

describe('a refill', () => {
  const complete = jest.fn();
  const gauge = (current: number, isRefilling: boolean, showSparkles = true) => (
    <StaminaGauge {...{ current, isRefilling, showSparkles }} onRefillComplete={() => complete()} />
  );
  const sparkles = () => screen.queryAllByTestId('stamina-sparkle').length;

  beforeEach(async () => {
    jest.useFakeTimers();
    complete.mockClear();
    await render(gauge(1, false), providers());
    await pass(1000);
  });

  test.each([
    [true, 6],
    [false, 0],
  ])('ends once, on time, though the points arrive meanwhile (sparkles: %s)', async (on, count) => {
    await screen.rerender(gauge(1, true, on));
    await pass(250);
    await screen.rerender(gauge(7, true, on));
    await pass(200);
    expect([complete.mock.calls.length, sparkles()]).toEqual([0, 0]);
    await pass(100);
    expect([complete.mock.calls.length, sparkles()]).toEqual([1, count]);
    await pass(2000);
    expect(complete).toHaveBeenCalledTimes(1);
  });

  test('that is cut short neither sparkles nor completes', async () => {
    await screen.rerender(gauge(7, true));
    await pass(250);
    await screen.rerender(gauge(7, false));
    await pass(2000);
    expect([complete.mock.calls.length, sparkles()]).toEqual([0, 0]);
  });
});
