/*
 * Runs the whole creation wizard on rendered screens against a fake server and a test wallet, and
 * judges it by the route on top, the text shown and the requests sent. A test sets the server's
 * replies, opens the stack with or without a draft, and taps its way on; replies may be swapped
 * between taps to act out a draft that moved on or a reply that got lost. Timers are fake, so
 * nothing that waits on a timer happens until a helper passes time.
 */
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';

import { APIService } from '@/api/apiService';
import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { navigationRef } from '@/core/navigation';
import { goBack, hold, openScreen, topRoute } from '@/discovery/fakeScreens';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { testQueryClient } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import type { WalletState } from '@/wallet/walletState';

import { CharacterCreationStack } from './CharacterCreationStack';
import { creationKeys } from './keys';
import type { CreationDraft } from './types';

const CC = '/api/v1/character-creation';
const CREATE = `POST ${CC}/drafts`;
const ACTIVE = `GET ${CC}/drafts/active`;
const DISCARD = `DELETE ${CC}/drafts/d1`;
const STATE = `GET ${CC}/drafts/d1/state`;
const SUMMARY = `POST ${CC}/drafts/d1/summary`;
const GENERATE = `POST ${CC}/drafts/d1/generate`;
const FINALIZE = `POST ${CC}/drafts/d1/finalize`;

const WREN = { name: 'Wren', gender: 'female' } as const;
/**
 * Name and gender are those that `start` types in, so by default a draft looks like the user's
 * own; a test that needs somebody else's overrides the name through `more`.
 */
const at = (status: CreationDraft['status'], more?: Partial<CreationDraft>): CreationDraft => ({
  ...WREN,
  draft_id: 'd1',
  status,
  ...more,
});

let api: FakeApi;
let refreshWallet: jest.SpyInstance;

beforeEach(() => {
  jest.useFakeTimers();
  drawFewFrames();
  jest.spyOn(logger, 'error').mockImplementation();
  // The summary is answered for every test, because many of them open or cross that step without
  // being about it. Other replies are set by the test that needs them.
  api = fakeApi({ [SUMMARY]: { ...WREN, archetype: 'Sarcastic baker' } });
});

/**
 * The three kinds of `draft` matter: left out, the stack has to ask the server for the active
 * draft; null says there is none and opens the first step; a draft opens its own step and is also
 * what later state reads return. `refreshUserState` is stubbed to do nothing, so the wallet keeps
 * the balance given here unless something else changes it.
 */
async function open(draft?: CreationDraft | null, held: Partial<WalletState> = {}) {
  const wallet = new TestWallet({ gemBalance: 350, ...held });
  refreshWallet = jest.spyOn(wallet, 'refreshUserState').mockResolvedValue();
  if (draft) api.answer({ [STATE]: draft });
  await openScreen(CharacterCreationStack, { initialDraft: draft }, { wallet });
  await pass(100);
  return wallet;
}

const part = (id: string) => screen.getByTestId(`character-creation-${id}`);
/**
 * The time passed after the tap lets replies and navigation settle, so a test can look at the
 * result at once.
 */
async function press(id: string) {
  await fireEvent.press(part(id));
  await pass(100);
}
const step = () => topRoute()?.name;
const expectText = (text: string | RegExp) => expect(screen.getByText(text)).toBeOnTheScreen();
async function comeBack() {
  await act(() => foregroundCoordinator.triggerForeground());
  await pass(100);
}

test.each([
  ['the step of the active draft', at('summary_pending'), 'Summary'],
  ['the first step when the draft cannot be read', refusal(400), 'HardPickers'],
])('opens at %s', async (_, reply, first) => {
  api.answer({ [ACTIVE]: reply });
  await open();
  expect(step()).toBe(first);
});

test.each([
  ['resumes the draft that Explore has just offered', false, 'Summary'],
  ['trusts no draft that may have moved on since', true, 'HardPickers'],
])('when the draft cannot be read, it %s', async (_, isOutdated, first) => {
  const queryClient = testQueryClient();
  queryClient.setQueryData(creationKeys.activeDraft, at('summary_pending'));
  // Invalidating leaves the cached draft in place but marks it as outdated. The stack then ignores
  // it, although the data is still there, and falls back to the first step.
  if (isOutdated) await queryClient.invalidateQueries();
  api.answer({ [ACTIVE]: refusal(500) });
  await openScreen(CharacterCreationStack, {}, { queryClient });
  await pass(100);
  expect(step()).toBe(first);
});

