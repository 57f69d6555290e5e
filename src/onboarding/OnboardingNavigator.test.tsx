import { CommonActions, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, ScrollView } from 'react-native';

import { StorageService } from '@/api/storage';
import { navigationRef } from '@/core/navigation';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeOnboardingServer, type Told } from '@/testing/fakeOnboardingServer';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';
import { Text } from '@/ui/Text';

import { CURRENT_YEAR } from './birthday';
import { INITIAL_ONBOARDING_DATA, INITIAL_ONBOARDING_STATE } from './constants';
import { OnboardingNavigator } from './OnboardingNavigator';
import { OnboardingProvider, useOnboarding } from './OnboardingProvider';
import { saveOnboardingState } from './state/onboardingStorage';
import type { OnboardingData, OnboardingState } from './types';

const Root = createNativeStackNavigator();
const Game = () => <Text>The game</Text>;

function App() {
  const { isComplete, gemsPopupShown } = useOnboarding();
  return (
    <Root.Navigator screenOptions={{ headerShown: false }}>
      {isComplete && gemsPopupShown ? (
        <Root.Screen name="MainTabs" component={Game} />
      ) : (
        <Root.Screen name="Onboarding" component={OnboardingNavigator} />
      )}
    </Root.Navigator>
  );
}

/** As impatient people do: twice. */
async function press(text: string) {
  const target = screen.getByText(text);
  await fireEvent.press(target);
  await fireEvent.press(target);
  await pass(500);
}

let player: Player;
let told: Told[];
beforeEach(async () => {
  jest.useFakeTimers();
  player = new Player({ name: 'Mary Ann Smith' });
  told = fakeOnboardingServer();
  await StorageService.clearOnboardingData();
});
afterEach(() => jest.restoreAllMocks());

async function openOnboarding(state: Partial<OnboardingState> = {}) {
  await saveOnboardingState({ ...INITIAL_ONBOARDING_STATE, ...state });
  await render(
    <NavigationContainer ref={navigationRef}>
      <App />
    </NavigationContainer>,
    providers({ player, inner: OnboardingProvider }),
  );
  await pass(500);
}

async function openStep(route: string, answers: Partial<OnboardingData> = {}) {
  await openOnboarding({ data: { ...INITIAL_ONBOARDING_DATA, ...answers } });
  await act(() => navigationRef.dispatch(CommonActions.navigate(route)));
  await pass(500);
}

test.each([
  ['Women', ['female'], ['female', 'non-binary']],
  ['Both', ['male', 'female', 'non-binary'], ['male', 'female', 'non-binary']],
])('a new player answers "%s" and all the rest, and is in the game', async (likes, first, last) => {
  await openOnboarding();
  await press(likes);
  await press('Next');

  for (const [headline, duration] of [
    ['Real texts. Real tension.', 2500],
    ['Dates with real choices.', 4000],
    ['They remember everything.', 3000],
  ] as const) {
    expect(screen.getByText(headline)).toBeVisible();
    expect(screen.queryByText("See who's waiting for you")).toBeNull();
    await pass(duration);
  }
  await press("See who's waiting for you");
  await press('Continue');
  expect(screen.getAllByRole('radio').map((option) => option.props.accessibilityLabel)).toEqual([
    'Male',
    'Female',
    'Non-binary',
  ]);
  await press('Continue');
  await press('Non-binary');
  await press('Continue');
  await press('Continue');
  await fireEvent.changeText(screen.getByLabelText('Bio text field'), 'Hi');
  await press("Let's go");

  expect(screen.getByText('150 Gems')).toBeVisible();
  drawFewFrames();
  for (let taps = 0; taps < 3; taps += 1) await fireEvent.press(screen.getByText('Claim My Gems'));
  await pass(1100);
  expect(screen.queryByText('The game')).toBeNull();
  await pass(100);
  expect(screen.getByText('The game')).toBeVisible();

  expect(told.map(({ what, body }) => [what, body.data ?? body])).toEqual([
    ['step/preferences', { interested_genders: first }],
    ['step/sizzle_reel', {}],
    ['step/name', { name: 'Mary' }],
    ['step/gender', { gender: 'non-binary' }],
    ['step/birthday', { date_of_birth: '2001-06-15', zodiac_sign: 'gemini' }],
    ['step/profile', { avatar_url: null, bio: 'Hi' }],
    ['complete', expect.objectContaining({ interested_genders: last, zodiac_sign: 'gemini' })],
  ]);
});

