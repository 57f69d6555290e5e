import { renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { AuthEventEmitter } from '@/api/authEvents';
import { StorageService } from '@/api/storage';
import { MessagesProvider, useMessageLists, useMessages } from '@/chat/MessagesProvider';
import type { ChatMessage } from '@/chat/types';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { toastManager } from '@/ui/toastManager';

import { useCharacterToasts } from './useCharacterToasts';

const GET_CHATS = 'GET /api/matches';
const GET_MESSAGES = 'GET /api/matches/m/chat/messages';
const GET_WALLET = 'GET /api/users/me/state';
const LISTED = 'Photo is ready 📸';

const show = jest.spyOn(toastManager, 'show').mockImplementation(() => {});
const told = () => show.mock.calls.map(([, toast]) => toast?.text2);

type Status = 'generating' | 'ready' | 'rejected';
const selfie = (status: Status) =>
  ({
    message_id: 7,
    type: 'image',
    sender_type: 'character',
    contents: { couple_selfie: true, status },
  }) as ChatMessage;

/** The player has taken a selfie with Theo and left the chat. It is still being made. */
async function takeSelfie() {
  const player = new Player();
  const wallet = new TestWallet({ gemBalance: 1 });
  const api = fakeApi({ [GET_WALLET]: { gem_balance: 200 } });
  const { result } = await renderHook(
    () => {
      useCharacterToasts();
      const watchPhotoGeneration = useMessages((unread) => unread.watchPhotoGeneration);
      return { lists: useMessageLists(), watchPhotoGeneration };
    },
    providers({ player, wallet, inner: MessagesProvider }),
  );
  const { lists, watchPhotoGeneration } = result.current;
  const answerChats = (has_generating_image: boolean) => {
    const theo = { match_id: 'm', character_id: 'theo', character_name: 'Theo', unread_count: 0 };
    api.answer({ [GET_CHATS]: { chats: [{ ...theo, has_generating_image }] } });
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
    /** How, the server tells only once the returned function is called. */
    async endInDoubt() {
      const late = lateReply();
      answerChats(false);
      api.answer({ [GET_MESSAGES]: late.reply });
      await pass(5000);
      return () => late.send({ messages: [selfie('ready')] });
    },
    /** The player opens the chat, sees all of it and leaves. */
    visit(status: Status) {
      lists.of('m').takeNewest({ messages: [selfie(status)], has_more: false });
      lists.left.emit({ matchId: 'm', newest: undefined, isAllSeen: true });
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
  show.mockClear();
});
afterEach(() => {
  AuthEventEmitter.resetDebounce();
  AuthEventEmitter.emitAuthCleared();
  jest.useRealTimers();
});

test('a finished selfie is news, also when the messages are out of reach', async () => {
  const { api, end } = await takeSelfie();
  end('rejected');
  api.answer({ [GET_MESSAGES]: refusal(500) });
  await pass(5000);
  expect(told()).toEqual([LISTED]);
});

test.each<[string, (play: Awaited<ReturnType<typeof takeSelfie>>) => unknown]>([
  ['has just been seen in its chat', ({ end, visit }) => (end('ready'), visit('ready'))],
  [
    'is seen before its end is known',
    async ({ endInDoubt, visit }) => {
      const tell = await endInDoubt();
      visit('ready');
      tell();
    },
  ],
  [
    'was for the last player',
    async ({ player, endInDoubt }) => {
      const tell = await endInDoubt();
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
  expect(told()).toEqual([]);
});

test('a refused selfie is no news, but brings its gems back', async () => {
  const { end, wallet } = await takeSelfie();
  end('rejected');
  await pass(5000);
  expect([told(), wallet.get().gemBalance]).toEqual([[], 200]);
});
