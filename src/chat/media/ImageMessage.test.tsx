import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { drawFewFrames, pass } from '@/testing/clock';
import { lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';
import type { TestWallet } from '@/testing/TestWallet';
import { toastHost } from '@/ui/toastHost';

import { fakeMessage } from '../bubbles/fakeMessage';
import { GalleryEventEmitter } from '../photoDeleted';
import type { ChatMessage, MessageContents } from '../types';

import { fakePurse } from './fakePurse';
import { ImageMessage } from './ImageMessage';
import { fitImageSize } from './photo/photoSize';

const APPROVE = 'POST /api/matches/m/chat/approve_image_message/7';
const DECLINE = 'POST /api/matches/m/chat/decline_image_message/7';
const READ = 'GET /api/matches/m/chat/messages';
const DELETE = 'DELETE /api/matches/m/gallery/7';
const ITEMS = 'GET /api/check-in/status';
const USER = { sender_type: 'user' } as const;
const REFUNDED = "Photo couldn't be sent — your gems were returned";

const photo = (contents: MessageContents, more?: Partial<ChatMessage>) =>
  fakeMessage('image', contents, more);
const offer = (contents: MessageContents = {}) =>
  photo({ ai_generated: true, pending_approval: true, gem_cost: 50, ...contents });
const approval = (more: object = {}) => ({
  ...offer({ status: 'generating' }),
  ...{ gem_balance: 50, paid_with: 'gems', bonus_xp: 0, level_up: false, ...more },
});

let api: FakeApi;
let wallet: TestWallet;
const host = {
  onLongPress: jest.fn(),
  onMessageUpdated: jest.fn(),
  onImageApproved: jest.fn(),
  onImageDeleted: jest.fn(),
};

const rowOf = (message: ChatMessage) => (
  <ImageMessage {...host} message={message} characterName="Mara" />
);
const show = (message: ChatMessage) => render(rowOf(message), providers({ wallet }));
const holding = (ai_photo: number) => ({ [ITEMS]: { enabled: true, inventory: { ai_photo } } });
async function holdFreePhotos(count: number) {
  api.answer(holding(count));
  await act(() => wallet.refreshDailyCheckIn());
}
async function press(label: string | RegExp) {
  await fireEvent.press(screen.getByLabelText(label));
  await pass(10);
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  drawFewFrames();
  ({ api, wallet } = fakePurse());
});
afterEach(async () => {
  await pass(6000);
  jest.restoreAllMocks();
});

test.each([
  [offer(), 'Mara wants to send you a photo'],
  [offer({ status: 'pending_approval' }), 'Accept (50💎)'],
  [offer({ status: 'expired' }), 'Photo expired'],
  [offer({ status: 'rejected' }), REFUNDED],
  [photo({ couple_selfie: true, status: 'generating' }), 'generating couple selfie...'],
  [photo({ couple_selfie: true, status: 'failed' }), REFUNDED],
  [photo({ status: 'rejected', image_url: 'mine.jpg' }, USER), REFUNDED],
])('case %#: in place of a photo it says so', async (message, text) => {
  await show(message);
  expect(screen.getByText(text)).toBeOnTheScreen();
  expect(screen.queryByLabelText('Photo')).toBeNull();
});

