/*
 * Runs the chat's actions (purchases, uploads, wake-ups, apologies, composing, reacting and
 * reporting) against a fake server on fake time. Each test opens a real screen inside its
 * providers, scripts replies by route, taps buttons by their label, and then compares three
 * things: the requests made, what the player was told, and the state of chat and wallet. The
 * server object holds what has really happened, while the scripted reply decides what the app
 * hears of it, so the two can be made to disagree. The module-level variables are set anew before
 * each test, and the chat is filled in once the screen is mounted.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Profiler, useEffect } from 'react';
import { Alert } from 'react-native';

import { StorageService } from '@/api/storage';
import { TokenRefreshService } from '@/api/tokenRefresh';
import type { AuthResponse } from '@/api/types';
import { modalCoordinator } from '@/core/modalCoordinator';
import { ModalId } from '@/core/modalIds';
import { navigationService } from '@/core/navigation';
import { Store, useStore } from '@/core/Store';
import { wait } from '@/core/timeLimit';
import { clipboard } from '@/platform/clipboard';
import { settings } from '@/platform/settings';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type Asked, type FakeApi } from '@/testing/fakeApi';
import { silence, unreachable } from '@/testing/fakeNetwork';
import { havePhoto } from '@/testing/photos';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { toastHost } from '@/ui/toastHost';

import { Composer } from '../composer/Composer';
import { AWAKE, FakeChat, resting, THEO } from '../conversation/fakeChat';
import { ApologyButton, ApologyPrompt } from '../detail/Apology';
import { useChatContext, type Chat } from '../detail/ChatContext';
import { ChatProvider } from '../detail/ChatProvider';
import { MessageActions } from '../detail/MessageActions';
import { TiredBanner } from '../detail/TiredBanner';
import { ChatSession } from '../fakeSession';
import { getMatchState } from '../matchState';
import type { ChatMessage } from '../types';

const PHOTO = 'POST /api/matches/m/chat/upload-photo';
const SELFIE = 'POST /api/matches/m/chat/couple-selfie';
const REFILL = 'POST /api/matches/m/stamina/refill';
const APOLOGY = 'POST /api/matches/m/apology';
const MESSAGES = 'GET /api/matches/m/chat/messages';
const SUGGEST = 'POST /api/matches/m/chat/suggest';

const Stack = createNativeStackNavigator();
/**
 * Switches the chat on and off inside a screen that stays mounted, which is how tests leave the
 * chat and come back.
 */
const place = new Store({ isInChat: true });
/**
 * Counts the renders of everything beside the composer, which sits outside the profiler.
 */
const drawn = jest.fn();
let api: FakeApi;
let server: FakeChat;
let wallet: TestWallet;
let chat: Chat;
/**
 * The balance as the server has it. The wallet holds the app's own idea of it, and the two differ
 * as long as a reply is lost.
 */
let gems: number;
/** Alerts and toasts, as "title: text". */
let told: string[];

/**
 * Each entry is a function, so a reply is made from the server's state at the time of the request.
 * Tests also cut these routes together and pass the object to api.answer again to restore them.
 */
const READS = {
  'GET /api/matches/m/state': () => server.state,
  'GET /api/matches/m/stamina': () => server.getMatchStamina(),
  [MESSAGES]: () => server.getMessages('m', {}),
};

function Actions() {
  const found = useChatContext();
  // Hands the current context to the tests. The void keeps the effect from returning the chat,
  // which React would take for a cleanup function.
  useEffect(() => void (chat = found), [found]);
  return (
    <>
      <Composer />
      <Profiler id="others" onRender={drawn}>
        <TiredBanner />
        <ApologyButton />
        <ApologyPrompt />
        <MessageActions />
      </Profiler>
    </>
  );
}

const Screen = () =>
  useStore(place, ({ isInChat }) => isInChat) && (
    <ChatProvider match={THEO}>
      <Actions />
    </ChatProvider>
  );

async function open(state: Partial<FakeChat['state']> = {}) {
  // The state has to be in place before the render, because the first reads go out with it.
  Object.assign(server.state, state);
  await render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Chat" component={Screen} />
      </Stack.Navigator>
    </NavigationContainer>,
    providers({ wallet, inner: ChatSession }),
  );
  await pass(100);
}

/** Lets a modal that was asked for appear, as the platform would report it. */
async function settle(ms = 800) {
  await pass(ms);
  // The event goes to every modal in the tree, so one that is already open gets it again.
  for (const modal of screen.container.queryAll(({ type }) => type === 'Modal')) {
    await fireEvent(modal, 'show');
  }
}

