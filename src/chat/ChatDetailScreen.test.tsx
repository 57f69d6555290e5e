/*
 * Mounts the chat screen in a real navigation container and checks what a player sees and hears of
 * it, from opening a chat to dates, stamina and strain. The replies come from a fake API over one
 * fake chat; a test changes that chat, the wallet or a single reply, opens the screen and lets
 * fake time pass until timers and replies have run. A change on the server shows once the screen
 * asks again, which a return to the app provokes. The chat, wallet and API are new for each test,
 * while the typing store, the navigation and the foreground coordinator are shared.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, cleanup, fireEvent, render, screen, within } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { DeviceEventEmitter, VirtualizedList } from 'react-native';
import type { TestInstance } from 'test-renderer';

import { typingEtaStore } from '@/api/typingEta';
import { foregroundCoordinator } from '@/core/foreground';
import { navigationRef, navigationService } from '@/core/navigation';
import type { ChatDetailParams, RootStackParamList } from '@/core/navigation.types';
import { wait } from '@/core/timeLimit';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';

import { ChatDetailScreen } from './ChatDetailScreen';
import { AWAKE, FakeChat, resting, THEO } from './conversation/fakeChat';
import { ChatSession } from './fakeSession';
import { fakeSummary } from './list/fakeSummary';
import { fakeSounds } from './media/fakeSounds';
import { requestScrollToNewest } from './scrollToNewest';

const LIST = 'GET /api/matches';
const MESSAGES = 'GET /api/matches/m/chat/messages';
const STATE = 'GET /api/matches/m/state';
const THEOS_ROW = fakeSummary('Theo', { match_id: 'm', character_id: 'theo' });
const Stack = createNativeStackNavigator<RootStackParamList>();
const Elsewhere = () => null;

let api: FakeApi;
let server: FakeChat;
let wallet: TestWallet;

beforeEach(() => {
  jest.useFakeTimers();
  drawFewFrames();
  server = FakeChat.begun();
  wallet = new TestWallet({ gemBalance: 500 });
  api = fakeApi({
    [LIST]: { chats: [THEOS_ROW] },
    [MESSAGES]: ({ query }) =>
      server.getMessages(
        'm',
        Object.fromEntries(Object.entries(query).map(([name, value]) => [name, Number(value)])),
      ),
    // A function, so each request sees the chat and state of that moment, even after a test has
    // replaced `server` or its state.
    [STATE]: () => server.state,
    'GET /api/matches/m/stamina': () => server.getMatchStamina(),
    'GET /api/matches/m/date/pending': { pending_date: null },
    'POST /api/matches/m/chat/mark_read': {},
    'POST /api/matches/m/chat/send': ({ body }) => server.sendMessage('m', String(body?.content)),
    'GET /api/notifications': { notifications: [], unread_count: 0 },
  });
});

afterEach(async () => {
  await cleanup();
  // The store is shared between tests, so dots announced for this match would otherwise show in
  // the next one.
  typingEtaStore.evict('m');
  // The coordinator outlives a test: let it finish with this one's modal.
  await pass(2000);
});

/**
 * `Screen` can be a wrapper that passes props of its own, as the tests beside the list do. The
 * second route is there to be visited and left again.
 */
async function open(params: ChatDetailParams = THEO, Screen: ComponentType = ChatDetailScreen) {
  await render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="ChatDetail" component={Screen} initialParams={params} />
        <Stack.Screen name="Settings" component={Elsewhere} />
      </Stack.Navigator>
    </NavigationContainer>,
    providers({ wallet, inner: ChatSession }),
  );
  await pass(1000);
}

async function happen(what: () => unknown, ms = 1000) {
  // `void` drops a returned promise, so act doesn't wait for something that may need fake time to
  // settle; the time passes on the next line.
  await act(() => void what());
  await pass(ms);
}

const comeBack = () => happen(() => foregroundCoordinator.triggerForeground());
const composer = () => screen.getByTestId('chat-message-input');
const list = () => screen.getByTestId('chat-message-list');