test('the reel follows its dots and the back key, which never leaves it', async () => {
  await openStep('SizzleReel');
  await fireEvent.press(screen.getByTestId('sizzle-dot-2'));
  await pass(3000);
  expect(screen.getByText("See who's waiting for you")).toBeVisible();
  for (const headline of [
    'They remember everything.',
    'Dates with real choices.',
    'Real texts. Real tension.',
    'Real texts. Real tension.',
  ]) {
    await act(async () => DeviceEventEmitter.emit('hardwareBackPress'));
    await pass(300);
    expect(screen.getByText(headline)).toBeVisible();
  }
});

test('a name is checked while it is typed, and has to be right to go on', async () => {
  await openStep('Name');
  const field = screen.getByLabelText('Name input');
  const TOO_SHORT = 'Name must be at least 2 characters';
  const TOO_LONG = 'Name must be 50 characters or less';
  const INVALID = 'Names can only contain letters, spaces, hyphens, apostrophes, and periods';
  for (const [name, error] of [
    ['J', TOO_SHORT],
    ['x'.repeat(51), TOO_LONG],
    ['R2', INVALID],
    ['O’Neil', INVALID],
    ['Jo 🙂', INVALID],
    ['   ', TOO_SHORT],
  ] as const) {
    await fireEvent.changeText(field, name);
    await press('Continue');
    expect(screen.getByText(error)).toBeVisible();
  }
  await fireEvent.changeText(field, " Anne-Marie O'Neil Jr. ");
  expect(screen.queryByText(/^Name/)).toBeNull();
  await fireEvent.changeText(field, ' Юлия ');
  await press('Continue');
  expect(screen.getByText('You are:')).toBeVisible();
});

test('an account without a name is asked for one', async () => {
  player = new Player({ name: null });
  await openStep('Name');
  expect(screen.getByLabelText('Name input')).toHaveDisplayValue('');
});

test.each([
  ['2008-05-17', [2026, 5, 17], true],
  ['2008-05-18', [2026, 5, 17], false],
  ['2008-12-31', [2027, 1, 1], true],
  ['2008-02-29', [2026, 2, 28], false],
  ['2008-02-29', [2026, 3, 1], true],
] as const)('born on %s, on %j: old enough is %s', async (dateOfBirth, today, isOldEnough) => {
  const [year, month, day] = today;
  for (const hour of [0, 23]) {
    jest.setSystemTime(new Date(year, month - 1, day, hour, 30));
    await openStep('Birthday', { dateOfBirth });
    const refusal = screen.queryByText('You must be 18 or older to use Zavrin');
    expect(refusal === null).toBe(isOldEnough);
    expect(screen.getByTestId('onboarding-birthday-continue-button')).toHaveProp(
      'accessibilityState',
      expect.objectContaining({ disabled: !isOldEnough }),
    );
    await screen.unmount();
  }
});

test('a day that the month hasn’t got becomes its last one', async () => {
  await openStep('Birthday', { dateOfBirth: '2000-01-31' });
  await press('February');
  expect(screen.getByText("You're a Pisces")).toBeVisible();
  await press('2001');
  await press('Continue');
  expect(told[0]?.body.data).toEqual({ date_of_birth: '2001-02-28', zodiac_sign: 'pisces' });
});

const atYear = (year: number) => ({
  nativeEvent: { contentOffset: { y: (CURRENT_YEAR - year) * 44 } },
});