const button = (name: string | RegExp) => screen.getByRole('button', { name });
async function tap(...names: (string | RegExp)[]) {
  // A name is looked up only after the tap before it has settled, so it may belong to a menu which
  // that tap opens.
  for (const name of names) {
    await fireEvent.press(button(name));
    await settle();
  }
}

/** Both taps land before anything is drawn again. */
async function doubleTap(name: string | RegExp) {
  // The handler is taken once and called twice within one act. Both calls thus run the same
  // closure, and a button that the first call disables does not stop the second. Only a guard that
  // works without a new render can pass this.
  const { onClick } = button(name).props;
  await act(() => [0, 1].forEach(() => onClick({ currentTarget: 1, target: 1, nativeEvent: {} })));
  await settle();
}

const field = () => screen.getByTestId('chat-message-input');
/**
 * Messages are kept newest first.
 */
const newest = () => chat.messages.get()[0];
async function setInChat(isInChat: boolean) {
  await act(() => place.set({ isInChat }));
  await pass(100);
}

beforeEach(async () => {
  jest.useFakeTimers();
  // The conversation begins with one message, whose id is 1 and whose text is "Hi". Later ids and
  // lengths in the tests count from it.
  server = FakeChat.begun();
  gems = 300;
  wallet = new TestWallet({ gemBalance: gems });
  told = [];
  // The store outlives a test, and one that ended outside the chat would leave the next without a
  // screen.
  place.set({ isInChat: true });
  havePhoto();
  jest
    .spyOn(Alert, 'alert')
    .mockImplementation((title, text) => void told.push(`${title}: ${text}`));
  jest
    .spyOn(toastHost, 'show')
    .mockImplementation(({ text1, text2 }) => void told.push(`${text1}: ${text2}`));
  api = fakeApi({
    ...READS,
    'POST /api/matches/m/chat/mark_read': {},
    'POST /api/feedback': {},
    'GET /api/matches': { chats: [] },
    'GET /api/notifications': { notifications: [], unread_count: 0 },
    'GET /api/users/me/state': () => ({ gem_balance: gems, global_level: 1, global_xp: 0 }),
    'GET /api/check-in/status': { enabled: true, inventory: {} },
  });
  // The wallet learns here that there are no free refills, which differs from not having asked
  // yet. Wake-ups depend on that difference.
  await wallet.refreshDailyCheckIn();
});
afterEach(async () => {
  // Lets timers that are still pending run out while the mocks are in place.
  await pass(4000);
  jest.restoreAllMocks();
});

/**
 * Lowers the server's balance as a side effect, so each call is one more charge: with 300 gems,
 * charge(15) replies 285 and a second call 270.
 */
const charge = (price: number) => ({ gem_balance: (gems -= price) });

/** `act` is the server's side of the purchase, and gives its reply. */
const PURCHASES = [
  {
    what: 'a photo',
    route: PHOTO,
    price: 15,
    lead: ['More actions', /Send Image/],
    pay: /Send photo for 15/,
    failure: /^Upload Failed: Couldn't send your photo/,
    act() {
      // What the server stores has no local_uri.
      const contents = { text: null, processing: true };
      const stored = server.say('user', { type: 'image', contents });
      return { message_id: stored.message_id, ...charge(15) };
    },
    // The id can only come from the server and the local_uri only from the app, so both together
    // show that the stored message was joined with the photo already on screen.
    hasEffect: () => newest()?.message_id === 2 && newest()?.contents.local_uri !== undefined,
  },
  {
    what: 'a couple selfie',
    route: SELFIE,
    price: 199,
    lead: ['More actions', /Couple Selfie/, 'Choose from library'],
    pay: /Send photo for 199/,
    failure: /^Couple Selfie Failed: Couldn't generate/,
    act() {
      const contents = { couple_selfie: true, status: 'generating' } as const;
      server.say('character', { type: 'image', contents });
      // This reply tells the balance but no message, so the selfie has to be found by reading the
      // messages.
      return charge(199);
    },
    hasEffect: () => newest()?.contents.couple_selfie === true,
  },
  {
    what: 'a wake-up',
    route: REFILL,
    price: 50,
    // A function, so that resting() is worked out when the chat is opened and not when the table
    // is built.
    state: () => ({ stamina: resting() }),
    lead: [],
    pay: /Bring Theo back for 50/,
    failure: /^Wake Up Failed/,
    act() {
      server.state.stamina = AWAKE;
      return { stamina: AWAKE, ...charge(50) };
    },
    hasEffect: () => field().props.placeholder === 'Type a message...',
  },
  {
    what: 'an apology',
    route: APOLOGY,
    price: 300,
    // The price is the whole balance, so this purchase ends at 0 gems.
    state: () => ({ state: 'broken' as const, apology_cost: 300 }),
    lead: [/Send Apology/],
    pay: /Confirm apology for 300/,
    failure: /^Apology Failed/,
    act() {
      // The state changes before the reply is put together, because match_state is taken from it.
      server.state.state = 'active';
      return { ...server.answer('Sorry', ['Fine']), match_state: server.state, ...charge(300) };
    },
    hasEffect: () => newest()?.contents.text === 'Fine',
  },
] as const;

