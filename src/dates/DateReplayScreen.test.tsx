/*
 * Plays through the replay of a finished date as a user would, inside a real navigator with a fake
 * API and wallet. A shared opener puts the replay on top of a chat and a tabs screen, so leaving
 * it can be checked by the route that is then current. Tests swap single API answers before or
 * during a run to bring about failures, late replies and lost reads. Timers are faked, so the
 * clock has to be moved on before a result is checked.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { MessagesProvider } from '@/chat/MessagesProvider';
import { consumeScrollToNewest } from '@/chat/scrollToNewest';
import { foregroundCoordinator } from '@/core/foreground';
import { navigationRef, navigationService } from '@/core/navigation';
import type { RootStackParamList } from '@/core/navigation.types';
import { imagePicker } from '@/platform/imagePicker';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { unreachable } from '@/testing/fakeNetwork';
import { havePhoto } from '@/testing/photos';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { toastHost } from '@/ui/toastHost';

import { DateReplayScreen } from './DateReplayScreen';

const DETAILS = 'GET /api/matches/m/date/41';
/**
 * The star stands in for the date's id, so one answer serves dates 41 and 42 alike.
 */
const SELFIES = 'GET /api/matches/m/date/*/selfies';
/**
 * The replay is expected to show this answer as Smile: the part in brackets is dropped from a
 * listed choice, while brackets the user typed in custom_text stay.
 */
const choices = [{ id: 'a', text: 'Smile (warm)' }];
const ending = { narrative: 'The end.', is_ending: true };
/**
 * The scenes cover a picked choice, a typed answer and an id that matches no choice, which leaves
 * the scene without an answer. The ending isn't counted as a scene, so four entries give Scene 3 /
 * 3.
 */
const date = {
  title: 'Night market',
  is_complete: true,
  outcome: 'success',
  relationship_delta: 0,
  scenes_history: [
    { narrative: 'Lanterns.', character_dialogue: 'You came.', choices, user_choice_id: 'a' },
    { narrative: 'Noodles.', choices, user_choice_id: 'custom', custom_text: 'I sing (badly)' },
    { narrative: 'Rain.', choices, user_choice_id: 'gone' },
    ending,
  ],
};

const Stack = createNativeStackNavigator<RootStackParamList>();
const Blank = () => null;
const params = { matchId: 'm', characterId: 'mara', characterName: 'Mara', dateInstanceId: 41 };

/**
 * Overrides are spread last, so a test replaces just the answers it cares about. The returned API
 * lets it change them again later in the run.
 */
async function open(routes: Parameters<typeof fakeApi>[0] = {}) {
  const api = fakeApi({
    [DETAILS]: date,
    [SELFIES]: { selfies: [] },
    'GET /api/matches': { matches: [] },
    'GET /api/matches/m/state': { state: 'active' },
    ...routes,
  });
  // Index 2 puts the replay on top. One step back gives ChatDetail and a second would give
  // MainTabs, which is how leaving twice shows up.
  const stack = [{ name: 'MainTabs' }, { name: 'ChatDetail' }, { name: 'DateReplay', params }];
  await render(
    <NavigationContainer ref={navigationRef} initialState={{ index: 2, routes: stack }}>
      <Stack.Navigator>
        <Stack.Screen name="MainTabs" component={Blank} />
        <Stack.Screen name="ChatDetail" component={Blank} />
        <Stack.Screen name="DateReplay" component={DateReplayScreen} />
      </Stack.Navigator>
    </NavigationContainer>,
    providers({ wallet: new TestWallet({ gemBalance: 500 }), inner: MessagesProvider }),
  );
  await pass(100);
  return api;
}
async function press(name: string | RegExp) {
  await fireEvent.press(screen.getByRole('button', { name }));
  await pass(100);
}
const page = () => screen.getByTestId('date-replay-tap-area');

beforeEach(() => {
  // nextTick stays real, so work queued through it goes on without the clock being moved.
  jest.useFakeTimers({ doNotFake: ['nextTick'] });
  drawFewFrames();
});
afterEach(async () => {
  // The coordinator outlives a test: let it finish with this one's modal.
  await pass(2000);
  // Comes after the wait, so that what still runs in it meets the test's own spies.
  jest.restoreAllMocks();
});

test('a tap for each scene with its answer, the outcome on the last, then back to the chat', async () => {
  await open();
  expect(page()).toHaveTextContent('Lanterns.MYou came.SmileTap to continue');
  await press('Tap to continue to next scene');
  expect(page()).toHaveTextContent('Noodles.I sing (badly)Tap to continue');
  await press('Tap to continue to next scene');
  expect(page()).toHaveTextContent('Rain.💕Success+0 XPTap to finish');
  expect(screen.getByText('Scene 3 / 3')).toBeOnTheScreen();

  const { onClick: tap } = page().props;
  // Both taps use the handler taken before the first one, as a fast double tap would before a new
  // render. The second must not close the chat too.
  await act(() => [1, 2].forEach(() => tap({ nativeEvent: {} })));
  expect(navigationService.getCurrentRoute()).toBe('ChatDetail');
});

