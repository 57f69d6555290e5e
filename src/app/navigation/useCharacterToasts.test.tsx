import { act, renderHook } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { AuthEventEmitter } from '@/api/authEvents';
import { StorageService } from '@/api/storage';
import { MessagesProvider, useMessages } from '@/chat/MessagesProvider';
import { photoNews } from '@/chat/photoNews';
import type { ChatMessage } from '@/chat/types';
import { navigationService } from '@/core/navigation';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { toastManager } from '@/ui/toastManager';

import { useForegroundNotifications } from '../useForegroundNotifications';

import { useCharacterToasts } from './useCharacterToasts';

const GET_CHATS = 'GET /api/matches';
const GET_MESSAGES = 'GET /api/matches/m/chat/messages';
const GET_WALLET = 'GET /api/users/me/state';
const THEO = { match_id: 'm', character_id: 'theo', character_name: 'Theo', unread_count: 0 };
const LISTED = 'Photo is ready 📸';
const PUSHED = '📷 Photo';

const turnApp = jest.mocked(AppState.addEventListener).mock.calls[0]?.[1] as (
  state: AppStateStatus,
) => void;

/** Only what the player can have seen. */
let told: unknown[];
jest.spyOn(toastManager, 'show').mockImplementation((_, { text2, props } = {}) => {
  if (AppState.currentState === 'active') told.push(text2 ?? Object(props).body);
});

type Status = 'generating' | 'ready' | 'rejected';
const selfie = (status: Status) =>
  ({
    message_id: 7,
    type: 'image',
    sender_type: 'character',
    contents: { couple_selfie: true, status },
  }) as ChatMessage;

const turnTo = (state: AppStateStatus) => {
  AppState.currentState = state;
  return act(() => turnApp(state));
};

/** The player has taken a selfie with Theo and left the chat. It is still being made. */
async function takeSelfie() {
  const player = new Player();
  const wallet = new TestWallet({ gemBalance: 1 });
  const api = fakeApi({ [GET_WALLET]: { gem_balance: 200 } });
  const { result } = await renderHook(
    () => {
      useForegroundNotifications();
      useCharacterToasts();
      return useMessages((unread) => unread.watchPhotoGeneration);
    },
    providers({ player, wallet, inner: MessagesProvider }),
  );
  const watchPhotoGeneration = result.current;
  const answerChats = (has_generating_image: boolean) => {
    api.answer({ [GET_CHATS]: { chats: [{ ...THEO, has_generating_image }] } });
  };
  const play = {
    player,
    wallet,
    api,
    end(status: Status) {
      const later = { ...selfie('ready'), message_id: 8, contents: { status: 'ready' } };
      api.answer({ [GET_MESSAGES]: { messages: [later, selfie(status)] } });
      answerChats(false);
    },
    takeAnother: () => watchPhotoGeneration('theo'),
    /** How, the server tells only once the returned function is called. */
    async endInDoubt() {
      const late = lateReply();
      answerChats(false);
      api.answer({ [GET_MESSAGES]: late.reply });
      await pass(5000);
      return () => late.send({ messages: [selfie('ready')] });
    },
    push(character_id = 'theo') {
      const data = { type: 'ai_image_ready', character_id };
      sandboxDevice.receivePush({ notification: { title: 'Theo', body: PUSHED }, data });
      return pass(10);
    },
    /** The player opens the chat, sees all of it and leaves. */
    visit(status: Status) {
      photoNews().see('theo', [selfie(status)]);
    },
    async leaveFor(ms: number) {
      await turnTo('background');
      await pass(ms);
      await turnTo('active');
    },
  };
  answerChats(true);
  watchPhotoGeneration('theo');
  play.visit('generating');
  await pass(1000);
  return play;
}

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  told = [];
});
afterEach(() => {
  AuthEventEmitter.resetDebounce();
  AuthEventEmitter.emitAuthCleared();
  jest.useRealTimers();
});