describe.each(PURCHASES)('$what', (purchase) => {
  const { route, price, lead, pay, failure, hasEffect } = purchase;
  // A restored relationship is announced after a successful apology, so that notice does not count
  // as a complaint.
  const complaints = () => told.filter((text) => !text.startsWith('Relationship Restored'));
  async function buy(answer: () => object | Promise<object>) {
    await open('state' in purchase ? purchase.state() : {});
    // Set only after the chat has opened. Every test that goes through here ends in a double tap,
    // so a purchase made twice would show in any of them.
    api.answer({ [route]: answer });
    await tap(...lead);
    await doubleTap(pay);
  }
  function expectBought() {
    expect(api.askedFor(route)).toHaveLength(1);
    expect(wallet.get().gemBalance).toBe(300 - price);
    expect(complaints()).toEqual([]);
    // After the apology the balance is 0 and the price 300. A check of the price against the new
    // balance would bring this text up although the purchase went through.
    expect(screen.queryByText('Need more gems')).toBeNull();
    expect(hasEffect()).toBe(true);
  }

  test('is paid once for a double tap', async () => {
    await buy(purchase.act);
    expectBought();
  });

  test('is no failure when only the read after it fails', async () => {
    await buy(() => {
      // The read is cut before the purchase is made, so the app hears that it has paid but can not
      // fetch the result at once.
      api.answer({ [MESSAGES]: unreachable });
      return purchase.act();
    });
    api.answer({ [MESSAGES]: () => server.getMessages('m', {}) });
    await pass(15_000);
    expectBought();
  });

  test('is no failure when only its reply is lost', async () => {
    // The purchase happens on the server, and then its reply fails. The app can learn of it only
    // by looking at what the server has.
    await buy(() => purchase.act() && unreachable());
    expectBought();
  });

  test('shows by itself once a connection is back that broke right after it was paid', async () => {
    await buy(() => {
      purchase.act();
      // With the reads cut as well, the look for the purchase fails too, and the outcome stays
      // open until they are back.
      Object.keys(READS).forEach((read) => api.answer({ [read]: unreachable }));
      return unreachable();
    });
    await pass(30_000);
    // Without a connection the purchase must not pass for arrived, however long it takes.
    expect(hasEffect()).toBe(false);
    api.answer(READS);
    await pass(10_000);
    expect(chat.messages.newestId).toBe(server.ids()[0]);
    expect(getMatchState(chat.cache, 'm')).toMatchObject(server.state);
    // The reply with the balance was lost, so the new figure has to come from the read of the
    // user's state, which is not among the routes that were cut.
    expect(wallet.get().gemBalance).toBe(300 - price);
  });

  // A photo that is sent again is another photo.
  if (route !== PHOTO) {
    test('is not paid for twice by who tries again as soon as the connection is back', async () => {
      // Leaves enough for a second and a third purchase, so that lack of gems is not what prevents
      // them. For the wake-up that is 150 gems: 100 are left if it is paid once, 50 if twice.
      gems = 3 * price;
      wallet.set({ gemBalance: gems });
      await buy(() => {
        purchase.act();
        Object.keys(READS).forEach((read) => api.answer({ [read]: unreachable }));
        return unreachable();
      });
      // From here on a second request would succeed and charge again, so the app has to find the
      // first purchase before it sends another.
      api.answer({ ...READS, [route]: purchase.act });
      await tap(...lead, pay);
      expect(api.askedFor(route)).toHaveLength(1);
      expect(hasEffect()).toBe(true);
      expect(wallet.get().gemBalance).toBe(2 * price);
    });
  }

  test('fails, and leaves nothing behind, when it never reached the server', async () => {
    await buy(unreachable);
    expect(told).toEqual([expect.stringMatching(failure)]);
    // Only the opening message is left, so a photo that was shown ahead of its reply has to be
    // taken away again.
    expect(chat.messages.get()).toHaveLength(1);
    expect(wallet.get().gemBalance).toBe(300);
  });

  test('can not be bought again by leaving and coming back, and arrives all the same', async () => {
    const late = lateReply();
    await buy(late.reply);
    await setInChat(false);
    await setInChat(true);
    // On return a button may be gone or still there. Whatever is there gets pressed, and none of
    // it may lead to a second request.
    for (const name of [...lead, pay]) {
      if (screen.queryByRole('button', { name })) await tap(name);
    }
    // The server acts only now, after the chat was left and opened again, so the result has to
    // reach a screen that did not ask for it.
    late.send(purchase.act());
    await settle();
    expectBought();
  });

  test('tells nobody and asks nothing after a sign-out', async () => {
    await buy(silence);
    await setInChat(false);
    // Counts just the calls about matches and the user, since signing out may make calls of its
    // own.
    const ours = () => api.calls().filter((call) => /matches|users/.test(call));
    const before = ours();
    await act(() => StorageService.clearAuth('logout'));
    await pass(1000);
    expect(told).toEqual([]);
    expect(ours()).toEqual(before);
  });
});

