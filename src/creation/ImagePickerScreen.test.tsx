/*
 * Tests the screen on which a user picks one of the generated looks or pays for more. It is
 * rendered alone, with mock callbacks in place of the wizard, so choices and rerolls are read from
 * the requests sent and the callbacks called. The helpers move a carousel whose pages are the
 * looks, followed by one page for asking for more. Much of it is about lost replies, where the
 * draft's state on the server has to tell whether something was paid or chosen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Dimensions } from 'react-native';

import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { navigationService } from '@/core/navigation';
import { device } from '@/platform/device';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';

import { ImagePickerScreen } from './ImagePickerScreen';
import type { CreationDraft } from './types';

const STATE = 'GET /api/v1/character-creation/drafts/d1/state';
const REROLL = 'POST /api/v1/character-creation/drafts/d1/images/reroll';
const SELECT = 'POST /api/v1/character-creation/drafts/d1/images/select';
const BALANCE = 'GET /api/users/me/state';
const REROLL_FAILED = "We couldn't generate more options. Please try again.";

/**
 * Looks are numbered from 0, so `draft(3)` has k0, k1 and k2 on pages 0 to 2, and the page for
 * more looks is page 3.
 */
const draft = (looks: number, more: Partial<CreationDraft> = {}): CreationDraft => ({
  draft_id: 'd1',
  status: 'image_review',
  paid_with: 'gems',
  image_pool: Array.from({ length: looks }, (_, n) => ({
    image_key: `k${n}`,
    image_url: `https://img.test/${n}`,
  })),
  ...more,
});

/**
 * Shared by all tests, so `beforeEach` has to clear the calls, or those of one test would count in
 * the next.
 */
const host = { onImageSelected: jest.fn(), onRerollStarted: jest.fn(), onExit: jest.fn() };
const part = (name: string) => screen.getByTestId(`picker-${name}`);
const shows = (name: string) => screen.queryByTestId(`picker-${name}`) !== null;

/**
 * The default of 200 gems is just enough for more looks; one gem less already sends the user to
 * the store.
 */
async function show(
  props: Partial<ComponentProps<typeof ImagePickerScreen>> = {},
  gemBalance = 200,
) {
  const wallet = new TestWallet({ gemBalance });
  await render(
    <ImagePickerScreen
      draftId="d1"
      draftName="Wren"
      initialState={draft(3)}
      testID="picker"
      {...host}
      {...props}
    />,
    providers({ wallet }),
  );
  await pass(50);
  return wallet;
}

async function press(name: string): Promise<void> {
  await fireEvent.press(part(name));
  await pass(50);
}

async function scrollTo(x: number, size = Dimensions.get('window')): Promise<void> {
  await fireEvent.scroll(part('carousel'), {
    nativeEvent: { contentOffset: { x, y: 0 }, contentSize: size, layoutMeasurement: size },
  });
  await pass(50);
}

/**
 * A page is as wide as the window, so the offset depends on how the device is held at that moment:
 * page 2 is at 780 in a window of 390 and at 1688 in one of 844.
 */
const turnTo = (index: number) => scrollTo(index * Dimensions.get('window').width);

const sized = (width: number, height: number) => ({ width, height, scale: 1, fontScale: 1 });

async function turn(window: ReturnType<typeof sized>): Promise<void> {
  await act(() => Dimensions.set({ window }));
  await pass(50);
}

/**
 * Page 3 is the one after the looks only for a draft with three of them, so this helper needs such
 * a draft.
 */
async function askForMore(refinement: string): Promise<void> {
  await turnTo(3);
  await press('reroll');
  await fireEvent.changeText(part('refinement-input'), refinement);
  await press('reroll-confirm');
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  jest.spyOn(logger, 'error').mockImplementation();
  jest.spyOn(logger, 'warn').mockImplementation();
});