describe('what is drawn again', () => {
  // The group strips the prefix: chat-message-3 gives message-3. The composer's chat-message-input
  // doesn't match, so it's counted to what surrounds it, the footer.
  const PLACES = /^chat-(header|tired-banner|footer|newest-end|message-(\d+|list))$/;

  function placeOf(view: TestInstance | null): string {
    if (!view) return 'elsewhere';
    if (view.props.testID === 'notification-badge-status') return 'bell';
    return PLACES.exec(view.props.testID)?.[1] ?? placeOf(view.parent);
  }

  /** A view that React has drawn again holds another object of properties. */
  async function redrawnBy(change: () => Promise<unknown>): Promise<string[]> {
    const views = () => screen.container.queryAll(() => true);
    // A view that is new has no entry here, so it counts as drawn again too.
    const before = new Map(views().map((view) => [view, view.props]));
    await change();
    const places = views()
      .filter((view) => before.get(view) !== view.props)
      // The list and its cells are only frames around the rows.
      .filter(({ props }) => !/^chat-message-\d+$/.test(props.testID))
      .filter((view) => view !== list().parent)
      // Nobody sees it.
      .filter(({ props }) => props.testID !== 'spoken-news')
      .map(placeOf)
      .filter((place) => place !== 'message-list')
      // It has news of its own after a return to the app.
      .filter((place) => place !== 'bell');
    return [...new Set(places)];
  }

  test('for news, a key, the dots and a voice note', async () => {
    const sounds = fakeSounds();
    const contents = { voice_status: 'ready', audio_url: 'note.mp3', duration_seconds: 9 } as const;
    // With the first message these get the ids 2 to 4. Rows are numbered from the newest, so after
    // the next message id 4 is row 1 and the later voice note, id 3, is row 2.
    server.say('character', { type: 'audio', contents });
    server.say('character', { type: 'audio', contents });
    server.say('character');
    await open();

    expect(await redrawnBy(comeBack)).toEqual([]);

    server.say('character');
    // The older rows each move up one number, and just their frames may change for it.
    expect(await redrawnBy(comeBack)).toEqual(['message-0']);

    server.change(4, { text: 'On second thought' });
    expect(await redrawnBy(comeBack)).toEqual(['message-1']);

    expect(await redrawnBy(() => fireEvent.changeText(composer(), 'H'))).toEqual(['footer']);

    const expectReply = () => typingEtaStore.setEta('m', new Date().toISOString(), 'reply');
    expect(await redrawnBy(() => happen(expectReply))).toEqual(['newest-end']);

    // Started before the measurement, so what is measured is a progress report and not the press.
    await fireEvent.press(within(screen.getByTestId('chat-message-2')).getByLabelText(/^Play/));
    await pass(1000);
    const playOn = () => sounds.last().report({ currentTime: 1.1, duration: 9 });
    expect(await redrawnBy(() => happen(playOn, 100))).toEqual(['message-2']);
  });

  test('for a point of stamina', async () => {
    // open() uses up one second, so 30 minutes and 4 seconds remain at first and 29:59 after the 5
    // seconds: the 30-minute mark is crossed while redrawing is watched.
    const inSeconds = new Date(Date.now() + 30 * 60_000 + 5000).toISOString();
    server.state.stamina = { ...resting(), stamina_full_at: inSeconds };
    await open();
    expect(await redrawnBy(() => pass(5000))).toEqual(['header', 'tired-banner']);
  });
});

