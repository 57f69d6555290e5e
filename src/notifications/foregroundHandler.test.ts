import { APIService } from '@/api/apiService';
import { navigationService } from '@/core/navigation';
import { localNotifications } from '@/platform/localNotifications';
import '@/platform/pushMessaging';
import { toastManager } from '@/ui/toastManager';

import { characterNews } from './characterNews';
import {
  createNotificationChannels,
  onForegroundMessagePush,
  setupForegroundNotificationHandler,
} from './foregroundHandler';
import { secretMatches } from './secretMatches';

const show = jest.spyOn(toastManager, 'show').mockImplementation(() => {});
const markOpened = jest.spyOn(APIService, 'markNotificationOpened').mockResolvedValue({});
const at = (route: string, params = {}) => {
  jest.spyOn(navigationService, 'getCurrentRoute').mockReturnValue(route);
  jest.spyOn(navigationService, 'getCurrentParams').mockReturnValue(params);
};

const routes = {
  onMessagePress: jest.fn(),
  onNewMatchPress: jest.fn(),
  onDailyGemsPress: jest.fn(),
  onStaminaRecoveryPress: jest.fn(),
};
let remove: () => void;

beforeEach(() => {
  jest.clearAllMocks();
  at('Explore');
  remove = setupForegroundNotificationHandler(routes);
});
afterEach(() => remove());

async function arrive(data: Record<string, unknown>) {
  sandboxDevice.receivePush({ notification: { title: 'Mara', body: 'Hi!' }, data });
  await new Promise((resolve) => setTimeout(resolve));
  return show.mock.calls.at(-1);
}

const mara = { match_id: 'm1', character_id: 'c1', character_name: 'Mara', avatar_url: 'a.png' };

test('a message shows as a toast that leads to its chat and counts as opened', async () => {
  const toast = await arrive({ type: 'delayed_message', notification_id: 'n1', ...mara });
  expect(toast).toMatchObject(['notification', { text1: 'Mara', text2: 'Hi!' }]);
  toast?.[1]?.onPress?.();
  expect(routes.onMessagePress).toHaveBeenCalledWith('m1', 'c1', 'Mara', 'a.png');
  expect(markOpened).toHaveBeenCalledWith('n1');
});

test.each([
  ['fake_match', 'newMatch', 'onNewMatchPress'],
  ['daily_check_in', 'localNotification', 'onDailyGemsPress'],
  ['stamina_recovery', 'localNotification', 'onStaminaRecoveryPress'],
  ['like', 'localNotification', null],
  ['constructor', 'localNotification', null],
] as const)('%s shows as %s', async (type, toastType, route) => {
  const toast = await arrive({ type, ...mara });
  expect(toast?.[0]).toBe(toastType);
  toast?.[1]?.onPress?.();
  const called = Object.entries(routes).filter(([, spy]) => spy.mock.calls.length > 0);
  expect(called.map(([name]) => name)).toEqual(route ? [route] : []);
});

test.each([
  ['what the notification centre tells', 'Explore', {}, { type: 'gem_refund' }, false],
  [
    'the chat that is open',
    'ChatDetail',
    { characterId: 'c1' },
    { type: 'new_message', ...mara },
    false,
  ],
  [
    'another chat than the open one',
    'ChatDetail',
    { characterId: 'c2' },
    { type: 'new_message', ...mara },
    true,
  ],
  ['likes while swiping', 'Swipe', {}, { type: 'like' }, false],
  [
    'what should lead to the store, there',
    'Store',
    {},
    { type: 'like', action_target: ' Store ' },
    false,
  ],
  [
    'the look to pick, while the wizard leads there',
    'Progress',
    { draftId: 'd1' },
    { type: 'image_options_ready', draft_id: 'd1' },
    false,
  ],
  [
    'another draft than the one in the wizard',
    'ImagePicker',
    { draftId: 'd2' },
    { type: 'image_options_ready', draft_id: 'd1' },
    true,
  ],
  [
    'a draft that has left the step in view',
    'Summary',
    { draftId: 'd1' },
    { type: 'image_options_ready', draft_id: 'd1' },
    true,
  ],
  [
    'the character that is being met',
    'Done',
    { characterId: 'c1' },
    { type: 'character_finalized', ...mara },
    false,
  ],
  [
    'the character that one is talking to already',
    'ChatDetail',
    { characterId: 'c1' },
    { type: 'character_finalized', ...mara },
    false,
  ],
  ['what leads nowhere', 'Matches', {}, { type: 'new_match', action: { type: 'none' } }, true],
])('a toast for %s', async (_name, route, params, data, isShown) => {
  at(route, params);
  await arrive(data);
  expect(show).toHaveBeenCalledTimes(isShown ? 1 : 0);
});

test('neither the chat beside the list gets a toast nor what the list shows, while in view', async () => {
  navigationService.setChatInTab('c1');
  const toasts = [];
  for (const route of ['Matches', 'Store']) {
    at(route);
    await arrive({ type: 'new_message', ...mara });
    toasts.push(show.mock.calls.length);
  }
  at('Matches');
  await arrive({ type: 'fake_match', ...mara });
  navigationService.setChatInTab('c1', 'm1', () => {});
  await arrive({ type: 'fake_match', ...mara });
  navigationService.setChatInTab(null);
  expect([...toasts, show.mock.calls.length]).toEqual([0, 1, 2]);
});

test('a new match is told of by its reveal, and only then by what they wrote', async () => {
  const reveal = secretMatches().conceal(['c1']);
  await arrive({ type: 'new_message', ...mara });
  await arrive({ type: 'fake_match', ...mara });
  await arrive({ type: 'ai_image_ready', ...mara });
  expect(show).not.toHaveBeenCalled();

  reveal();
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(show.mock.calls).toMatchObject([['notification', { text1: 'Mara', text2: 'Hi!' }]]);
  characterNews().forget('c1');
});

test('the app starts without its channels when the system refuses one', async () => {
  expectConsoleError(/Failed to create notification channels/);
  const setChannel = jest.spyOn(localNotifications, 'setChannel');
  expect(await createNotificationChannels()).toBe(true);
  setChannel.mockRejectedValueOnce(new Error('no'));
  expect(await createNotificationChannels()).toBe(false);
});

test('a chat hears of messages alone, also where no toast shows, until it leaves', async () => {
  at('ChatDetail', { characterId: 'c1' });
  const heard = jest.fn();
  const leave = onForegroundMessagePush(heard);
  await arrive({ type: 'delayed_message', ...mara });
  await arrive({ type: 'proactive_message', characterId: 'c2' });
  await arrive({ type: 'ai_image_ready', ...mara });
  leave();
  await arrive({ type: 'new_message', ...mara });
  expect(heard.mock.calls).toEqual([
    [{ matchId: 'm1', characterId: 'c1' }],
    [{ characterId: 'c2' }],
  ]);
});
