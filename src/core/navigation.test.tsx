/*
 * Mounts stacks and tabs with empty screens on the real navigationRef and moves through them with
 * navigationService, so what is checked is the state React Navigation ends up in. Each test that
 * needs screens opens its own app first, then wraps each move in act, so that the state has
 * settled before it is read. The chat in the tab is held in a module-wide store, which outlives a
 * rendered app and has to be cleared by hand.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';

import { linkingConfig, navigationRef, navigationService } from './navigation';
import type { MainTabParamList, RootStackParamList } from './navigation.types';

const Stack = createNativeStackNavigator<RootStackParamList>();
const Tabs = createBottomTabNavigator<MainTabParamList>();
/**
 * Left without a param list, because ExploreStackRoutes itself doesn't name CharacterCreation.
 */
const Explore = createNativeStackNavigator();
const Empty = () => null;

const ExploreStack = () => (
  <Explore.Navigator>
    <Explore.Screen name="ExploreGrid" component={Empty} />
    <Explore.Screen name="CharacterCreation" component={Empty} />
  </Explore.Navigator>
);

/**
 * It starts on Swipe, which no test navigates to, so finding Explore, Matches or Store in front
 * proves that a move took place.
 */
const MainTabs = () => (
  <Tabs.Navigator initialRouteName="Swipe">
    <Tabs.Screen name="Explore" component={ExploreStack} />
    <Tabs.Screen name="Swipe" component={Empty} />
    <Tabs.Screen name="Matches" component={Empty} />
    <Tabs.Screen name="Store" component={Empty} />
  </Tabs.Navigator>
);

/**
 * The container asks getInitialURL for its first link and gets the answer asynchronously, so
 * callers await this. With null the app starts on its first screen.
 */
const openApp = (link: string | null = null) =>
  render(
    <NavigationContainer
      ref={navigationRef}
      linking={{ ...linkingConfig, getInitialURL: async () => link }}
    >
      <Stack.Navigator>
        <Stack.Screen name="MainTabs" component={MainTabs} />
        <Stack.Screen name="ChatDetail" component={Empty} />
        <Stack.Screen name="CharacterProfile" component={Empty} />
        <Stack.Screen name="CreatorProfile" component={Empty} />
      </Stack.Navigator>
    </NavigationContainer>,
  );

/**
 * Root routes only, from the bottom up; tabs and the screens inside them don't appear.
 */
const stack = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

test('before the navigator is ready nothing happens', () => {
  navigationService.navigateToTab('Store');
  navigationService.navigateToChat({ characterId: 'luna' });
  expect(navigationService.isReady()).toBe(false);
  expect(navigationService.getCurrentRoute()).toBeUndefined();
  expect(navigationService.getCurrentParams()).toBeUndefined();
});

test('a chat opens once, and going to a tab closes what lies above the tabs', async () => {
  await openApp();
  await act(() => navigationService.navigateToChat({ characterId: 'luna' }));
  expect(navigationService.getCurrentRoute()).toBe('ChatDetail');
  // navigateToChat passes five keys, four of them undefined here; toEqual overlooks those.
  expect(navigationService.getCurrentParams()).toEqual({ characterId: 'luna' });

  await act(() =>
    navigationService.navigate('CharacterProfile', { characterId: 'luna', characterName: 'Luna' }),
  );
  // The open chat is found by its characterId and the pop closes the profile above it; a plain
  // navigate would put a second ChatDetail on top.
  await act(() => navigationService.navigateToChat({ characterId: 'luna' }));
  expect(stack()).toEqual(['MainTabs', 'ChatDetail']);

  await act(() => navigationService.navigateToTab('Store'));
  expect(stack()).toEqual(['MainTabs']);
  expect(navigationService.getCurrentRoute()).toBe('Store');
});

test('a chat that is open stays the only one, whatever the next way to it knows of it', async () => {
  const luna = { matchId: 'luna-match', characterId: 'luna' };
  await openApp();
  await act(() => navigationService.navigateToChat(luna));
  for (const known of [{ matchId: 'luna-match' }, { characterId: 'luna' }, luna]) {
    await act(() => navigationService.navigate('CreatorProfile', { username: 'ida' }));
    await act(() => navigationService.navigateToChat(known));
    // The full parameters survive even when only one id was known, because openChat hands back
    // those of the open route, and navigating replaces what a route had.
    expect([stack(), navigationService.getCurrentParams()]).toEqual([
      ['MainTabs', 'ChatDetail'],
      luna,
    ]);
  }

  const leave = jest.fn();
  navigationService.setChatInTab('theo', 'theo-match', leave);
  for (const known of [{ matchId: 'theo-match' }, { characterId: 'theo' }]) {
    // Going to Store first makes the arrival at Matches visible; in the first round it also closes
    // luna's chat.
    await act(() => navigationService.navigateToTab('Store'));
    await act(() => navigationService.navigateToChat(known));
    expect([stack(), navigationService.getCurrentRoute()]).toEqual([['MainTabs'], 'Matches']);
  }
  // The way to a chat in the tab must not go through navigateToTab, which would call leave and
  // close that very chat.
  expect(leave).not.toHaveBeenCalled();
  // With both ids gone isSameChat finds no match, so the next request opens a screen of its own.
  navigationService.setChatInTab(null);
  await act(() => navigationService.navigateToChat({ characterId: 'theo' }));
  expect(stack()).toEqual(['MainTabs', 'ChatDetail']);
});

test('a route other than a chat or the tabs closes nothing', async () => {
  await openApp();
  await act(() => navigationService.navigate('CreatorProfile', { username: 'ida' }));
  await act(() => navigationService.navigateToChat({ characterId: 'luna' }));
  // The earlier CreatorProfile lies beneath the chat. With pop this would return to it and close
  // the chat.
  await act(() => navigationService.navigate('CreatorProfile', { username: 'ole' }));
  expect(stack()).toEqual(['MainTabs', 'CreatorProfile', 'ChatDetail', 'CreatorProfile']);
});

test('leaving the wizard ends it and uncovers the grid that lay beneath', async () => {
  await openApp();
  await act(() => navigationService.navigateToCharacterCreation());
  expect(navigationService.getCurrentRoute()).toBe('CharacterCreation');

  const params = { initialSegment: 'customs' } as const;
  // popNested marks both levels that name a screen, Explore and ExploreGrid. Without the inner
  // mark a second grid would open above the wizard.
  await act(() =>
    navigationService.navigate('MainTabs', {
      screen: 'Explore',
      params: { screen: 'ExploreGrid', params },
    }),
  );
  // Down from MainTabs, the first root route, through Explore, the first tab, to the routes of its
  // stack.
  const explore = navigationRef.getRootState()?.routes[0]?.state?.routes[0]?.state;
  expect(explore?.routes.map(({ name }) => name)).toEqual(['ExploreGrid']);
  expect(navigationService.getCurrentParams()).toEqual(params);
});

// With two slashes a URL parser takes "u" for the host, with three for part of the path; both have
// to reach the same screen.
test.each(['zavrin://u/luna_maker', 'zavrin:///u/luna_maker'])(
  'the link %s opens the profile of its creator',
  async (link) => {
    await openApp(link);
    expect(navigationService.getCurrentRoute()).toBe('CreatorProfile');
    expect(navigationService.getCurrentParams()).toEqual({ username: 'luna_maker' });
  },
);