describe('finding the match', () => {
  test('a notice that knows only the character shows the name while the match is looked up', async () => {
    const late = lateReply();
    api.answer({ [LIST]: late.reply });
    await open({ characterId: 'theo', characterName: 'Theo' });
    expect(screen.getByText('Theo')).toBeVisible();
    // The slash at the end leaves out the list itself: until it answers, the match is unknown and
    // nothing of it may be asked.
    expect(api.calls().filter((call) => call.includes('/matches/'))).toEqual([]);

    await happen(() => late.send({ chats: [] }));
    expect(screen.getByText(/^Failed to load messages/)).toBeVisible();

    api.answer({ [LIST]: { chats: [THEOS_ROW] } });
    await fireEvent.press(screen.getByText('Try Again'));
    await pass(1000);
    expect(screen.getByText('Hi')).toBeVisible();
  });

  // The first knows only the character and can't find the match without the list; the second has
  // the match, but its state is refused.
  test.each([
    ['the list', { characterId: 'theo' }, { [LIST]: refusal(500) }],
    ['the match state', { matchId: 'm' }, { [LIST]: { chats: [] }, [STATE]: refusal(500) }],
  ])(
    'a chat that failed because %s was lost opens once the server answers',
    async (_, params, lost) => {
      api.answer(lost);
      await open(params);
      expect(await screen.findByText(/^Failed to load messages/)).toBeVisible();
      api.answer({ [LIST]: { chats: [THEOS_ROW] }, [STATE]: () => server.state });
      await happen(() => foregroundCoordinator.triggerRefresh());
      expect(await screen.findByText('Hi')).toBeVisible();
    },
  );

  test.each([
    ['the list tells whose it is', undefined, "View Theo's profile"],
    ['it opens even without the list', refusal(400), "View 's profile"],
  ])('with only the match, %s', async (_, listReply, title) => {
    // Without a reply of its own the row keeps the default list, which holds Theo's name; a
    // refused list leaves the name empty.
    if (listReply) api.answer({ [LIST]: listReply });
    await open({ matchId: 'm' });
    expect(await screen.findByText('Hi')).toBeVisible();
    expect(screen.getByTestId('chat-header-title')).toHaveAccessibleName(title);
  });

  test('a push that leads back to the open chat, knowing less of it, leaves the draft', async () => {
    await open();
    await fireEvent.changeText(composer(), 'Half a thought');
    // Knows less than the parameters the chat was opened with. A second screen or a remount would
    // show an empty composer.
    await happen(() => navigationService.navigateToChat({ characterId: 'theo' }));
    expect(composer()).toHaveDisplayValue('Half a thought');
  });
});

describe('the history', () => {
  test('only the first of a character’s messages in a row has the avatar', async () => {
    server.say('character');
    server.say('user');
    server.say('character');
    await open();
    const hasAvatar = (index: number) =>
      within(screen.getByTestId(`chat-message-${index}`)).queryByText('T', {
        includeHiddenElements: true,
      }) !== null;
    // From the oldest to the newest: Theo, Theo, the player, Theo. Row 2 continues a run, row 1 is
    // the player's and row 0 begins a new run.
    expect([3, 2, 1, 0].map(hasAvatar)).toEqual([true, false, false, true]);
  });

  test('an empty chat invites the first message, after nothing but a spinner', async () => {
    server = new FakeChat();
    // Longer than the second that open() lets pass, so the first look finds the chat loading; the
    // reply comes within the next second.
    server.latency = () => 1500;
    await open();
    expect(screen.getByTestId('chat-loading')).toBeVisible();
    expect(screen.queryByTestId('chat-message-input')).toBeNull();
    await pass(1000);
    expect(screen.getByText('Send the first message')).toBeVisible();
    expect(screen.queryByText('Beginning of conversation')).toBeNull();
  });

  test('one can write although it failed to load, and trying again leaves the draft', async () => {
    const late = lateReply();
    api.answer({ [MESSAGES]: refusal(400) });
    await open();
    await fireEvent.changeText(composer(), 'Hello?');
    await fireEvent.press(screen.getByTestId('chat-send-button'));
    await pass(1000);
    expect(screen.getByText('Hello?')).toBeVisible();
    await fireEvent.changeText(composer(), 'Anybody?');

    api.answer({ [MESSAGES]: late.reply });
    // The changed state shows in the meter while the messages are still held back, which proves
    // that trying again asks for both.
    server.state = { ...server.state, bad_xp: 7 };
    await fireEvent.press(screen.getByText('Try Again'));
    await pass(100);
    expect(screen.getByText(/^Theo seems hurt/)).toBeVisible();
    expect(composer()).toHaveDisplayValue('Anybody?');
    const page = await server.getMessages('m', {});
    await happen(() => late.send(page));
    expect(screen.getByText('Hi')).toBeVisible();
    expect(screen.getByText('Beginning of conversation')).toBeVisible();
  });

  test('it goes to its newest end for what the player sends, and once when asked to', async () => {
    const scroll = jest.spyOn(VirtualizedList.prototype, 'scrollToOffset');
    // Leaving and returning gives the screen its focus back, the moment at which a request to
    // scroll is carried out.
    const lookElsewhere = async () => {
      await happen(() => navigationService.navigate('Settings'));
      await happen(() => navigationRef.goBack());
    };
    await open();
    server.say('character');
    await lookElsewhere();
    expect(scroll).not.toHaveBeenCalled();

    // Asked for once and used up by the first return; the second return must not scroll again, so
    // the count stays at 1.
    requestScrollToNewest();
    await lookElsewhere();
    await lookElsewhere();
    expect(scroll).toHaveBeenCalledTimes(1);

    await fireEvent.changeText(composer(), 'Hello');
    await fireEvent.press(screen.getByTestId('chat-send-button'));
    await pass(1000);
    expect(scroll).toHaveBeenCalledTimes(2);
  });
});