test('a screen reader that scrolls a wheel to read on chooses nothing and blocks no way', async () => {
  await openStep('Birthday', { dateOfBirth: '2000-01-31' });
  await fireEvent.scroll(screen.getByTestId('onboarding-birthday-year'), atYear(1950));
  await press('Continue');
  expect(told[0]?.body.data).toMatchObject({ date_of_birth: '2000-01-31' });
});

test('a wheel that still rolls lets nobody pass with the date it has left', async () => {
  await openStep('Birthday', { dateOfBirth: '2000-01-31' });
  const wheel = screen.getByTestId('onboarding-birthday-year');
  await fireEvent(wheel, 'scrollBeginDrag');
  await fireEvent.scroll(wheel, atYear(CURRENT_YEAR - 3));
  await press('Continue');
  expect(told).toEqual([]);

  // Caught and flicked once more: only then does Android tell of the first roll's end.
  const flick = { nativeEvent: { velocity: { x: 0, y: 2 } } };
  await fireEvent(wheel, 'scrollEndDrag', flick);
  await fireEvent(wheel, 'scrollBeginDrag');
  await fireEvent(wheel, 'momentumScrollEnd', atYear(1995));
  await fireEvent(wheel, 'scrollEndDrag', flick);
  await fireEvent.scroll(wheel, atYear(1992));
  await press('Continue');
  expect(told).toEqual([]);

  await fireEvent(wheel, 'momentumScrollEnd', atYear(1990));
  // On its own way to a tapped value it holds nobody up.
  await press('1980');
  await fireEvent.scroll(wheel, atYear(1985));
  // Nor does the late end of the roll before the tap take the value away.
  await fireEvent(wheel, 'momentumScrollEnd', atYear(1982));
  await press('Continue');
  expect(told[0]?.body.data).toMatchObject({ date_of_birth: '1980-01-31' });
});

test('a wheel on its way to a tapped value is left alone, whatever Android calls its end', async () => {
  await openStep('Birthday', { dateOfBirth: '2000-01-31' });
  await press('1980');
  const roll = jest.spyOn(ScrollView.prototype, 'scrollTo').mockClear();
  await fireEvent(
    screen.getByTestId('onboarding-birthday-year'),
    'momentumScrollEnd',
    atYear(1990),
  );
  expect(roll).not.toHaveBeenCalled();
  await press('Continue');
  expect(told[0]?.body.data).toMatchObject({ date_of_birth: '1980-01-31' });
});

test('a double tap on one step answers only that one', async () => {
  await openStep('Birthday', { name: 'Jo', gender: 'male', interestedIn: 'men' });
  await fireEvent.press(screen.getByText('Continue'));
  await pass(300);
  await fireEvent.press(screen.getByText('Skip for now'));
  await pass(1000);
  expect(told.map(({ what }) => what)).toEqual(['step/birthday']);
  await press('Skip for now');
  expect(screen.getByText('Welcome Gift!')).toBeVisible();
});

test('without a network the last step still leads on, and says so until told not to', async () => {
  const setOnline = (isConnected: boolean) => act(() => sandboxDevice.setNetwork({ isConnected }));
  const notice = /^Offline - your progress/;
  await openStep('Profile', { name: 'Jo', gender: 'male', interestedIn: 'men' });
  await setOnline(false);
  expect(screen.getByText('Photo upload requires internet connection')).toBeVisible();
  await fireEvent.press(screen.getByLabelText('Dismiss offline notification'));
  expect(screen.queryByText(notice)).toBeNull();
  await setOnline(true);
  expect(screen.getByLabelText('Add profile photo')).toBeVisible();
  await setOnline(false);
  expect(screen.getByText(notice)).toBeVisible();

  await press('Continue with bio only');
  expect(screen.getByText('Welcome Gift!')).toBeVisible();
  expect(told).toEqual([]);
  await setOnline(true);
  await pass(100);
  expect(told.map(({ what }) => what)).toEqual(['step/profile', 'complete']);
});
