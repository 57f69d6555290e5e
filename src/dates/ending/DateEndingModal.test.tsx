import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Alert } from 'react-native';

import { StorageService } from '@/api/storage';
import { MessagesProvider } from '@/chat/MessagesProvider';
import { navigationService } from '@/core/navigation';
import { imagePicker } from '@/platform/imagePicker';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { unreachable } from '@/testing/fakeNetwork';
import { havePhoto } from '@/testing/photos';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import type { WalletState } from '@/wallet/walletState';

import type { DateCompletion, DateEndingState } from '../types';

import { DateEndingModal } from './DateEndingModal';

type Props = Partial<ComponentProps<typeof DateEndingModal>>;

const UPLOAD = 'POST /api/matches/m/chat/couple-selfie';
const SELFIES = 'GET /api/matches/m/date/41/selfies';
const PROMO_GONE = { detail: 'Free selfie promo is used up' };
const OLD = { message_id: 1, status: 'generating' };
const FREE = { gemBalance: 0, availablePromos: ['free_date_selfie'] };
const dateState: DateEndingState = {
  date_instance_id: 41,
  scenario_name: 'The harbour',
  scenario_title: 'Night market',
  current_turn: 5,
  estimated_turns: 5,
  is_complete: true,
  outcome: 'success',
  scenes_history: [],
  relationship_delta: 12,
};
const settled = (result: Partial<DateCompletion> = {}): DateCompletion => ({
  relationship_delta: 8,
  new_relationship_level: 4,
  new_relationship_xp: 320,
  ...result,
});

const onConfirm = jest.fn();
const ending = (props?: Props) => (
  <DateEndingModal
    visible
    dateState={dateState}
    confirmResult={settled()}
    matchId="m"
    characterId="mara"
    characterName="Mara"
    onConfirm={onConfirm}
    onShow={() => {}}
    onDismiss={() => {}}
    {...props}
  />
);

async function open(purse: Partial<WalletState>, list: object = [], props?: Props) {
  const api = fakeApi({
    [SELFIES]: Array.isArray(list) ? { selfies: list } : list,
    'GET /api/matches': { matches: [] },
  });
  const wallet = new TestWallet(purse);
  jest.spyOn(wallet, 'refreshUserState').mockResolvedValue();
  await render(ending(props), providers({ wallet, inner: MessagesProvider }));
  await pass(100);
  return { api, wallet };
}
async function press(name: string | RegExp) {
  await fireEvent.press(screen.getByRole('button', { name }));
  await pass(100);
}
async function takeSelfie() {
  await press(/Take Date Selfie/);
  await press('Choose from library');
}

let alert: jest.SpyInstance;
beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['nextTick'] });
  drawFewFrames();
  onConfirm.mockClear();
  havePhoto();
  alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
});
afterEach(() => jest.restoreAllMocks());

test.each<[string, Props, RegExp]>([
  [
    'a settled date',
    { confirmResult: settled({ compatibility_summary: 'Sparks.', compatibility_score: 0 }) },
    /Perfect Date!Compatibility Insight0\/10Sparks.XP Gained:\+8New Level:4Total XP:320.*Return to Chat/,
  ],
  [
    'a settled 0, and a score without its insight',
    { confirmResult: settled({ relationship_delta: 0, compatibility_score: 9 }) },
    /Date!XP Gained:0New/,
  ],
  ['a failed completion', { confirmResult: null }, /XP Gained:\+12.?Take Date Selfie.*Continue/],
  ['nothing known', { confirmResult: null, dateState: null }, /Nice Time.*Gained:0Continue/],
])('the ending of %s', async (_, props, text) => {
  await open({}, [], props);
  expect(screen.getByTestId('date-ending-modal-content')).toHaveTextContent(text);
});