test('a screen reader says each answer once as it comes, and nothing that was there', async () => {
  const spoken: string[] = [];
  const listen = async (ms: number) => {
    for (let at = 0; at < ms; at += 500) {
      await pass(500);
      const words = screen.getByTestId('spoken-news').props.accessibilityLabel;
      if (words && words !== spoken.at(-1)) spoken.push(words);
    }
    // Empties the list as it returns it. Words still standing in the label would thus be reported
    // again, so the expectations also show that it was cleared in between.
    return spoken.splice(0);
  };
  const say = async (text: string, replies: string[], delivery_delays: number[]) => {
    // One delay in milliseconds for each reply: after 5 seconds of listening the third, due after
    // 9, is still to come.
    server.onSend = async () => server.answer(text, replies, { delivery_delays });
    await fireEvent.changeText(composer(), text);
    await fireEvent.press(screen.getByTestId('chat-send-button'));
  };
  await open();
  expect(await listen(5000)).toEqual([]);
  await say('Hello', ['One', '*waves* Two', 'Three'], [0, 1000, 9000]);
  // The invitation to notifications lies over them at first.
  expect(await listen(5000)).toEqual(['waves Two']);
  // They overtake the last words, which show at once.
  await say('And?', ['Four'], [5000]);
  expect(await listen(9000)).toEqual(['Three', 'Four']);
  server.say('character', { text: 'Listen' });
  server.say('character', { type: 'audio', contents: { text: 'For your ears' } });
  server.say('character', { text: 'And?' });
  // No time passes here, or the news might be spoken before listen() begins.
  await happen(() => foregroundCoordinator.triggerForeground(), 0);
  // News that comes together is said in one go. A voice note is just called a new message, and
  // Theo's words count even though the player said the same before.
  expect(await listen(5000)).toEqual(['Listen, New message, And?']);
});

test('after midnight a message is of yesterday, seen all night or at the return in the morning', async () => {
  // Local time, so the 11 minutes cross midnight in any time zone.
  jest.setSystemTime(new Date(2030, 0, 1, 23, 50));
  // Begun again, because the first chat's message carries the time before the clock was set.
  server = FakeChat.begun();
  await open();
  const time = () => within(screen.getByTestId('chat-message-0')).queryByText(/^Yesterday, /);
  expect(time()).toBeNull();
  await pass(11 * 60_000);
  expect(time()).toBeVisible();

  // Moves the clock without running timers, as if the phone had slept; the return alone has to
  // correct the label. Two days on, the date stands in place of yesterday.
  jest.setSystemTime(new Date(2030, 0, 3, 8));
  await comeBack();
  expect(time()).toBeNull();
  expect(screen.getByText(/^Jan 1, /)).toBeVisible();
});

test('a message offers its actions only once the server has it', async () => {
  // The answer takes 5 seconds. The first long press comes 1 second after sending, the second
  // after 7.
  server.onSend = (text) => wait(5000).then(() => server.answer(text, []));
  await open();
  await fireEvent.changeText(composer(), 'Hello');
  await fireEvent.press(screen.getByTestId('chat-send-button'));
  const offered = [];
  for (const ms of [1000, 5000]) {
    await pass(ms);
    await fireEvent(screen.getByText('Hello'), 'longPress');
    await pass(1000);
    offered.push(screen.queryByText('Copy') !== null);
  }
  expect(offered).toEqual([false, true]);
});