describe('an upload', () => {
  const [photo, selfie] = PURCHASES;

  test('shows at once, leaves the draft alone, and is sent again with a new token and its old key', async () => {
    jest
      .spyOn(TokenRefreshService, 'refreshToken')
      .mockResolvedValue({ access_token: 'new' } as AuthResponse);
    const late = lateReply();
    const isRenewed = ({ headers }: Asked) => headers.get('Authorization') === 'Bearer new';
    await open();
    // The first try is refused for its token. The second, with the renewed one, is held back so
    // that the photo can be seen while it is being sent.
    api.answer({ [PHOTO]: (asked) => (isRenewed(asked) ? late.reply() : refusal(401)) });
    await fireEvent.changeText(field(), 'Half a thought');
    await tap(...photo.lead);
    // One space, 198 letters and an emoji of two code units make 201. The caption expected below
    // is the 198 letters alone: no leading space, and no half of an emoji cut in two.
    await fireEvent.changeText(screen.getByLabelText('Caption'), ` ${'a'.repeat(198)}😀`);
    await tap(photo.pay);

    const caption = 'a'.repeat(198);
    expect(newest()?.contents).toEqual({ local_uri: 'file:///photo.jpg', sending: true, caption });
    late.send(photo.act());
    await settle();
    const sent = api.askedFor(PHOTO);
    const keys = sent.map(({ headers }) => headers.get('X-Idempotency-Key'));
    // Both tries carry the same key, by which a server can tell a repeated request from a new
    // photo.
    expect(keys).toEqual([expect.stringMatching(/^photo-send-m-\d+$/), keys[0]]);
    expect(sent[1]?.form).toEqual({ file: 'jpeg', caption });
    expect(field()).toHaveDisplayValue('Half a thought');
  });

  // A photo's refusal shows the server's detail, and a body that is not JSON falls back to a
  // general text. For the selfie, status 402 and 403 have texts of their own, so the detail "x" is
  // not shown.
  test.each([
    [photo, refusal(400, { detail: 'Too dark' }), 'Upload Failed: Too dark'],
    [photo, new Response('<html>', { status: 413 }), 'Upload Failed: Upload failed'],
    [selfie, refusal(402, { detail: 'x' }), 'Couple Selfie Failed: Not enough gems'],
    [selfie, refusal(403), 'Couple Selfie Failed: No active match with this character'],
  ])('that is refused says why (%#)', async ({ route, lead, pay }, reply, text) => {
    await open();
    api.answer({ [route]: reply });
    await tap(...lead, pay);
    expect(told).toEqual([text]);
    const key = api.askedFor(route)[0]?.headers.get('X-Idempotency-Key');
    expect(key).toMatch(/^(photo-send|couple-selfie)-m-\d+$/);
  });

  test('that fails is not taken for an older selfie which a late history brings', async () => {
    const contents = { couple_selfie: true, status: 'ready' } as const;
    server.say('character', { type: 'image', contents });
    // The older selfie is on the server, but the history that holds it can not be read while the
    // chat opens. It first turns up after the refused purchase, just when the app may be looking
    // for a new selfie, and must not turn that failure into a success.
    api.answer({ [MESSAGES]: unreachable });
    await open();
    api.answer({ ...READS, [SELFIE]: refusal(500) });
    await tap(...selfie.lead, selfie.pay);
    expect(told.at(-1)).toMatch(/^Couple Selfie Failed/);
  });

  describe('after one that has arrived in a tunnel', () => {
    /** Its failure is told once the tunnel has swallowed the reply and the look for it. */
    async function loseFirst(meanwhile = async () => {}) {
      await open();
      api.answer({
        [PHOTO]: async () => {
          // The upload stays under way for 5 seconds, while a tap settles in 800 ms, so meanwhile
          // runs before the reply is lost. The messages stay unreachable until a test restores
          // them.
          await wait(5000);
          api.answer({ [MESSAGES]: unreachable });
          return photo.act() && unreachable();
        },
      });
      await tap(...photo.lead, photo.pay);
      await meanwhile();
      await pass(5000);
      expect(told).toEqual([expect.stringMatching(photo.failure)]);
      // Leaves the second photo chosen and ready to be paid for.
      await tap(...photo.lead);
    }

    test.each([
      ['in the same visit', async () => {}],
      ['in another visit', () => setInChat(false).then(() => setInChat(true))],
    ])('and never does so itself is told as failed %s', async (_, meanwhile) => {
      await loseFirst(meanwhile);
      api.answer({ ...READS, [PHOTO]: unreachable });
      await tap(photo.pay);
      expect(told).toHaveLength(2);
      // The two are the opening message and the first photo, which did arrive. It comes from the
      // server without a local_uri, and it must not be taken for proof that the second photo was
      // sent.
      expect(chat.messages.get()).toHaveLength(2);
      expect(newest()?.contents.local_uri).toBeUndefined();
    });

    test('shows at once, and goes out when the server has told what it has', async () => {
      const look = lateReply();
      await loseFirst();
      api.answer({ [MESSAGES]: look.reply, [PHOTO]: photo.act });
      await tap(photo.pay);
      expect(newest()?.contents.sending).toBe(true);
      // Still just the first upload. The second is on screen but waits for the messages to be
      // read, because only they tell which photos the server already has.
      expect(api.askedFor(PHOTO)).toHaveLength(1);

      look.send(await server.getMessages('m', {}));
      api.answer(READS);
      await settle();
      // The first photo has id 2, so id 3 shows that the second was stored as a message of its
      // own.
      expect(newest()).toMatchObject({ message_id: 3, contents: { local_uri: expect.anything() } });
      expect(told).toHaveLength(1);
    });

    test('is not sold as long as that can not be read', async () => {
      await loseFirst();
      // The upload itself would succeed now. It must still not go out, because the messages can
      // not be read and the first photo's fate is unknown.
      api.answer({ [PHOTO]: photo.act });
      await tap(photo.pay);
      expect(api.askedFor(PHOTO)).toHaveLength(1);
      expect(told).toHaveLength(2);
    });
  });

  test('does not send the draft when a second tap falls on the button below its own', async () => {
    await open();
    api.answer({ [SELFIE]: silence });
    await fireEvent.changeText(field(), 'Half a thought');
    await tap(...selfie.lead);
    // Pressed without settling, so that the next tap follows at once, as the second half of a
    // double tap would.
    await fireEvent.press(button(selfie.pay));
    await tap('Send message');
    expect(api.askedFor('POST /api/matches/m/chat/send')).toEqual([]);
  });

  test('blames the connection when the token could not be renewed for lack of one', async () => {
    await open();
    // No valid token can be had, yet the old one is still stored, so the player is not signed out
    // and should read the ordinary upload failure.
    jest.spyOn(TokenRefreshService, 'getValidAccessToken').mockResolvedValue(null);
    jest.spyOn(StorageService, 'getAccessToken').mockResolvedValue('old');
    api.answer({ [PHOTO]: unreachable });
    await tap(...photo.lead, photo.pay);
    expect(told).toEqual([expect.stringMatching(photo.failure)]);
  });

  test('that hangs is given up after two minutes', async () => {
    await open();
    api.answer({ [PHOTO]: silence });
    await tap(...photo.lead, photo.pay);
    // The tap on pay has already let 800 ms go by. That makes 118,800 ms here, short of the
    // 120,000 allowed, and 120,800 after the next step.
    await pass(118_000);
    expect(told).toEqual([]);
    await pass(2000);
    expect(told).toEqual([expect.stringMatching(photo.failure)]);
  });
});

