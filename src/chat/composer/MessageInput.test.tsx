import { fireEvent, render, screen } from '@testing-library/react-native';

import { StorageService } from '@/api/storage';
import type { DateStatus } from '@/dates/types';
import { pass } from '@/testing/clock';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { COLORS } from '@/ui/colors';

import { MessageInput, type MessageInputProps } from './MessageInput';

const ELIGIBLE: DateStatus = {
  can_request_date: true,
  current_level: 3,
  min_level: 3,
  gem_cost: 80,
  user_gem_balance: 7,
};

let told: string[];
const tell =
  (what: string) =>
  (...values: unknown[]) =>
    void told.push([what, ...values.filter((value) => typeof value === 'string')].join(' '));

const show = (props: Partial<MessageInputProps> = {}, wallet = new TestWallet()) =>
  render(
    <MessageInput
      value="Hi"
      isSending={false}
      onChangeText={tell('typed')}
      onSend={tell('send')}
      onImagePick={tell('photo')}
      onCoupleSelfie={tell('selfie')}
      onSuggestReply={tell('suggest')}
      onRequestDate={tell('date')}
      onNavigateToStore={(isForDate) => told.push(isForDate ? 'store for a date' : 'store')}
      onShowBlockedToast={tell('blocked')}
      photoGemCost={15}
      coupleSelfieGemCost={199}
      enableSuggestReply
      {...props}
    />,
    providers({ wallet }),
  );

const button = (name: string | RegExp) => screen.getByRole('button', { name });
const tap = (name: string | RegExp) => fireEvent.press(button(name));
const field = () => screen.getByTestId('chat-message-input');
const menu = () => screen.queryByTestId('action-menu');

beforeEach(() => {
  jest.useFakeTimers();
  told = [];
});
afterEach(async () => {
  await pass(4000);
});

describe('the field', () => {
  const { secondary, warning, error } = COLORS.text;
  test.each([
    { length: 899, color: null, sends: true },
    { length: 900, color: secondary, sends: true },
    { length: 950, color: warning, sends: true },
    { length: 1000, color: error, sends: true },
    { length: 1001, color: error, sends: false },
  ])('with $length characters', async ({ length, color, sends }) => {
    await show({ value: 'a'.repeat(length) });
    const counter = screen.queryByText(`${length} / 1000`);
    if (color) expect(counter).toHaveStyle({ color });
    else expect(counter).toBeNull();
    expect(field().props.maxLength).toBe(Math.max(1000, length));
    await tap('Send message');
    expect(told).toEqual(sends ? ['send'] : []);
  });

  test.each<[Partial<MessageInputProps>, { types: boolean; sends: boolean; opens: boolean }]>([
    [{ value: ' \n ' }, { types: true, sends: false, opens: true }],
    [{ isSending: true }, { types: false, sends: false, opens: false }],
    [{ isImageUploading: true }, { types: false, sends: false, opens: false }],
    [{ isSuggestingReply: true }, { types: false, sends: false, opens: false }],
    [{ disabled: true }, { types: false, sends: false, opens: false }],
    [
      { dateStatus: { ...ELIGIBLE, pending_date: { awaiting_start: false } } },
      { types: true, sends: true, opens: false },
    ],
  ])('%j allows %j', async (props, allowed) => {
    await show(props);
    await fireEvent.changeText(field(), 'more');
    await tap('Send message');
    await tap('More actions');
    expect({
      types: told.includes('typed more'),
      sends: told.includes('send'),
      opens: menu() !== null,
    }).toEqual(allowed);
  });

  test('a host without dates gets a camera in the place of the menu', async () => {
    await show({ onRequestDate: undefined });
    await tap('Attach image');
    expect(told).toEqual(['photo']);
  });
});

describe('the menu', () => {
  test.each([
    ['Send Image for 15 gems', undefined, 'photo'],
    ['Send Image for 15 gems', 15, 'photo'],
    ['Couple Selfie for 199 gems', 199, 'selfie'],
    ['Suggest Reply', 0, 'suggest'],
  ])('"%s" with %s gems goes ahead', async (entry, gemBalance, action) => {
    await show({ gemBalance });
    await tap('More actions');
    await tap(entry);
    expect(told).toEqual([action]);
    expect(menu()).toBeNull();
  });

  test.each([
    [/Send Image/, 14, 'You need 15 gems to send this photo. You have 14.', 'store'],
    [/Couple Selfie/, 100, 'You need 199 gems to generate a couple selfie. You have 100.', 'store'],
    [
      /Tap to see options/,
      14,
      'You need 80 gems to request a date. You have 7.',
      'store for a date',
    ],
  ])('%s leads a poor player to the store', async (entry, gemBalance, text, way) => {
    const request_blocked_reason = 'insufficient_gems';
    const dateStatus: DateStatus = { ...ELIGIBLE, can_request_date: false, request_blocked_reason };
    await show({ gemBalance, dateStatus });
    await tap('More actions');
    await tap(entry);
    await pass(750);
    expect(screen.getByText(text)).toBeTruthy();
    await tap(/Go to store/);
    expect(told).toEqual([way]);
  });

  test.each<[string, Partial<MessageInputProps>]>([
    ['Request Date', { dateStatus: null }],
    ['Request Date', { dateStatus: ELIGIBLE, isRequestLoading: true }],
    [
      'Request Date (Unlocked at level 3)',
      {
        dateStatus: { ...ELIGIBLE, current_level: 2, request_blocked_reason: 'insufficient_gems' },
      },
    ],
    ['Request Date for 80 gems', { dateStatus: { ...ELIGIBLE, can_request_date: false } }],
    ['Suggest Reply', { isSuggestDisabled: true }],
  ])('"%s" is inert for %j', async (entry, props) => {
    await show(props);
    await tap('More actions');
    expect(button(entry)).toBeDisabled();
  });

  test('a date is asked for with the player’s wish', async () => {
    await show({ dateStatus: ELIGIBLE });
    await tap('More actions');
    await tap(/Request Date/);
    await pass(750);
    await fireEvent.changeText(screen.getByLabelText('Date preference'), 'by the sea');
    await tap('Request date for 80 gems');
    expect(told).toEqual(['date by the sea']);
    expect(screen.queryByText('Plan Your Date')).toBeNull();
  });

  test('a date that is blocked says why', async () => {
    await show({
      dateStatus: { ...ELIGIBLE, can_request_date: false, request_blocked_reason: 'cooldown' },
    });
    await tap('More actions');
    await tap(/Request Date/);
    expect(told).toEqual(['blocked cooldown']);
    expect(menu()).toBeNull();
  });

  test('the second half of a double tap does not close it', async () => {
    await show();
    await tap('More actions');
    await tap('Close menu');
    await fireEvent(menu()!, 'requestClose');
    await pass(300);
    await tap('Close menu');
    expect(menu()).toBeNull();
  });

  test('the hint comes with level 2, and stays away once it has led into the menu', async () => {
    const hint = () => screen.queryByTestId('action-menu-hint', { includeHiddenElements: true });
    const seen = () => StorageService.get('@action_menu_hint_seen_v1');
    const wallet = new TestWallet();
    await show({}, wallet);
    expect(hint()).toBeNull();
    await wallet.become({ globalLevel: 2 });
    expect(hint()).not.toBeNull();

    await tap('More actions');
    expect(hint()).toBeNull();
    expect(await seen()).toBeNull();
    await fireEvent(menu()!, 'show');
    expect(await seen()).toBe('1');

    await screen.unmount();
    await show({}, wallet);
    expect(hint()).toBeNull();
  });
});