test('strain shows until the relationship breaks, and then only an apology can be sent', async () => {
  Object.assign(server.state, { bad_xp: 7, apology_cost: 100 });
  await open();
  expect(screen.getByText(/^Theo seems hurt/)).toBeVisible();

  server.state = { ...server.state, state: 'broken' };
  await comeBack();
  expect(screen.getByText('Theo has ended your relationship')).toBeVisible();
  expect(screen.queryByText(/^Theo seems hurt/)).toBeNull();
  expect(screen.queryByTestId('chat-message-input')).toBeNull();
  expect(screen.getByTestId('chat-apology-button')).toHaveTextContent(/100/);
  expect(list()).toHaveStyle({ opacity: 0.5 });
});

test.each([
  ['in their time', () => pass(5000)],
  ['at once, at a return to the app', comeBack],
])('last words come %s, and only then their outcome, though nobody can write', async (_, hear) => {
  server.onSend = async (text) => {
    // The state breaks with the sending, before the replies are heard. The apology button shows
    // that the screen knows it, while both notices have to wait for the last word.
    server.state = { ...server.state, state: 'broken', stamina: resting() };
    return server.answer(text, ['Enough', 'Goodbye'], { delivery_delays: [0, 5000] });
  };
  const told = () =>
    ['Theo has ended your relationship', 'Theo went offline'].filter((text) =>
      screen.queryByText(text),
    );
  await open();
  await fireEvent.changeText(composer(), 'You again');
  await fireEvent.press(screen.getByTestId('chat-send-button'));
  await pass(1000);
  expect(told()).toEqual([]);
  expect(screen.getByTestId('chat-apology-button')).toBeVisible();
  await hear();
  expect(screen.getByText('Goodbye')).toBeVisible();
  expect(told()).toHaveLength(2);
});

test('a date that an answer proposes can be entered, though the state that came along is older', async () => {
  server.onSend = async (text) => {
    // Kept from before the date exists, so the answer carries a state without it and names the
    // date only in pending_date. The button has to rest on the newer state.
    const match_state = server.state;
    const picnic = { date_instance_id: 7, title: 'Picnic', setting: 'A meadow', current_turn: 0 };
    server.state = { ...match_state, active_date: { ...picnic, has_entered: false } };
    const pending_date = { date_instance_id: 7 };
    return server.answer(text, ['Picnic?'], { match_state, pending_date });
  };
  await open();
  await fireEvent.changeText(composer(), 'Hello');
  await fireEvent.press(screen.getByTestId('chat-send-button'));
  await pass(1000);
  expect(screen.getByText('Enter Date')).toBeVisible();
});

test('a date that a late answer brings is planned once that answer is there', async () => {
  const pending_date = { date_instance_id: 7, status: 'pending', character_name: 'Theo' };
  server.state.stamina = resting();
  server.onSend = async (text) => {
    api.answer({
      'GET /api/matches/m/date/status': { pending_date },
      'GET /api/matches/m/date/pending': { has_pending_date: true, ...pending_date },
    });
    // Marked as delayed and without any reply: the date is known already, but planning must not
    // show until Theo's message arrives.
    return server.answer(text, [], { generation_metadata: { delayed: true }, pending_date });
  };
  await open();
  await fireEvent.changeText(composer(), 'Hello');
  await fireEvent.press(screen.getByTestId('chat-send-button'));
  await pass(5000);
  const isPlanning = () => screen.queryByTestId('typing-indicator') !== null;
  expect(isPlanning()).toBe(false);
  server.say('character');
  // Long enough for the screen to find the late message by itself, without a return to the app.
  await pass(13 * 60_000);
  expect(isPlanning()).toBe(true);
});

test('the meter and the tired banner make room for the keyboard', async () => {
  Object.assign(server.state, { bad_xp: 7, stamina: resting() });
  await open();
  // Counts the meter and the buttons in the banner. The banner itself has to stay, as getByTestId
  // throws without it.
  const roomy = () => [
    screen.queryAllByText(/^Theo seems hurt/).length,
    within(screen.getByTestId('chat-tired-banner')).queryAllByRole('button').length,
  ];
  await happen(() => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: {} }));
  expect(roomy()).toEqual([0, 0]);
  await happen(() => DeviceEventEmitter.emit('keyboardDidHide', {}));
  expect(roomy()).toEqual([1, 1]);
});