describe('a wake-up', () => {
  const wakeUp = PURCHASES[2];
  const holding = (stamina_refill: number) => ({
    'GET /api/check-in/status': { enabled: true, inventory: { stamina_refill } },
  });
  async function openHolding(refills: number) {
    api.answer(holding(refills));
    // The wallet has to know its refills before the chat opens, since they decide what the button
    // offers.
    await wallet.refreshDailyCheckIn();
    await open(wakeUp.state());
  }

  // With 79 gems known and 80 needed, the shortfall is shown and no request is made. A balance of
  // 0 that has not been loaded yet says nothing, so there the server is asked.
  test.each([
    { gemBalance: 79, hasLoaded: true, asks: 0 },
    { gemBalance: 0, hasLoaded: false, asks: 1 },
  ])('for which the server wants 80 gems, with %j', async ({ asks, ...held }) => {
    wallet.set(held);
    await open({ stamina: { ...resting(), refill_cost_gems: 80 } });
    api.answer({ [REFILL]: wakeUp.act });
    await tap(/Bring Theo back for 80/);
    expect(api.askedFor(REFILL)).toHaveLength(asks);
    expect(screen.queryAllByText(/You need 80 gems to bring Theo back/)).toHaveLength(1 - asks);
  });

  test('takes a free refill first, and no second one while the gauge fills', async () => {
    // A message still without an answer, so that typing can be seen to start when Theo wakes.
    server.say('user');
    await openHolding(2);
    api.answer({ [REFILL]: wakeUp.act });
    await tap(/free refill/);
    await fireEvent.press(button(/free refill/));
    await pass(100);
    expect(api.askedFor(REFILL).map(({ body }) => body)).toEqual([{ pay_with: 'credit' }]);
    expect(chat.typing.get().isTyping).toBe(true);
    // The gauge is still filling, and until that is over the chat does not show him as awake.
    expect(chat.waking.get()).toMatchObject({ isRefilling: true, isAwakeShown: false });
  });

  test('names no price while the last free refill works, but at the next rest', async () => {
    await openHolding(1);
    api.answer({ [REFILL]: wakeUp.act, ...holding(0) });
    await tap(/free refill/);
    expect(button(/free refill/)).toBeDisabled();
    // Tells that the gauge has finished. The wallet may know by now that no refill is left, but
    // the button must not turn into a price before the next rest.
    await act(() => chat.waking.refillShown());
    expect(button(/free refill/)).toBeDisabled();
    await pass(500);
    server.state.stamina = resting();
    await act(() => chat.relationship.loadMatchState());
    await pass(100);
    expect(button(wakeUp.pay)).toBeEnabled();
  });

  test('is not on offer again while the stamina is read that its reply left out', async () => {
    const late = lateReply();
    await open(wakeUp.state());
    api.answer({
      // The server has Theo awake and the gems taken, but the reply leaves his stamina out, so a
      // separate read has to bring it.
      [REFILL]: () => ({ ...wakeUp.act(), stamina: null }),
      'GET /api/matches/m/stamina': late.reply,
    });
    await tap(wakeUp.pay);
    await act(() => chat.waking.refillShown());
    expect(button(wakeUp.pay)).toBeDisabled();
    late.send(server.state.stamina!);
    await pass(100);
    expect(wakeUp.hasEffect()).toBe(true);
  });

  test('is not paid again when its reply tells of no stamina and the read after it is lost', async () => {
    await open(wakeUp.state());
    api.answer({
      [REFILL]: () => {
        Object.keys(READS).forEach((read) => api.answer({ [read]: unreachable }));
        return { ...wakeUp.act(), stamina: null };
      },
    });
    await tap(wakeUp.pay);
    await act(() => chat.waking.refillShown());
    expect(told).toEqual([]);
    // The chat still shows him at rest, so the button can be pressed again. The first payment is
    // known to have gone through, and this tap must not send another.
    await tap(wakeUp.pay);
    api.answer(READS);
    await pass(30_000);
    expect(api.askedFor(REFILL)).toHaveLength(1);
    expect(wakeUp.hasEffect()).toBe(true);
  });

  test('can be paid with gems once the server has no free refill left', async () => {
    await openHolding(1);
    api.answer({ [REFILL]: refusal(409), ...holding(0) });
    await tap(/free refill/);
    // The refused refill was free, so gems are not taken in its place. The player is offered the
    // price and has to tap again.
    expect(button(wakeUp.pay)).toBeEnabled();
  });

  test('takes no gems while the free refill of a lost try may still be there', async () => {
    await openHolding(1);
    const paths = [REFILL, ...Object.keys(READS), ...Object.keys(holding(1))];
    paths.forEach((path) => api.answer({ [path]: unreachable }));
    await tap(/free refill/);
    // The inventory stays unreachable, so the wallet can not tell whether the lost try used up the
    // refill. Asking for the free one again costs nothing if it is still there.
    api.answer({ ...READS, [REFILL]: wakeUp.act });
    await tap(/bring Theo back/i);
    expect(api.askedFor(REFILL).at(-1)?.body).toEqual({ pay_with: 'credit' });
  });

  test.each([
    { answers: 'yes', refused: null, bodies: [{ pay_with: 'credit' }] },
    { answers: 'that none is left', refused: 409, bodies: [{ pay_with: 'credit' }, {}] },
    { answers: 'that it was asked too often', refused: 429, bodies: [{ pay_with: 'credit' }] },
  ])(
    'asks first for a free refill of which nobody has heard: the server says $answers',
    async ({ refused, bodies }) => {
      // A new wallet has not read its inventory, unlike the one that was set up before the test.
      wallet = new TestWallet({ gemBalance: gems });
      await open(wakeUp.state());
      api.answer({
        // Only a request for the free refill is refused. After 409 a second request with an empty
        // body pays with gems, while 429 leaves open whether a refill exists, so no gems may be
        // spent.
        [REFILL]: ({ body }) => (refused && body?.pay_with ? refusal(refused) : wakeUp.act()),
      });
      await tap(wakeUp.pay);
      expect(api.askedFor(REFILL).map(({ body }) => body)).toEqual(bodies);
      expect(wakeUp.hasEffect()).toBe(refused !== 429);
    },
  );

  test('takes the gems that were offered when the last free refill has gone meanwhile', async () => {
    await openHolding(1);
    // Another character is awake, and the wallet is yet to hear what is left.
    api.answer({ 'GET /api/check-in/status': unreachable });
    // Takes one refill off the wallet's count, while the read that would confirm the rest fails.
    await act(() => wallet.useItem('stamina_refill', Promise.resolve()));
    api.answer({ [REFILL]: ({ body }) => (body?.pay_with ? refusal(409) : wakeUp.act()) });
    await tap(wakeUp.pay);
    expect(told).toEqual([]);
    expect(wakeUp.hasEffect()).toBe(true);
  });
});