describe('locking in a look', () => {
  test('takes the page in view, once, and lets nobody leave meanwhile', async () => {
    const late = lateReply();
    const api = fakeApi({ [SELECT]: late.reply });
    await show({ initialState: draft(3, { error: 'voice_gen_error' }) });
    expect(part('retry-banner')).toHaveTextContent(/Tap Use this look to try again/);
    expect(part('commit')).toBeEnabled();
    await turnTo(2);
    await press('commit');
    // Pressed again while the first request is still open; a single request may come of it.
    await press('commit');
    expect(part('exit')).toBeDisabled();

    late.send(draft(3, { status: 'avatar_gen' }));
    await pass(50);
    expect(api.askedFor(SELECT).map(({ body }) => body)).toEqual([{ image_key: 'k2' }]);
    expect(host.onImageSelected).toHaveBeenCalledWith(draft(3, { status: 'avatar_gen' }));
  });

  // Both attempts end in a refusal, and the state read afterwards decides. Still in review, the
  // choice didn't arrive and the error shows; at 'voice_gen' it did, and the wizard goes on as if
  // the reply had come.
  test('says so when it failed, and goes on when only the reply did', async () => {
    const api = fakeApi({ [SELECT]: refusal(504), [STATE]: draft(3) });
    await show();
    await press('commit');
    expect(part('commit-error')).toHaveTextContent(/couldn't lock in that image/);
    expect(host.onImageSelected).not.toHaveBeenCalled();

    api.answer({ [SELECT]: refusal(409), [STATE]: draft(3, { status: 'voice_gen' }) });
    await press('commit');
    expect(host.onImageSelected).toHaveBeenCalledTimes(1);
  });

  test('keeps to its page when the phone is turned', async () => {
    const [upright, onItsSide] = [sized(390, 844), sized(844, 390)];
    const api = fakeApi({ [SELECT]: draft(3) });
    await turn(upright);
    await show();
    await turnTo(2);
    await turn(onItsSide);
    await fireEvent(part('carousel'), 'layout', { nativeEvent: { layout: onItsSide } });
    await pass(50);
    await press('commit');
    expect(api.askedFor(SELECT).map(({ body }) => body)).toEqual([{ image_key: 'k2' }]);

    // Four pages of 390 make 1560, and a window of 844 can scroll to 716 at most. Taken as a page,
    // 716 / 390 is about 1.8 and would mean page 2, though the user was on page 3. The offset that
    // the list was forced to must not count as a swipe.
    await turn(upright);
    await turnTo(3);
    // Android lays the list out before the app hears of it, and leaves none beyond its end.
    await scrollTo(4 * upright.width - onItsSide.width, onItsSide);
    await turn(onItsSide);
    expect(shows('reroll')).toBe(true);
    await turn(upright);
  });

  // Held wide, the tablet has no page in view that could stand for a choice, so nothing can be
  // locked in until a tile is tapped. The tapped k1 is still the choice once upright, and a swipe
  // to k2 there outlasts two more turns.
  test('waits for a tap on a tablet, and takes the same look when that is turned', async () => {
    const [upright, onItsSide] = [sized(800, 1200), sized(1200, 800)];
    jest.replaceProperty(device, 'isTablet', true);
    const api = fakeApi({ [SELECT]: draft(3) });
    await turn(onItsSide);
    await show();
    expect(part('commit')).toBeDisabled();
    await press('tile-1');
    await turn(upright);
    await press('commit');
    await turnTo(2);
    await turn(onItsSide);
    await turn(upright);
    await press('commit');
    expect(api.askedFor(SELECT).map(({ body }) => body?.image_key)).toEqual(['k1', 'k2']);
  });
});

describe('more looks', () => {
  test('are offered in the store to whoever is a gem short', async () => {
    const navigate = jest.spyOn(navigationService, 'navigate').mockImplementation();
    const wallet = await show({}, 199);
    await turnTo(3);
    expect(shows('commit')).toBe(false);
    await press('reroll-get-gems');
    expect(navigate).toHaveBeenCalledWith('MainTabs', {
      screen: 'Store',
      params: { scrollTo: 'gems' },
    });
    // An unread wallet says nothing about the balance, so the plain offer returns in place of the
    // way to the store.
    await wallet.become({ hasLoaded: false });
    expect(shows('reroll')).toBe(true);
  });

  test.each([
    ['its reply', draft(3, { status: 'image_gen' })],
    ['the draft, when the reply is lost', refusal(504)],
  ])('are paid for once, as told by %s, and the balance follows', async (_, reply) => {
    const started = draft(3, { status: 'image_gen' });
    const api = fakeApi({ [REROLL]: reply, [STATE]: started, [BALANCE]: { gem_balance: 0 } });
    const wallet = await show();
    await askForMore(' red hair ');
    // The spaces typed around the text are trimmed before it is sent.
    expect(api.askedFor(REROLL).map(({ body }) => body)).toEqual([{ refinement: 'red hair' }]);
    expect(host.onRerollStarted.mock.calls).toEqual([[started]]);
    expect(wallet.get().gemBalance).toBe(0);
    expect(shows('generating-overlay')).toBe(true);
  });

  // The first try fails and so does the state read, so the screen can't tell whether it was paid.
  // The second try reads the state before paying: 7 looks instead of 3 show that the first had
  // arrived, and no new request goes out; still 3 means it hadn't, and a second request is right.
  test.each([
    ['had arrived', 504, draft(7), 1],
    ['had arrived twice', 409, draft(7), 1],
    ['had not arrived', 504, draft(3), 2],
  ])('are paid for once when the first try %s', async (_, status, now, requests) => {
    const api = fakeApi({ [REROLL]: refusal(status), [STATE]: refusal(400) });
    await show();
    await askForMore('');
    expect(part('reroll-error')).toHaveTextContent(REROLL_FAILED);

    api.answer({ [REROLL]: draft(3, { status: 'image_gen' }), [STATE]: now });
    await askForMore('');
    expect(api.askedFor(REROLL)).toHaveLength(requests);
    expect(host.onRerollStarted).toHaveBeenCalledTimes(1);
  });

  test('whose price was paid without a reply are shown before another look is locked in', async () => {
    const api = fakeApi({ [REROLL]: refusal(504), [STATE]: refusal(400) });
    await show();
    await askForMore('');
    await turnTo(0);
    // The reroll whose reply was lost turns out to be running. Pressing the button finds that out
    // first, so the overlay comes up and no look is locked in.
    api.answer({ [STATE]: draft(3, { status: 'image_gen' }) });
    await press('commit');
    expect(shows('generating-overlay')).toBe(true);
    api.answer({ [STATE]: draft(7), [SELECT]: draft(7, { status: 'avatar_gen' }) });
    await pass(3000);
    // 7 looks make tile 6 the last one. No choice was sent meanwhile, and only the next press
    // makes it.
    expect([shows('tile-6'), api.askedFor(SELECT).length]).toEqual([true, 0]);

    await press('commit');
    expect(host.onImageSelected).toHaveBeenCalledTimes(1);
  });

  test.each([
    [{ hint: 'Try a coat.' }, /Try a coat\./],
    [{}, /We can't apply that refinement/],
  ])('keep dialog and text when blocked with %j', async (fields, hint) => {
    fakeApi({ [REROLL]: refusal(422, { detail: { code: 'CONTENT_BLOCKED', ...fields } }) });
    await show({ initialState: draft(3, { last_refinement_text: 'taller' }) });
    await askForMore('no coat');
    expect(part('refinement-error')).toHaveTextContent(hint);
    expect(part('refinement-input')).toHaveDisplayValue('no coat');

    // 120 characters are cut to the limit of 100, and typing takes the old refusal away. After a
    // cancel the dialog opens with the draft's last text, 'taller', and not with what was typed
    // and never accepted.
    await fireEvent.changeText(part('refinement-input'), 'x'.repeat(120));
    expect(part('refinement-counter')).toHaveTextContent('100/100');
    expect(shows('refinement-error')).toBe(false);
    await press('reroll-cancel');
    await press('reroll');
    expect(part('refinement-input')).toHaveDisplayValue('taller');
  });

  // Either refusal closes the dialog and leaves no overlay behind. A 422 keeps the dialog open
  // only with the code for blocked content, which this one lacks.
  test.each([
    [402, 'insufficient-gems-modal'],
    [422, 'reroll-error'],
  ])('that are refused with %i show the %s', async (status, shown) => {
    fakeApi({ [REROLL]: refusal(status, { code: 'OTHER' }), [BALANCE]: { gem_balance: 10 } });
    await show();
    await askForMore('');
    expect([shown, 'reroll-modal', 'generating-overlay'].map(shows)).toEqual([true, false, false]);
  });
});

describe('a batch that is under way at the opening', () => {
  // Without an initial state the screen reads the draft itself. That first read is the 1 in the
  // counts below, and the reads that wait for the batch are added to it.
  async function open() {
    const api = fakeApi({ [STATE]: draft(2, { status: 'image_gen' }) });
    await show({ initialState: undefined, onExit: undefined });
    return api;
  }

  test('is waited for through failed reads and an unchanged pool, until the pool has grown', async () => {
    const api = await open();
    // None of these ends the wait: a failed read, a draft back in review with no more than its 2
    // looks, and 4 looks while the batch is still running.
    for (const reply of [refusal(500), draft(2), draft(4, { status: 'image_gen' })]) {
      api.answer({ [STATE]: reply });
      await pass(3000);
      expect(shows('generating-overlay')).toBe(true);
    }
    api.answer({ [STATE]: draft(4) });
    await pass(60_000);
    expect([shows('generating-overlay'), shows('tile-3')]).toEqual([false, true]);
    // The wait reads once at the start and then every 3 seconds: three times in the loop and once
    // for the finished draft, which makes 5. In the rest of the minute there are no more.
    expect(api.askedFor(STATE)).toHaveLength(1 + 5);
  });

  test('is given up when it has failed', async () => {
    const api = await open();
    api.answer({ [STATE]: draft(2, { status: 'failed' }) });
    await pass(60_000);
    await turnTo(2);
    expect(part('reroll-error')).toHaveTextContent(REROLL_FAILED);
    expect(api.askedFor(STATE)).toHaveLength(1 + 2);
  });

  test('is given up after 30 reads and the wait that follows', async () => {
    const api = await open();
    // The reads come at 0, 3, 6 seconds and so on, the 30th at 87, and one more wait of 3 seconds
    // ends at 90. So the overlay is still there at 89 seconds and gone at 91.
    await pass(89_000);
    expect(shows('generating-overlay')).toBe(true);
    await pass(2000);
    await turnTo(2);
    expect(part('reroll-error')).toHaveTextContent(/taking longer than expected/);
    expect(api.askedFor(STATE)).toHaveLength(1 + 30);
  });

  test('is not asked after once the screen has gone', async () => {
    const api = await open();
    await screen.unmount();
    await pass(60_000);
    // The second read is the one that starts the wait, made before the unmount; a minute later
    // there is still no third.
    expect(api.askedFor(STATE)).toHaveLength(1 + 1);
  });
});

// Both the state read and the new props come with a null pool. That means the looks weren't sent,
// not that there are none, so the tiles already shown stay.
test('a later state of the draft without its looks takes none away', async () => {
  fakeApi({ [STATE]: draft(3, { image_pool: null }) });
  await show();
  await screen.rerender(
    <ImagePickerScreen
      draftId="d1"
      draftName="Wren"
      initialState={draft(3, { image_pool: null })}
      testID="picker"
    />,
  );
  await pass(50);
  expect(shows('tile-0')).toBe(true);
});

// The screen opens with an empty pool and its own read fails. The user's retry and the app's
// refresh signal must each lead to a new read; the enabled button shows that a look has come.
test.each([
  ['can be asked for again', () => press('pool-retry')],
  ['come once the server is back', () => act(() => foregroundCoordinator.triggerRefresh())],
])("looks that couldn't be loaded %s", async (_, readAgain) => {
  const api = fakeApi({ [STATE]: refusal(500) });
  await show({ initialState: draft(0) });
  api.answer({ [STATE]: draft(1) });
  await readAgain();
  await pass(50);
  expect(part('commit')).toBeEnabled();
});