describe('starting a draft', () => {
  async function start(held?: Partial<WalletState>) {
    const wallet = await open(null, held);
    // The spaces around the name are there to be trimmed: the request is later expected to carry
    // plain 'Wren'.
    await fireEvent.changeText(part('hard-pickers-name-input'), ' Wren ');
    await press('hard-pickers-gender-female');
    await press('hard-pickers-continue');
    return wallet;
  }

  // A free creation goes before gems, even with none of them. Without one, exactly 350 gems are
  // enough and 349 already turn the button into the way to the Store.
  test.each([
    [2, 0, 'Continue · 2 Free left'],
    [0, 350, 'Continue (350 💎)'],
    [0, 349, 'Get Gems (350 💎)'],
  ])('with %d free and %d gems offers "%s"', async (balance, gemBalance, title) => {
    const featureCredits = [{ feature_type: 'character_creation', balance, next_grant_at: null }];
    await open(null, { gemBalance, featureCredits });
    expectText(title);
  });

  // A balance of 0 means nothing while `hasLoaded` is false, so the button names the price. The
  // same 0 counts as too little once the wallet has loaded.
  test('sends nobody to the Store before the wallet has been read', async () => {
    const wallet = await open(null, { hasLoaded: false, gemBalance: 0 });
    expectText('Continue (350 💎)');
    await wallet.become({ hasLoaded: true });
    expectText('Get Gems (350 💎)');
  });

  // The reply is held back while the user taps Continue again and then goes back. Only one request
  // may have gone out, the wallet must still be refreshed for what was paid, and the late draft
  // must not pull the user back into the wizard.
  test('is paid once, and moves nobody who has left meanwhile', async () => {
    const late = lateReply();
    api.answer({ [CREATE]: late.reply });
    await start();
    await press('hard-pickers-continue');
    await goBack();
    late.send(at('interview'));
    await pass(100);
    expect(api.askedFor(CREATE).map(({ body }) => body)).toEqual([WREN]);
    expect(refreshWallet).toHaveBeenCalled();
    expect(step()).toBe('MainTabs');
  });

  test('takes the free one off offer, also when the wallet cannot be read after it', async () => {
    const featureCredits = [
      { feature_type: 'character_creation', balance: 1, next_grant_at: null },
    ];
    api.answer({ [CREATE]: at('interview', { paid_with: 'free_credit' }) });
    // As the refresh is a stub, the count can drop from 1 to 0 only on the client, from
    // `paid_with` in the reply. Opening the stack again with the same wallet shows that the price
    // in gems is back.
    const wallet = await start({ featureCredits });
    expect(step()).toBe('Interview');
    await openScreen(CharacterCreationStack, { initialDraft: null }, { wallet });
    await pass(100);
    expectText('Continue (350 💎)');
  });

  // After a 504 the client can't know whether the draft was made, so it reads the active one.
  // 'Wren' matches what was typed and is taken as the result; 'Ada' must come from an earlier
  // attempt, and the user stays at the first step.
  test.each([
    ['its own draft', at('interview'), 'Interview'],
    ['an older draft', at('interview', { name: 'Ada' }), 'HardPickers'],
  ])('after a lost reply finds %s', async (_, active, next) => {
    api.answer({ [CREATE]: refusal(504), [ACTIVE]: active });
    await start();
    expect(step()).toBe(next);
  });

  test('offers to resume the draft that is in the way', async () => {
    api.answer({ [CREATE]: refusal(409), [ACTIVE]: at('summary_pending') });
    await start();
    await press('hard-pickers-modal-resume');
    expect(step()).toBe('Summary');
  });

  // The last column counts wallet refreshes. A failed discard stops before anything is bought,
  // hence 0; once the discard has gone through there is one, whether the new draft is then made or
  // refused for lack of gems.
  test.each([
    ['the discard fails', refusal(400), at('interview'), /couldn't discard/, 0],
    ['gems are short', {}, refusal(402), /don't have enough gems/, 1],
    ['all goes well', {}, at('interview'), /Tell me about the person/, 1],
  ])('over an old one tells the truth when %s', async (_, discarded, created, text, refreshes) => {
    api.answer({ [CREATE]: refusal(409), [ACTIVE]: at('image_gen'), [DISCARD]: discarded });
    await start();
    // Changed only now, since the first attempt had to meet the 409 that opens the dialog.
    api.answer({ [CREATE]: created });
    // Drops the calls made so far, so that the count covers the discard and the second attempt
    // alone.
    refreshWallet.mockClear();
    await press('hard-pickers-modal-discard');
    expectText(text);
    expect(refreshWallet).toHaveBeenCalledTimes(refreshes);
  });
});

test('a discard names what is lost, and stays open when it fails', async () => {
  api.answer({ [DISCARD]: refusal(400) });
  await open(at('summary_pending', { paid_with: 'free_credit' }));
  await press('summary-discard');
  expectText(/will not return your free character creation/);
  await press('summary-discard-modal-confirm');
  expectText(/couldn't discard your draft/);

  // The dialog is still open after the failure, which is why the same confirm button can be
  // pressed again without opening it anew.
  api.answer({ [DISCARD]: {} });
  await press('summary-discard-modal-confirm');
  expect(topRoute()).toMatchObject({ params: { params: { screen: 'ExploreGrid' } } });
});

test('a discard whose reply got lost leaves no dead draft on the screen', async () => {
  await open(at('summary_pending'));
  // The discard reached the server although its reply didn't. The state read afterwards says
  // 'discarded', and that counts as success.
  api.answer({ [DISCARD]: refusal(504), [STATE]: at('discarded') });
  await press('summary-discard');
  await press('summary-discard-modal-confirm');
  expect(step()).toBe('MainTabs');
});

describe('the summary', () => {
  test('leads back to the same interview, but Back from the generation leaves the wizard', async () => {
    api.answer({ [GENERATE]: at('summary_complete') });
    await open(at('interview', { ready_for_summary: true }));
    // The route key tells a return to the same screen from a second interview pushed on top, which
    // would have the same name but another key.
    const interview = topRoute()?.key;
    await press('interview-show-summary');
    await press('summary-keep-chatting');
    expect(topRoute()?.key).toBe(interview);

    await press('interview-show-summary');
    await press('summary-generate');
    expect(step()).toBe('Progress');
    await goBack();
    expect(step()).toBe('MainTabs');
  });

  // The reply comes after the user has gone back. One step back is still inside the wizard, so
  // acceptance leads on to the progress; two steps have left it, and the late reply must not
  // reopen it.
  test.each([
    ['to the interview', 1, 'Progress'],
    ['out of the wizard', 2, 'MainTabs'],
  ])('that is accepted after Back %s ends at the right place', async (_, backs, end) => {
    const late = lateReply();
    api.answer({ [GENERATE]: late.reply });
    await open(at('interview', { ready_for_summary: true }));
    await press('interview-show-summary');
    await press('summary-generate');
    for (let n = 0; n < backs; n++) await goBack();
    late.send(at('summary_complete'));
    await pass(100);
    expect(step()).toBe(end);
  });

  // Code and status count together: a 409 or 422 without a known code gets the general text. Only
  // SUMMARY_REQUIRED has the summary fetched again, so there are two requests, the one from the
  // opening and one after the refusal; in the other rows there is one.
  test.each([
    [402, undefined, 'You need 350 gems'],
    [422, 'CONTENT_BLOCKED', "We can't create this character"],
    [409, 'SUMMARY_REQUIRED', /Your summary expired/],
    [409, undefined, /couldn't start generation/],
    [422, undefined, /couldn't start generation/],
  ])('explains a generation refused with %d %s', async (status, code, text) => {
    api.answer({ [GENERATE]: refusal(status, { detail: { code } }) });
    await open(at('summary_pending'));
    await press('summary-generate');
    expectText(text);
    expect(api.askedFor(SUMMARY)).toHaveLength(code === 'SUMMARY_REQUIRED' ? 2 : 1);
  });

  // The tap gets a 504, but the draft has already moved past the summary. The wizard goes to the
  // step of the state it then reads, which may be further on than the progress.
  test.each([
    ['image_gen', 'Progress'],
    ['image_review', 'ImagePicker'],
  ] as const)('goes on when the reply got lost and the draft is at %s', async (status, next) => {
    await open(at('summary_pending'));
    api.answer({ [GENERATE]: refusal(504), [STATE]: at(status) });
    await press('summary-generate');
    expect(step()).toBe(next);
  });

  test('follows the draft only forward, and once for two reads', async () => {
    await open(at('summary_pending'));
    // A draft that has failed doesn't count as a step forward, so the summary stays where it is.
    api.answer({ [STATE]: at('failed') });
    await comeBack();
    expect(step()).toBe('Summary');

    // Two returns to the app leave two reads open at once. Both later report 'image_gen', and the
    // second must find the step already taken.
    const replies = [lateReply(), lateReply()];
    for (const { reply } of replies) {
      api.answer({ [STATE]: reply });
      await comeBack();
    }
    api.answer({ [STATE]: at('image_gen') });
    const keys = new Set();
    for (const { send } of replies) {
      send(at('image_gen'));
      await pass(100);
      keys.add(topRoute()?.key);
    }
    // One key for both looks at the top route means that the progress was pushed once and not
    // replaced by a second copy.
    expect([step(), keys.size]).toEqual(['Progress', 1]);
  });
});

// Both ways reach a picker that is already open with one look: coming back makes it read the state
// again, while the push hands over a newer draft as a route parameter.
test.each([
  ['a return to the app', comeBack],
  [
    'a tap on their push',
    async (initialDraft: CreationDraft) => {
      await act(() => navigationRef.dispatch(CommonActions.navigate('Tested', { initialDraft })));
      await pass(100);
    },
  ],
])('looks that came unseen are shown after %s', async (_, look) => {
  const looks = (...keys: string[]) =>
    at('image_review', {
      image_pool: keys.map((image_key) => ({ image_key, image_url: `${image_key}.jpg` })),
    });
  await open(looks('a'));
  api.answer({ [STATE]: looks('a', 'b') });
  await look(looks('a', 'b'));
  expect(part('image-picker-tile-1')).toBeOnTheScreen();
});

test.each([
  ['a summary', at('summary_pending'), SUMMARY, []],
  ['the progress', at('image_gen'), STATE, []],
  ['the looks', at('image_review'), STATE, []],
  ['the voices', at('voice_review'), STATE, []],
  [
    'the choice of a look',
    at('image_review', { image_pool: [{ image_key: 'a', image_url: 'a.jpg' }] }),
    `POST ${CC}/drafts/d1/images/select`,
    ['image-picker-commit'],
  ],
] as const)('a sign-out during %s is no failure', async (_, draft, call, presses) => {
  const session = new AbortController();
  const signal = jest.spyOn(APIService, 'sessionSignal', 'get').mockReturnValue(session.signal);
  // This has to come before the next answer. Where `call` is the state read itself, the held reply
  // then replaces the draft; in the other rows the draft stays readable.
  api.answer({ [STATE]: draft });
  api.answer({ [call]: lateReply().reply });
  await openScreen(CharacterCreationStack, { initialDraft: draft });
  for (const id of presses) await press(id);
  // Forgets errors logged while the screen opened, so that only those caused by the abort would
  // count.
  jest.mocked(logger.error).mockClear();
  session.abort();
  await pass(100);
  signal.mockRestore();
  // Without this the test would also pass if the request had never been made and there had been
  // nothing to abort.
  expect(api.calls()).toContain(call);
  expect(logger.error).not.toHaveBeenCalled();
});

// The failed draft still says `ready_for_summary`, yet the button to the summary stays hidden
// beside the alert. Sending a message removes the alert and brings the button back.
test('Retry at a first step leads to the interview, which wants a change before the next try', async () => {
  await open(at('image_gen'));
  api.answer({
    [STATE]: at('failed', { error: 'image_gen_error', ready_for_summary: true }),
    [`POST ${CC}/drafts/d1/messages`]: { ai_response: '— Better.', ready_for_summary: true },
  });
  await pass(5000);
  await press('progress-retry');
  expect(screen.getByRole('alert')).toHaveTextContent(/couldn't render images/);
  expect(screen.queryByLabelText('Show character summary')).toBeNull();

  await fireEvent.changeText(part('interview-input'), 'With a hat');
  await press('interview-send');
  expectText('— Better.');
  expect(screen.queryByRole('alert')).toBeNull();
  expect(screen.getByLabelText('Show character summary')).toBeOnTheScreen();
});

test('a public finish without a handle asks for one, and ends in the chat', async () => {
  api.answer({
    [`POST ${CC}/drafts/d1/voice/select`]: {},
    'POST /api/v1/users/me/username': {},
    // Answers by what was sent: the first finish carries no username and is refused, which opens
    // the dialog for one; the finish after saving carries it and succeeds.
    [FINALIZE]: ({ body }) =>
      body?.username
        ? { character_id: 'c1', match_id: 'm1' }
        : refusal(422, { code: 'USERNAME_REQUIRED' }),
    [`GET ${CC}/characters/c1`]: { name: ' ', tagline: 'Baker', reference_image_url: 'chosen.jpg' },
  });
  // The pool's picture and the draft's name differ from what the finished character returns. So
  // the chat shows whether 'chosen.jpg' goes before 'first.jpg', and whether the blank name gives
  // way to 'Wren'.
  await open(
    at('voice_review', {
      image_pool: [{ image_key: 'first', image_url: 'first.jpg' }],
      voice_candidates: [{ voice_id: 'v1', sample_audio_url: 'v1.mp3' }],
    }),
  );
  await press('voice-audition-select-0');
  await press('voice-audition-confirm-modal-confirm');
  await press('visibility-modal-share-publicly');
  await fireEvent.changeText(part('username-modal-input'), 'anna');
  await pass(1000);
  await press('username-modal-save');
  expectText('Meet Wren!');
  expectText('Baker');

  await press('done-start-chatting');
  expect(topRoute()).toMatchObject({
    name: 'ChatDetail',
    params: {
      matchId: 'm1',
      characterName: 'Wren',
      characterAvatar: 'chosen.jpg',
      isNewMatch: true,
    },
  });
});

// Look 'a' is picked first and its reply is lost, then 'b' is picked. If 'b' is accepted it is the
// picture; a 409 means that the pick of 'a' had arrived after all, so 'a.jpg' is right.
test.each([
  ['the look that was picked last', at('avatar_gen'), 'b.jpg'],
  ['an earlier pick, when that had arrived', refusal(409), 'a.jpg'],
])('after a break, the finished character first shows %s', async (_, reply, picture) => {
  // 'c' stands first and is never picked, so simply taking the first look of the pool would fail
  // both rows. Tile 1 is 'a' and tile 2 is 'b'.
  const image_pool = ['c', 'a', 'b'].map((key) => ({ image_key: key, image_url: `${key}.jpg` }));
  const select = `POST ${CC}/drafts/d1/images/select` as const;
  await hold('wide');
  await open(at('image_review', { image_pool }));
  api.answer({ [select]: refusal(504) });
  await press('image-picker-tile-1');
  await press('image-picker-commit');
  api.answer({ [select]: reply });
  await press('image-picker-tile-2');
  await press('image-picker-commit');
  await screen.unmount();

  const voice_candidates = [{ voice_id: 'v1', sample_audio_url: 'v1.mp3' }];
  // Opened afresh after the unmount, with a draft that doesn't say which look was chosen. The
  // picture can only come from what was remembered of the picks.
  await open(at('voice_review', { image_pool, voice_candidates }));
  api.answer({
    [`POST ${CC}/drafts/d1/voice/select`]: {},
    [FINALIZE]: { character_id: 'c1', match_id: 'm1' },
  });
  await press('voice-audition-select-0');
  await press('voice-audition-confirm-modal-confirm');
  await press('visibility-modal-keep-private');
  expect(topRoute()?.params).toMatchObject({ referenceImageUrl: picture });
});