describe('an apology', () => {
  const apology = PURCHASES[3];

  test('is answered at the times that count from its reply', async () => {
    await open(apology.state());
    api.answer({
      [APOLOGY]: () => ({
        ...server.answer('Sorry', ['Hm', 'Fine']),
        delivery_delays: [1000, 3000],
      }),
    });
    await tap(...apology.lead);
    // Pressed without settling, because 800 ms spent here would shift the times below.
    await fireEvent.press(button(apology.pay));
    const seen = [];
    // The looks fall at 1490, 1510, 2990 and 3010 ms. The second answer is due 3000 ms after the
    // reply, not 3000 ms after the first answer.
    for (const ms of [1490, 20, 1480, 20]) {
      await pass(ms);
      seen.push(newest()?.contents.text);
    }
    expect(seen).toEqual(['Sorry', 'Hm', 'Hm', 'Fine']);
  });

  test('shows its price, not a shortfall, when the wallet hears of its charge first', async () => {
    await open(apology.state());
    api.answer({ [APOLOGY]: silence });
    await tap(...apology.lead, apology.pay);
    // The charge arrives by another way while the request is still open. Measured against 0 gems
    // the price of 300 would look out of reach, though it has just been paid.
    await wallet.become({ gemBalance: 0 });
    await settle();
    expect(button(apology.pay)).toBeBusy();
  });

  // These refusals come as ordinary replies with an error field. A shortfall names the server's
  // price, 400 instead of the 300 on the button, and leads to the store. The text of an unknown
  // error is not shown to the player.
  test.each([
    [{ error: 'insufficient_gems', required_gems: 400 }, /You need 400 gems/, [['Store']]],
    [{ error: 'match_not_broken', message: 'All is well.' }, /^Error: All is well.$/, []],
    [{ error: 'other', message: 'Secret' }, /^Error: Unable to send apology.$/, []],
  ])('is refused with %j', async (reply, text, tabs) => {
    const goTo = jest.spyOn(navigationService, 'navigateToTab');
    await open(apology.state());
    api.answer({ [APOLOGY]: reply });
    await tap(...apology.lead, apology.pay);
    expect(told).toEqual([expect.stringMatching(text)]);
    expect(goTo.mock.calls).toEqual(tabs);
  });
});