// With null the reply to the purchase can't say that Theo is awake, so the screen has to learn it
// from the state.
test.each([
  ['under its own header', false, AWAKE],
  ['beside the list, where no gauge fills', true, AWAKE],
  ['though its reply tells of no stamina', false, null],
  ['beside the list, though its reply tells of none', true, null],
])('a paid wake-up is announced and ends the banner %s', async (_, isInline, stamina) => {
  server.state.stamina = resting();
  api.answer({
    'POST /api/matches/m/stamina/refill': () => {
      server.state.stamina = AWAKE;
      return { stamina, gem_balance: 450 };
    },
  });
  await open(THEO, () => <ChatDetailScreen {...THEO} isInline={isInline} />);
  expect(screen.queryAllByLabelText('Theo is Offline')).toHaveLength(isInline ? 0 : 1);

  await fireEvent.press(within(screen.getByTestId('chat-tired-banner')).getByRole('button'));
  for (const step of [100, 800, 800]) await pass(step);
  expect(screen.getByText('Theo is awake!')).toBeOnTheScreen();
  expect(screen.queryByTestId('chat-tired-banner')).toBeNull();
});

test('whoever is awake is not on sale, though the phone’s clock is behind', async () => {
  const FIVE_MINUTES = 300_000;
  const late = new Date(Date.now() + 36 * 60_000 + FIVE_MINUTES).toISOString();
  // A phone 5 minutes behind takes a full recovery in 36 minutes for one in 41. After 11 minutes
  // it still counts about 30, where 25 are left.
  server.state.stamina = { ...resting(), stamina_full_at: late };
  await open();
  await pass(11 * 60_000);
  expect(screen.getByTestId('chat-tired-banner')).toBeVisible();

  server.state = { ...server.state, stamina: { ...AWAKE, current: 3 } };
  for (const step of [60_000, 1000, 1000]) await pass(step);
  expect(screen.queryByTestId('chat-tired-banner')).toBeNull();
});

test('beside the list, a refill that is too small to wake can be followed by another', async () => {
  const REFILL = 'POST /api/matches/m/stamina/refill';
  server.state.stamina = resting();
  // Still resting with 2 points, so the banner stays and its button has to work again after each
  // reply.
  api.answer({ [REFILL]: { stamina: { ...resting(), current: 2 }, gem_balance: 450 } });
  await open(THEO, () => <ChatDetailScreen {...THEO} isInline />);

  for (const refills of [1, 2]) {
    await fireEvent.press(within(screen.getByTestId('chat-tired-banner')).getByRole('button'));
    await pass(1000);
    expect(api.askedFor(REFILL)).toHaveLength(refills);
  }
  expect(screen.queryByText('Theo is awake!')).toBeNull();
});

test('neither a level nor a presence shows before the true one', async () => {
  const late = lateReply();
  api.answer({ [STATE]: late.reply });
  await open();
  expect(screen.queryByTestId('xp-progress-status')).toBeNull();
  expect(screen.queryByLabelText(/^Theo is (On|Off)line$/)).toBeNull();
  // Set while the reply is held back, so the first presence to show must be Offline.
  server.state.stamina = resting();
  await happen(() => late.send({ ...server.state, relationship_level: 4, relationship_xp: 250 }));
  expect(screen.getByLabelText('Level 4, 250 XP')).toBeTruthy();
  expect(screen.getByLabelText('Theo is Offline')).toBeVisible();
});

test('a date that was too dear is offered as soon as the gems are there', async () => {
  await wallet.become({ gemBalance: 45 });
  api.answer({
    'GET /api/matches/m/date/status': () => {
      // Judged by the wallet at each request: 45 gems are too few for 50, and 55 are enough.
      const can_request_date = wallet.get().gemBalance >= 50;
      const request_blocked_reason = can_request_date ? null : 'insufficient_gems';
      return { can_request_date, request_blocked_reason, gem_cost: 50 };
    },
  });
  await open();
  await fireEvent.press(screen.getByTestId('action-menu-button'));
  await pass(500);
  expect(screen.getByLabelText('Request Date for 50 gems. Tap to see options.')).toBeTruthy();
  await happen(() => wallet.updateGemBalance(55));
  // Texts match whole, so the hint to see the options must be gone.
  expect(screen.getByLabelText('Request Date for 50 gems')).toBeTruthy();
});
