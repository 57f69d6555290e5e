import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { getAnimatedStyle } from 'react-native-reanimated';

import { navigationRef } from '@/core/navigation';
import { drawFewFrames, pass } from '@/testing/clock';

import { StoreTabDance } from './StoreTabDance';

const Stack = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();
const Empty = () => null;
const Icon = ({ focused }: { focused: boolean }) =>
  !focused && (
    <StoreTabDance active testID="icon">
      {null}
    </StoreTabDance>
  );

const MainTabs = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="Swipe" component={Empty} />
    <Tabs.Screen name="Store" component={Empty} options={{ tabBarIcon: Icon }} />
  </Tabs.Navigator>
);

/** In which of the next seconds it moves. */
async function dances(seconds: number) {
  const seen = new Set<number>();
  for (let tenth = 0; tenth < seconds * 10; tenth++) {
    await pass(100);
    const icon = screen.getByTestId('icon', { includeHiddenElements: true });
    const { transform } = getAnimatedStyle(icon);
    if (JSON.stringify(transform) !== '[{"rotate":"0deg"},{"scale":1}]')
      seen.add(Math.floor(tenth / 10));
  }
  return [...seen];
}

test('the icon dances every few seconds while it is seen and the store is shut', async () => {
  jest.useFakeTimers();
  drawFewFrames();
  AppState.currentState = 'active';
  await render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name="MainTabs" component={MainTabs} />
        <Stack.Screen name="Settings" component={Empty} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  expect(await dances(12)).toEqual([0, 1, 8]);

  await act(() => navigationRef.navigate('Settings'));
  expect(await dances(9)).toEqual([]);
  await act(() => navigationRef.goBack());
  expect(await dances(9)).not.toEqual([]);

  await act(() => navigationRef.navigate('MainTabs', { screen: 'Store' }));
  expect(await dances(9)).toEqual([]);
  await act(() => navigationRef.navigate('Settings'));
  expect(await dances(9)).toEqual([]);
});