test.each<[string, (play: Awaited<ReturnType<typeof takeSelfie>>) => unknown, string[]]>([
  ['its push is first', ({ end, push }) => (end('ready'), push()), [LISTED]],
  [
    'the list is first',
    async ({ end, push }) => (end('ready'), await pass(5000), push()),
    [LISTED],
  ],
  [
    'its push comes while its end is being read',
    async ({ endInDoubt, push }) => {
      const tell = await endInDoubt();
      await push();
      tell();
    },
    [LISTED],
  ],
  [
    'the list is out of reach',
    async ({ api, end, push }) => {
      expectConsoleError(/Poll unread counts failed/);
      api.answer({ [GET_CHATS]: refusal(500) });
      await push();
      await pass(15_000);
      end('ready');
    },
    [PUSHED],
  ],
  [
    'another one takes longer',
    async ({ end, push }) => {
      await push();
      await pass(15_000);
      end('ready');
      await push();
    },
    [PUSHED, LISTED],
  ],
  [
    'the player is away for a moment',
    async ({ end, push, leaveFor }) => (end('ready'), await push(), leaveFor(60_000)),
    [LISTED],
  ],
  [
    'the player leaves for long as its push comes',
    async ({ end, push }) => {
      end('ready');
      await turnTo('background');
      await push();
      await pass(600_000);
      await turnTo('active');
    },
    [PUSHED],
  ],
  [
    'the list answers a player who has just left',
    async ({ api, end, push, leaveFor }) => {
      const late = lateReply();
      api.answer({ [GET_CHATS]: late.reply });
      await pass(5000);
      await push();
      const away = leaveFor(60_000);
      end('ready');
      late.send({ chats: [THEO] });
      await away;
    },
    [LISTED],
  ],
  [
    'its push is quicker than the first look after a return',
    async ({ api, end, push, leaveFor }) => {
      const late = lateReply();
      api.answer({ [GET_CHATS]: late.reply });
      await leaveFor(30_000);
      await pass(100);
      await push();
      end('ready');
      late.send({ chats: [THEO] });
    },
    [LISTED],
  ],
  [
    'the player is away for longer than the list is watched',
    async ({ end, push, leaveFor }) => (end('ready'), await push(), leaveFor(600_000)),
    [PUSHED],
  ],
  [
    'the next one is refused',
    ({ api, end, takeAnother }) => {
      takeAnother();
      end('ready');
      const next = { ...selfie('rejected'), message_id: 9 };
      api.answer({ [GET_MESSAGES]: { messages: [next, selfie('ready')] } });
    },
    [LISTED],
  ],
  [
    'the messages are out of reach',
    ({ api, end }) => (end('rejected'), api.answer({ [GET_MESSAGES]: refusal(500) })),
    [LISTED],
  ],
])('each finished photo is told of once when %s', async (_, story, expected) => {
  await story(await takeSelfie());
  await pass(30_000);
  expect(told).toEqual(expected);
});

test.each<[string, (play: Awaited<ReturnType<typeof takeSelfie>>) => unknown]>([
  ['has just been seen in its chat', ({ end, visit }) => (end('ready'), visit('ready'))],
  ['is seen while its push waits', async ({ push, visit }) => (await push(), visit('ready'))],
  [
    'is seen before its end is known',
    async ({ endInDoubt, visit }) => {
      const tell = await endInDoubt();
      visit('ready');
      tell();
    },
  ],
  [
    'is before the eyes of who leaves before its end is known',
    async ({ endInDoubt, push }) => {
      const inView = jest.spyOn(navigationService, 'isChatInView').mockReturnValue(true);
      const tell = await endInDoubt();
      await push();
      inView.mockRestore();
      tell();
    },
  ],
  [
    'was for the last player',
    async ({ player, endInDoubt, push }) => {
      const tell = await endInDoubt();
      await push();
      // Before the providers hear of it.
      StorageService.renewSessionSignal();
      tell();
      await pass(100);
      await player.become('ben');
    },
  ],
])('a photo that %s is no news', async (_, story) => {
  await story(await takeSelfie());
  await pass(30_000);
  expect(told).toEqual([]);
});

test('a refused selfie is no news, but brings its gems back and keeps no other photo quiet', async () => {
  const { end, push, wallet } = await takeSelfie();
  end('rejected');
  await pass(5000);
  expect([told, wallet.get().gemBalance]).toEqual([[], 200]);

  await push();
  expect(told).toEqual([PUSHED]);
});

test('of a photo that the list is not watched for, or no longer, the push tells at once', async () => {
  const { push } = await takeSelfie();
  await push('mara');
  expect(told).toEqual([PUSHED]);

  await pass(200_000);
  await push();
  expect(told).toEqual([PUSHED, PUSHED]);
});