test('a date of nothing but its ending leaves at once', async () => {
  await open({ [DETAILS]: { ...date, scenes_history: [ending] } });
  expect(navigationService.getCurrentRoute()).toBe('ChatDetail');
});

test('a failure offers a retry and the way back; a late reply for an earlier date is dropped', async () => {
  expectConsoleError(/Failed to load date details/);
  const api = await open({ [DETAILS]: refusal(400) });
  expect(screen.getByRole('button', { name: 'Go back' })).toBeOnTheScreen();
  const late = lateReply();
  api.answer({
    [DETAILS]: late.reply,
    'GET /api/matches/m/date/42': { ...date, title: 'Old ferry' },
  });
  await press('Retry loading date replay');
  expect(screen.getByTestId('date-replay-loading')).toBeOnTheScreen();
  // One read on opening and one on the retry, which asks for the selfies again along with the
  // details.
  expect(api.askedFor(SELFIES)).toHaveLength(2);

  await act(() => navigationService.navigate('DateReplay', { ...params, dateInstanceId: 42 }));
  await pass(100);
  // Date 41 answers when 42 is already on screen. Its title, Night market, must not replace Old
  // ferry.
  late.send(date);
  await pass(100);
  expect(screen.getByTestId('date-replay-header-title')).toHaveTextContent('Old ferry');
});

test('after a break-up the ready selfies are still shown, but no new one is offered', async () => {
  const selfies = [
    { message_id: 1, status: 'generating', image_url: 'https://images.test/1' },
    { message_id: 2, status: 'ready', image_url: 'https://images.test/2' },
  ];
  await open({ [SELFIES]: { selfies }, 'GET /api/matches/m/state': { state: 'BROKEN' } });
  // The pattern would match the button for taking a selfie as well, so a list of one shows that it
  // is gone. The number is the place among the ready ones: message 2 becomes selfie 1.
  expect(screen.getAllByRole('button', { name: /selfie/i })).toEqual([
    screen.getByRole('button', { name: 'View date selfie 1' }),
  ]);
});

test('a selfie that a lost read has hidden is there before a second one is paid for', async () => {
  expectConsoleError(/Failed to fetch date selfies/);
  const api = await open({ [SELFIES]: unreachable });
  api.answer({ [SELFIES]: { selfies: [{ message_id: 1, status: 'generating' }] } });
  await act(() => foregroundCoordinator.triggerRefresh());
  await pass(100);
  await press('Take Date Selfie, 199 gems');
  expect(screen.getByText('You already have a date selfie!')).toBeOnTheScreen();
});

test('a selfie from the camera leads back to the newest end of the chat', async () => {
  havePhoto();
  jest.spyOn(imagePicker, 'requestCameraPermission').mockResolvedValue(true);
  // 301 is what is left of 500 gems after a price of 199.
  await open({ 'POST /api/matches/m/chat/couple-selfie': { gem_balance: 301 } });
  await press('Take Date Selfie, 199 gems');
  await press('Take a selfie');

  expect(imagePicker.takePhoto).toHaveBeenCalledWith('front', expect.anything());
  expect(toastHost.get().toast?.text1).toBe('Date Selfie Created!');
  expect(consumeScrollToNewest()).toBe(true);
  expect(navigationService.getCurrentRoute()).toBe('ChatDetail');
});

test('who leaves during an upload and comes back can’t pay for a second, and is shown the first', async () => {
  havePhoto();
  const late = lateReply();
  const api = await open({ 'POST /api/matches/m/chat/couple-selfie': late.reply });
  await press('Take Date Selfie, 199 gems');
  await press('Choose from library');
  await press('Go back');
  await act(() => navigationService.navigate('DateReplay', params));
  await pass(1000);
  // This is a newly opened replay, so the lock on paying has to outlive the one in which the
  // upload began.
  expect(screen.getByTestId('date-replay-selfie-button')).toBeDisabled();

  // Set before the upload is answered, so that a read after it finds the first selfie.
  api.answer({ [SELFIES]: { selfies: [{ message_id: 1, status: 'generating' }] } });
  late.send({ gem_balance: 301 });
  await pass(100);
  await pass(100);
  expect(screen.getByTestId('date-replay-selfie-button')).toBeEnabled();
  expect(screen.getByTestId('date-replay-selfies-generating')).toBeOnTheScreen();
});