describe('an offer', () => {
  test('is answered once, brings its XP, and becomes the photo', async () => {
    const late = lateReply();
    const made = offer({ status: 'ready', image_url: 'made.jpg' });
    api.answer({ [APPROVE]: late.reply, [READ]: { messages: [made] } });
    await show(offer());
    await press('Accept photo for 50 gems');
    await press('Decline photo');
    late.send(approval({ bonus_xp: 5, level_up: true, new_level: 3 }));
    await pass(10);
    expect(screen.getByText('sending a photo')).toBeOnTheScreen();
    expect(wallet.get().gemBalance).toBe(50);
    expect(host.onImageApproved.mock.calls).toEqual([[5, true, 3]]);

    await pass(20_000);
    expect(screen.getByLabelText('Photo')).toBeOnTheScreen();
    expect(host.onMessageUpdated).toHaveBeenLastCalledWith(made);
    expect(api.calls()).toEqual([APPROVE, READ]);
  });

  test('that comes to nothing shows its refund', async () => {
    api.answer({ [APPROVE]: approval(), [READ]: { messages: [offer({ status: 'failed' })] } });
    await show(offer());
    await press(/Accept/);
    await pass(3100);
    expect(screen.getByText(REFUNDED)).toBeOnTheScreen();
    expect(wallet.get().gemBalance).toBe(100);
    expect(host.onImageApproved).not.toHaveBeenCalled();
  });

  test('needs gems, unless there is a free photo', async () => {
    api.answer({ [APPROVE]: approval({ paid_with: 'credit' }) });
    await wallet.become({ gemBalance: 10 });
    await show(offer());
    await press(/Accept/);
    expect(screen.getByText(/need 50 gems to accept this photo. You have 10/)).toBeOnTheScreen();
    await press('Cancel');
    expect(api.calls()).toEqual([]);

    await holdFreePhotos(2);
    expect(screen.getByText('Accept free (2 left)')).toBeOnTheScreen();
    await press('Accept photo using a free AI photo');
    expect(api.calls()).toEqual([ITEMS, APPROVE, ITEMS]);
  });

  test.each([refusal(504), refusal(409)])(
    'costs gems again once the last free photo may have gone, whatever became of the reply (%#)',
    async (reply) => {
      await holdFreePhotos(1);
      api.answer({ [APPROVE]: reply, ...holding(0) });
      await show(offer());
      await press('Accept photo using a free AI photo');
      await pass(100);
      expect(screen.getByLabelText('Accept photo for 50 gems')).toBeOnTheScreen();
    },
  );

  test.each([
    ['that another one is taking', 1, 'Accept free (1 left)'],
    ['that has paid before the wallet heard of it', 0, 'Accept (50💎)'],
  ])('does not offer the free photo %s', async (_, known, accept) => {
    const [late, told] = [lateReply(), lateReply()];
    await holdFreePhotos(known);
    await render(
      <>
        <ImageMessage {...host} message={offer()} characterName="Mara" />
        <ImageMessage {...host} message={{ ...offer(), message_id: 8 }} characterName="Mara" />
      </>,
      providers({ wallet }),
    );
    api.answer({ [APPROVE]: late.reply, [ITEMS]: told.reply });
    await fireEvent.press(screen.getAllByText(accept)[0]!);
    void wallet.refreshDailyCheckIn();
    await pass(10);
    // From before the photo was paid for.
    if (known === 0) late.send(approval({ paid_with: 'credit' }));
    await pass(10);
    api.answer({ [ITEMS]: refusal(504) });
    told.send({ enabled: true, inventory: { ai_photo: 1 } });
    await pass(10);
    expect(screen.getByText('Accept (50💎)')).toBeOnTheScreen();
    expect(screen.queryByText('Accept free (1 left)')).toBeNull();
  });

  test('stays when an answer fails, and ends when it is declined', async () => {
    const alert = jest.spyOn(Alert, 'alert');
    api.answer({ [APPROVE]: refusal(409, { detail: 'Too late.' }) });
    await show(offer());
    await press(/Accept/);
    api.answer({ [DECLINE]: offer({ status: 'declined' }) });
    await press('Decline photo');
    expect(alert.mock.calls.map(([title, text]) => `${title}: ${text}`)).toEqual([
      'Error: Too late.',
      'Declined: Photo declined',
    ]);
    expect(screen.getByText('Photo declined')).toBeOnTheScreen();
    expect(host.onMessageUpdated.mock.calls).toEqual([[offer({ status: 'declined' })]]);
  });
});

describe('a photo', () => {
  test.each([
    [1000, 2000, 150, 300, true],
    [2000, 1000, 280, 140, false],
    [200, 100, 200, 100, false],
    [300, 310, 280, 289.3, true],
    [290, 300, 280, 289.7, false],
    [0, 0, 280, 300, false],
  ])('of %d by %d shows at %d by %d', (width, height, shownWidth, shownHeight, isTruncated) => {
    expect(fitImageSize({ width, height }, { width: 280, height: 300 })).toEqual({
      width: expect.closeTo(shownWidth, 1),
      height: expect.closeTo(shownHeight, 1),
      isTruncated,
    });
  });

  test('keeps its size and stays uncovered when the sent row takes the place of the sending one', async () => {
    const local_uri = 'file:///picked.jpg';
    await show(photo({ local_uri }, USER));
    expect(screen.getByTestId('chat-photo-veil')).toBeOnTheScreen();
    const source = { width: 1000, height: 2000 };
    await fireEvent(screen.getByTestId('chat-photo'), 'load', { nativeEvent: { source } });

    await show(photo({ local_uri, sending: true }, USER));
    expect(screen.getByText('Sending…')).toBeOnTheScreen();
    const picture = screen.getByTestId('chat-photo');
    await screen.rerender(
      rowOf(photo({ local_uri, image_url: 'https://photos.test/7.jpg' }, USER)),
    );
    // A new one would be black until it has loaded.
    expect(screen.getByTestId('chat-photo') === picture).toBe(true);
    const bubble = screen.getByLabelText('You: Photo');
    expect(bubble).toHaveStyle({ width: 150 });
    expect(bubble.props.accessibilityState.busy).toBe(false);
    expect(screen.queryByTestId('chat-photo-veil')).toBeNull();
  });

  test('of the character is deleted from its viewer, everywhere or, when that fails, nowhere', async () => {
    const heard = jest.fn();
    const unsubscribe = GalleryEventEmitter.onPhotoDeleted(heard);
    api.answer({ [DELETE]: refusal(500) });
    await show(photo({ image_url: 'hers.jpg' }));
    await press('Photo');
    await press('Delete image');
    await press('Delete photo');
    expect(toastHost.get().toast?.text1).toBe('Failed to delete image');
    expect(host.onImageDeleted).not.toHaveBeenCalled();

    // The first try had reached the server.
    api.answer({ [DELETE]: refusal(404) });
    await press('Delete image');
    await press('Delete photo');
    expect(screen.queryByLabelText('Close image viewer')).toBeNull();
    expect(host.onImageDeleted.mock.calls).toEqual([[7]]);
    expect(heard.mock.calls).toEqual([[{ matchId: 'm', messageId: 7, imageId: 'msg_7' }]]);
    unsubscribe();
  });

  test('of the user can be viewed, and not deleted', async () => {
    await show(photo({ image_url: 'mine.jpg' }, USER));
    await press('You: Photo');
    expect(screen.getByLabelText('Close image viewer')).toBeOnTheScreen();
    expect(screen.queryByLabelText('Delete image')).toBeNull();
  });
});