describe('a selfie', () => {
  test('that is free needs no gems, uses up the promotion and closes the ending', async () => {
    const { api, wallet } = await open(FREE);
    api.answer({ [UPLOAD]: { is_free: true } });
    await takeSelfie();

    expect(api.askedFor(UPLOAD).map(({ form }) => form)).toEqual([
      { image: 'jpeg', date_instance_id: '41', expect_free: 'true' },
    ]);
    expect(wallet.get()).toMatchObject({ gemBalance: 0, availablePromos: [] });
    expect(onConfirm).toHaveBeenCalledTimes(1);
  });

  test('that was offered as free is not paid for when the promotion ends in the picker', async () => {
    const { api, wallet } = await open({ ...FREE, gemBalance: 500 });
    jest.spyOn(imagePicker, 'pickFromLibrary').mockImplementation(async () => {
      wallet.consumePromo('free_date_selfie');
      return { uri: 'file:///photo', width: 1, height: 1 };
    });
    api.answer({ [UPLOAD]: refusal(400, PROMO_GONE) });
    await takeSelfie();

    expect(api.askedFor(UPLOAD)[0]?.form?.expect_free).toBe('true');
    expect(alert.mock.calls[0]?.[0]).toBe('Promo Expired');
    expect(wallet.refreshUserState).toHaveBeenCalledTimes(1);
  });

  test.each([
    { gemBalance: 198, uploads: 0 },
    { gemBalance: 199, uploads: 1 },
  ])('too dear for $gemBalance gems leads to the store', async ({ gemBalance, uploads }) => {
    const navigate = jest.spyOn(navigationService, 'navigate');
    const { api } = await open({ gemBalance });
    api.answer({ [UPLOAD]: refusal(402) });
    await takeSelfie();
    expect(api.askedFor(UPLOAD)).toHaveLength(uploads);
    expect(screen.getByText(/You need 199 gems to create a date selfie/)).toBeOnTheScreen();
    expect(alert).not.toHaveBeenCalled();

    await press('Go to store to buy gems');
    expect(onConfirm).toHaveBeenCalledTimes(1);
    expect(navigate).toHaveBeenCalledWith('MainTabs', {
      screen: 'Store',
      params: { scrollTo: 'gems' },
    });
  });

  test('that fails says why, and can be tried again', async () => {
    const { api, wallet } = await open({ gemBalance: 500 });
    api.answer({ [UPLOAD]: unreachable });
    await takeSelfie();
    expect(alert.mock.calls[0]?.slice(0, 2)).toEqual([
      'Error',
      'Network error. Check your connection and try again.',
    ]);
    expect(onConfirm).not.toHaveBeenCalled();

    api.answer({ [UPLOAD]: { gem_balance: 301 } });
    await takeSelfie();
    expect(wallet.get().gemBalance).toBe(301);
    const [first, second] = api.askedFor(UPLOAD).map((one) => one.headers.get('X-Idempotency-Key'));
    expect([first, second]).toEqual([expect.any(String), first]);
  });

  test.each([
    { reply: refusal(502), added: [{ message_id: 2 }], alerts: 0, closings: 1 },
    { reply: refusal(502), added: [], alerts: 1, closings: 0 },
    { reply: refusal(409, PROMO_GONE), added: [{ message_id: 2 }], alerts: 0, closings: 1 },
  ])('%#: whose reply is lost is looked for before a failure is told', async (row) => {
    const { api, wallet } = await open(FREE, [OLD]);
    api.answer({ [UPLOAD]: row.reply, [SELFIES]: { selfies: [OLD, ...row.added] } });
    await press(/Take Date Selfie/);
    await press(/Create new selfie/);
    expect(alert).toHaveBeenCalledTimes(row.alerts);
    expect(onConfirm).toHaveBeenCalledTimes(row.closings);
    expect(wallet.refreshUserState).toHaveBeenCalledTimes(1);
  });

  test('is paid for once, though its reply and the look after it are lost and the ending is left', async () => {
    const { api } = await open({ gemBalance: 500 });
    api.answer({ [UPLOAD]: unreachable, [SELFIES]: unreachable });
    await takeSelfie();
    expect(alert).toHaveBeenCalledTimes(1);

    await screen.rerender(ending({ visible: false }));
    api.answer({ [SELFIES]: { selfies: [{ message_id: 2 }] } });
    await screen.rerender(ending());
    await pass(100);
    await press(/Take Date Selfie/);
    await press(/Create new selfie/);
    expect(api.askedFor(UPLOAD)).toHaveLength(1);
    expect(onConfirm).toHaveBeenCalledTimes(1);
  });

  test.each([
    {
      when: 'before the upload',
      before: { selfies: [OLD] },
      added: [{ message_id: 2 }],
      alerts: 0,
    },
    { when: 'only after it', before: refusal(500), added: [], alerts: 1 },
  ])('whose earlier ones can be read $when: no old one passes for it', async (row) => {
    expectConsoleError(/Failed to fetch date selfies/);
    const { api } = await open({ gemBalance: 500 }, refusal(500));
    const after = { [SELFIES]: { selfies: [OLD, ...row.added] } };
    api.answer({ [SELFIES]: row.before, [UPLOAD]: () => (api.answer(after), refusal(500)) });
    await takeSelfie();
    expect(alert).toHaveBeenCalledTimes(row.alerts);
    expect(onConfirm).toHaveBeenCalledTimes(1 - row.alerts);
  });

  test('that outlasts the ending is paid for, and closes nothing', async () => {
    const { api, wallet } = await open({ gemBalance: 500 });
    const late = lateReply();
    api.answer({ [UPLOAD]: late.reply });
    await takeSelfie();
    expect(screen.getByTestId('date-ending-selfie-button')).toBeDisabled();
    await screen.rerender(ending({ visible: false }));
    late.send({ gem_balance: 301 });
    await pass(100);
    expect(wallet.get().gemBalance).toBe(301);
    expect(onConfirm).not.toHaveBeenCalled();
  });

  test('that fails after a sign-out is not told to the next player', async () => {
    const { api } = await open({ gemBalance: 500 });
    const late = lateReply();
    api.answer({ [UPLOAD]: late.reply });
    await takeSelfie();
    await act(() => StorageService.clearAuth('logout'));
    late.send(refusal(400));
    await pass(100);
    expect(alert).not.toHaveBeenCalled();
  });

  test('that exists is offered first, and shown once the ending has closed', async () => {
    const navigate = jest.spyOn(navigationService, 'navigate');
    await open({}, [OLD]);
    await press(/Take Date Selfie/);
    expect(screen.getByText('Create New (199💎)')).toBeOnTheScreen();
    await press('View existing selfie');
    expect(onConfirm.mock.invocationCallOrder[0]).toBeLessThan(
      navigate.mock.invocationCallOrder[0] ?? 0,
    );
    expect(navigate).toHaveBeenCalledWith(
      'DateReplay',
      expect.objectContaining({ matchId: 'm', dateInstanceId: 41 }),
    );
  });
});
