/*
 * Sets the stage for tests of the swipe screen: builders for characters, decks and replies, and
 * `openDeck`, which mounts the real screen in a tab navigator over a faked API. A test passes its
 * own routes to `openDeck`, gets the fake API back, and reads the outcome through `onTop` and
 * `toast`. The toast host and the auth events outlive a single test, so `openDeck` resets them
 * before it renders.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react-native';
import type { ComponentProps, ReactNode } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { AuthEventEmitter } from '@/api/authEvents';
import { navigationRef } from '@/core/navigation';
import { AdProvider } from '@/store/AdProvider';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, refusal } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';
import { toastHost } from '@/ui/toastHost';

import { Reveals } from '../fakeReveals';
import { SwipeScreen } from '../SwipeScreen';
import type { Character, SwipeResult } from '../types';

/**
 * Keys for the routes of `fakeApi`. A test that overrides a default has to use the same key, so it
 * should take these and not spell them out.
 */
export const DECK = 'GET /api/characters/deck';
export const SWIPE = 'POST /api/characters/*/match';
export const STATUS = 'GET /api/explore/status';
export const WALLET = 'GET /api/users/me/state';

/** What they haven't got is null, or missing. */
export const character = (name: string, rest?: Partial<Character>): Character => ({
  character_id: name.toLowerCase(),
  name,
  tagline: null,
  description: null,
  images: null,
  categories: null,
  ...rest,
});

export const deckOf = (...names: string[]) => ({
  characters: names.map((name) => character(name)),
});

/**
 * The id is put in lower case just as `character` does it, so `matched('Mara')` speaks of the same
 * `mara` as `deckOf('Mara')`.
 */
export const matched = (name: string): SwipeResult => ({
  matched: true,
  match: { match_id: `match-${name}`, character_id: name.toLowerCase(), character_name: name },
});

/**
 * `more` is spread last, so it can add fields to the body or replace the error code.
 */
export const outOfLikes = (more?: object) =>
  refusal(429, { error: 'SWIPE_LIMIT_REACHED', ...more });

export const gems = (gem_balance: number) => ({ gem_balance, global_level: 1, global_xp: 0 });

const Tab = createBottomTabNavigator();
const Elsewhere = () => null;

const Around = ({ children }: { children: ReactNode }) => (
  <GestureHandlerRootView>
    <AdProvider>
      <Reveals>{children}</Reveals>
    </AdProvider>
  </GestureHandlerRootView>
);

/**
 * `inner` is left out because `openDeck` fills it with `Around`; a test may set the rest of what
 * `providers` takes.
 */
type Setting = Omit<NonNullable<Parameters<typeof providers>[0]>, 'inner'> & {
  routes?: Parameters<typeof fakeApi>[0];
  props?: ComponentProps<typeof SwipeScreen>;
};

/** The swipe screen on the fake clock, with Mara, Theo and Luna for a player without a match. */
export async function openDeck({ routes, props, ...surroundings }: Setting = {}) {
  // The fake clock has to be in place before the render, or timers that the screen starts would
  // run on the real one.
  jest.useFakeTimers();
  drawFewFrames();
  toastHost.hide();
  // The likes of the test before are another player's, however short it was.
  AuthEventEmitter.resetDebounce();
  AuthEventEmitter.emitAuthCleared();
  // The test's routes are spread last, so one with the same key replaces the default: `{ [DECK]:
  // deckOf() }` opens an empty deck.
  const api = fakeApi({
    [DECK]: deckOf('Mara', 'Theo', 'Luna'),
    [SWIPE]: { matched: false },
    [STATUS]: { can_swipe: true },
    'GET /api/matches': { chats: [] },
    ...routes,
  });
  // The other two tabs draw nothing. They are there so that a navigation to their names finds a
  // route.
  await render(
    <NavigationContainer ref={navigationRef}>
      <Tab.Navigator tabBar={() => null} screenOptions={{ headerShown: false }}>
        <Tab.Screen name="Swipe">{() => <SwipeScreen {...props} />}</Tab.Screen>
        <Tab.Screen name="ChatDetail" component={Elsewhere} />
        <Tab.Screen name="MainTabs" component={Elsewhere} />
      </Tab.Navigator>
    </NavigationContainer>,
    providers({ ...surroundings, inner: Around }),
  );
  await pass(100);
  return api;
}

/** The id of the character on top. */
export const onTop = (): string | undefined =>
  screen.queryByTestId(/^swipe-card-(?!creator)/)?.props.testID.replace('swipe-card-', '');

/**
 * Joins both lines as `title: text`. With no toast, the `&&` hands back the null itself.
 */
export function toast(): string | null {
  const { toast: shown } = toastHost.get();
  return shown && `${shown.text1}: ${shown.text2}`;
}