describe('the composer', () => {
  test('alone is drawn for a key, sends once, and takes back what was not sent', async () => {
    await open();
    api.answer({ 'POST /api/matches/m/chat/send': refusal(400, { detail: 'No.' }) });
    // Forgets the renders from opening the chat, so that only those caused by typing count.
    drawn.mockClear();
    await fireEvent.changeText(field(), 'Hello');
    expect(drawn).not.toHaveBeenCalled();
    await doubleTap('Send message');
    // One alert for two taps shows that the message was sent once.
    expect(told).toEqual(['Message Failed: No.']);
    expect(field()).toHaveDisplayValue('Hello');
  });

  test.each([
    ['a player who has left the chat', () => {}, ['Message Failed: No.']],
    ['nobody after a sign-out', () => StorageService.clearAuth('logout'), []],
  ])('tells %s of a message that has failed', async (_, end, alerts) => {
    const late = lateReply();
    await open();
    api.answer({ 'POST /api/matches/m/chat/send': late.reply });
    await fireEvent.changeText(field(), 'Hello');
    await tap('Send message');
    await setInChat(false);
    await act(end);
    late.send(refusal(400, { detail: 'No.' }));
    await settle();
    expect(told).toEqual(alerts);
    // The one read is from opening the chat. A failure that arrives after the player has left must
    // not start another.
    expect(api.askedFor(MESSAGES)).toHaveLength(1);
  });

  test('takes a suggestion, rests for two seconds, and keeps its text when the next fails', async () => {
    jest.replaceProperty(settings, 'enableSuggestReply', true);
    await open();
    api.answer({ [SUGGEST]: { suggestion: 'Coffee?' } });
    await tap('More actions');
    await doubleTap('Suggest Reply');
    expect(field()).toHaveDisplayValue('Coffee?');

    api.answer({ [SUGGEST]: refusal(400, { detail: 'No idea.' }) });
    // The suggestion was asked for at 0 ms. This tap comes after two settles, at 1600 ms, and
    // falls within the rest of 2000 ms. The tap after it comes at 2400 ms and is let through.
    await tap('More actions', 'Suggest Reply');
    expect(api.askedFor(SUGGEST)).toHaveLength(1);
    await tap('Suggest Reply');
    expect(told).toEqual(['Suggestion Error: No idea.']);
    expect(field()).toHaveDisplayValue('Coffee?');
  });
});

describe('a long press', () => {
  async function hold(message: Partial<ChatMessage> = {}) {
    await open();
    // Selects the message directly, as a long press would. The overrides go into the selected copy
    // and leave the one in the list as it is.
    await act(() => chat.prompts.set({ selectedMessage: { ...newest()!, ...message } }));
    await settle();
  }

  test('reacts once, with the exact emoji', async () => {
    const REACT = 'POST /api/matches/m/chat/messages/1/react';
    api.answer({ [REACT]: ({ body }) => ({ reactions: [body] }) });
    await hold();
    await doubleTap(/\u2764/);
    expect(api.askedFor(REACT)).toHaveLength(1);
    // The server echoes what it was sent, so this checks the request too: the heart has to keep
    // its variation selector, U+FE0F, without which it may be drawn as plain text.
    expect(newest()?.received_reactions).toEqual([{ emoji: '\u2764\uFE0F' }]);
  });

  // A caption is copied where there is no content. With neither, nothing is written and no notice
  // is shown.
  test.each([
    [{ content: 'Hi' }, [['Hi']]],
    [{ caption: 'My cat' }, [['My cat']]],
    [{}, []],
  ])('copies %j of the player’s own, which can not be reported', async (contents, copied) => {
    const write = jest.spyOn(clipboard, 'write').mockResolvedValue();
    await hold({ contents, sender_type: 'user' });
    expect(screen.queryByText('Report')).toBeNull();
    await tap('Copy message');
    expect(write.mock.calls).toEqual(copied);
    expect(told).toHaveLength(copied.length);
  });

  test('leads to the report after 750 ms, ahead of a modal that waits', async () => {
    const waiting = jest.fn();
    await hold();
    const handle = modalCoordinator.register(ModalId.Celebration, waiting);
    modalCoordinator.request(handle);
    await fireEvent.press(button('Report message'));
    // At 740 ms the menu has gone and the report is not there yet. The 10 ms that follow complete
    // the 750.
    await pass(740);
    expect(screen.queryByTestId(/^(report-sheet|message-actions-modal)$/)).toBeNull();
    await settle(10);
    await doubleTap('Something else');

    // The waiting modal asked during the gap between menu and report, when nothing was on screen,
    // and still must not get its turn.
    expect(waiting).not.toHaveBeenCalled();
    modalCoordinator.unregister(handle);
    expect(screen.getByText('Reported')).toBeTruthy();
    // The report travels as JSON text inside a form field, so it has to be parsed first.
    const reports = api.askedFor('POST /api/feedback').map(({ form }) => JSON.parse(form!.body!));
    expect(reports).toMatchObject([{ reason: 'other', message_id: 1, reported_text: 'Hi' }]);
  });

  test('lets a blocking modal go before the report', async () => {
    await hold();
    await fireEvent.press(button('Report message'));
    // Asks within the 750 ms before the report is due. Unlike the celebration in the test above,
    // this modal holds the report back until it is unregistered.
    const handle = modalCoordinator.register(ModalId.ConnectionError, () => {});
    modalCoordinator.request(handle);
    await pass(3000);
    expect(screen.queryByText('Report Content')).toBeNull();
    modalCoordinator.unregister(handle);
    await pass(1100);
    expect(screen.getByText('Report Content')).toBeTruthy();
  });

  test('keeps the reasons after a failed report, and leads on to feedback', async () => {
    expectConsoleError(/Failed to report message/);
    api.answer({ 'POST /api/feedback': refusal(400) });
    await hold();
    await tap('Report message', 'Sexual content');
    expect(told).toEqual([expect.stringMatching(/^Couldn't submit your report/)]);
    // This button can only be found if the sheet stayed open after the failure.
    await tap(/Send feedback/);
    expect(screen.queryByText('Report Content')).toBeNull();
    // Nothing has been written yet, so there is nothing to submit.
    expect(button('Submit Feedback')).toBeDisabled();
  });
});
