import { APIService } from '@/api/apiService';
import { AuthEventEmitter } from '@/api/authEvents';
import { foregroundCoordinator } from '@/core/foreground';
import { navigationService } from '@/core/navigation';
import { keyValueStore } from '@/platform/keyValueStore';
import { localNotifications } from '@/platform/localNotifications';
import { pushMessaging } from '@/platform/pushMessaging';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { unreachable } from '@/testing/fakeNetwork';
import { haptics } from '@/ui/haptics';
import { toastManager } from '@/ui/toastManager';

import { dismissReminders } from '../dismissFromTray';
import { GET_HISTORY, GET_SOCIAL, inTray, MARK_ALL_SEEN, sent, social } from '../fakeNews';
import { NOTIFICATION_KEYS } from '../keys';
import { secretMatches } from '../secretMatches';

import { loadFromCache } from './cache';
import { NotificationCentre } from './NotificationCentre';

const ACTIONED = 'PATCH /api/v1/social-notifications/*/actioned';
const OFFLINE = { [GET_SOCIAL]: unreachable, [GET_HISTORY]: unreachable };

const show = jest.spyOn(toastManager, 'show').mockImplementation(() => {});
const buzz = jest.spyOn(haptics, 'impactLight').mockResolvedValue();
const openTab = jest.spyOn(navigationService, 'navigateToTab').mockImplementation(() => {});
const readTray = jest.spyOn(localNotifications, 'getPresented');

let api: FakeApi;
let centre: NotificationCentre;
let ends: (() => void)[] = [];

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const serve = (notifications: object[], rest?: object) =>
  api.answer({ [GET_SOCIAL]: { notifications, ...rest } });
const serveHistory = (...notifications: object[]) =>
  api.answer({ [GET_HISTORY]: { notifications } });
const ids = () => centre.get().notifications.map(({ id }) => id);
const toasts = () => show.mock.calls.map(([, options]) => options?.props);
const stop = () => ends.splice(0).forEach((end) => end());

/** A start of the app, with whatever the device has kept. */
async function start({ isOnboarding = false } = {}) {
  stop();
  centre = new NotificationCentre('anna');
  ends = [centre.open()];
  if (!isOnboarding) ends.push(centre.follow());
  await pass(10);
}

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  await keyValueStore.remove(NOTIFICATION_KEYS.CACHE);
  readTray.mockResolvedValue([]);
  api = fakeApi({ [MARK_ALL_SEEN]: {}, [ACTIONED]: {} });
  serve([]);
  serveHistory();
});
afterEach(() => {
  stop();
  jest.useRealTimers();
});

describe('news', () => {
  test('likes that grow from 3 to 5 are told once, and the toast opens the sheet', async () => {
    serve([social('a', { count: 3 })]);
    await start();
    serve([social('b', { count: 2 }), social('a', { count: 3 })]);
    await pass(60_000);
    expect(toasts()).toEqual([
      { icon: 'heart', title: 'Title a', body: 'Body a' },
      { icon: 'heart', title: '2 new likes', body: 'Body b' },
    ]);
    show.mock.calls[1]?.[1]?.onPress?.();
    expect(centre.get().isModalVisible).toBe(true);
  });

  const likes = (count: number, rest = {}) => social('a', { count, ...rest });
  test.each([
    ['one more', [likes(4)], ['Title a']],
    ['fewer', [likes(1)], []],
    ['more, but read', [likes(5, { is_read: true })], []],
    ['more, but long ago', [likes(5, { created_at: new Date(Date.now() - 600_000) })], []],
    [
      'more of two types',
      [social('b', { type: 'gift', count: 2 }), likes(6)],
      ['2 new notifications', '3 new likes'],
    ],
  ])('after three likes: %s', async (_name, next, titles) => {
    serve([likes(3)]);
    await start();
    show.mockClear();
    serve(next);
    await centre.fetchNotifications();
    expect(toasts()).toMatchObject(titles.map((title) => ({ title })));
  });

  test('the open sheet has no toast over it for what it lists', async () => {
    const withdraw = jest.spyOn(toastManager, 'withdraw');
    await start();
    centre.openModal();
    serve([social('a')]);
    await centre.fetchNotifications();
    expect([ids(), toasts()]).toEqual([['a'], []]);
    expect(withdraw).toHaveBeenCalledWith('socialNotification');
  });

  test('the onboarding is left in peace, and what came meanwhile is no news after it', async () => {
    serve([social('a')]);
    await start({ isOnboarding: true });
    await pass(60_000);
    expect(api.asked).toEqual([]);
    await centre.fetchNotifications();
    ends.push(centre.follow());
    await pass(10);
    expect([ids(), toasts()]).toEqual([['a'], []]);
  });
});

describe('failures', () => {
  test('offline keeps the list, also over a restart', async () => {
    serve([social('like')]);
    serveHistory(sent('push'));
    await start();
    api.answer(OFFLINE);
    await pass(30_000);
    expect(ids()).toEqual(['push', 'like']);
    await start();
    expect(ids()).toEqual(['push', 'like']);
    expect((await loadFromCache())?.notifications).toHaveLength(2);
  });

  test('a source that failed tells nothing twice, and holds up no other', async () => {
    const list = [social('like')];
    serve(list, { has_unseen_profile_content: true });
    readTray.mockResolvedValue([inTray('daily-gems')]);
    await start();
    api.answer({ [GET_SOCIAL]: refusal(500) });
    readTray.mockRejectedValue(new Error());
    serveHistory(sent('push'));
    await pass(30_000);
    expect(ids()).toEqual(['push', 'daily-gems', 'like']);
    expect(centre.get().hasUnseenProfileContent).toBe(true);
    serve(list);
    await pass(30_000);
    expect(toasts()).toHaveLength(1);
  });

  test('a damaged cache and a reply without a list leave it working', async () => {
    expectConsoleError(/Failed to load cache/, /Failed to process notifications/);
    await keyValueStore.set(NOTIFICATION_KEYS.CACHE, '{}');
    api.answer({ [GET_SOCIAL]: {} });
    await start();
    expect(centre.get().isLoading).toBe(false);
    serve([social('a')]);
    await pass(30_000);
    expect(ids()).toEqual(['a']);
  });

  test('a sign-out during a fetch leaves no list, no cache and no toast', async () => {
    serveHistory(sent('push'));
    readTray.mockResolvedValue([inTray('daily-gems')]);
    await start();
    expect(await loadFromCache()).not.toBeNull();
    const late = lateReply();
    api.answer({ [GET_SOCIAL]: late.reply });
    await pass(30_000);
    AuthEventEmitter.resetDebounce();
    AuthEventEmitter.emitAuthCleared();
    await dismissReminders('daily-gems');
    late.send({ notifications: [social('a')] });
    await pass(10);
    expect([await loadFromCache(), toasts()]).toEqual([null, []]);
    expect(ids()).not.toContain('a');
  });

  test('a call that the sign-out aborts is no failure, and its tap leads nowhere', async () => {
    serve([social('a')]);
    await start();
    const session = new AbortController();
    const signal = jest.spyOn(APIService, 'sessionSignal', 'get').mockReturnValue(session.signal);
    api.answer({ [ACTIONED]: lateReply().reply });
    const tap = centre.markActioned('a');
    await pass(10);
    session.abort();
    await tap;
    signal.mockRestore();
    expect(openTab).not.toHaveBeenCalled();
  });
});

describe('marks', () => {
  test('pushes and reminders stay seen through polls and a restart, until one comes anew', async () => {
    serveHistory(sent('push'));
    readTray.mockResolvedValue([inTray('daily-gems')]);
    await start();
    expect(centre.get().unreadCount).toBe(2);
    await centre.markAllSeen();
    const { notifications } = centre.get();
    buzz.mockClear();
    await pass(30_000);
    expect(centre.get().notifications).toBe(notifications);
    await start();
    expect([centre.get().unreadCount, buzz.mock.calls.length]).toEqual([0, 0]);

    readTray.mockResolvedValue([inTray('daily-gems')]);
    await pass(30_000);
    expect([centre.get().unreadCount, buzz.mock.calls.length]).toEqual([1, 1]);
  });

  test('a reminder that is over leaves the list at once, also with a read under way', async () => {
    readTray.mockResolvedValue([inTray('daily-gems'), inTray('swipe-recovery')]);
    await start();
    const late = lateReply();
    api.answer({ [GET_HISTORY]: late.reply });
    await pass(30_000);
    await dismissReminders('daily-gems');
    expect([ids(), centre.get().unreadCount]).toEqual([['swipe-recovery'], 1]);
    late.send({ notifications: [] });
    await pass(10);
    expect(ids()).toEqual(['swipe-recovery']);

    readTray.mockResolvedValue([inTray('daily-gems')]);
    await pass(30_000);
    expect(ids()).toEqual(['daily-gems']);
  });

  test('a push in the tray and in the history is one entry, whichever had it first', async () => {
    readTray.mockResolvedValue([inTray('message-7', { data: { notification_id: 'push' } })]);
    await start();
    await centre.markAllSeen();
    serveHistory(sent('push'));
    await pass(30_000);
    expect(centre.get().notifications).toMatchObject([{ source: 'push', isSeen: true }]);
  });

  test('an old reply undoes neither the marks nor the dot, a new one may', async () => {
    const reply = { notifications: [social('a')], has_unseen_profile_content: true };
    api.answer({ [GET_SOCIAL]: reply, 'POST /api/personas/1/update': {} });
    await start();
    const late = lateReply();
    api.answer({ [GET_SOCIAL]: late.reply });
    await pass(30_000);
    await Promise.all([centre.markAllSeen(), centre.clearProfileUnseenContent(1)]);
    late.send(reply);
    await pass(10);
    expect(centre.get()).toMatchObject({ unreadCount: 0, hasUnseenProfileContent: false });
    expect(api.askedFor('POST /api/personas/1/update')[0]?.body).toEqual({
      has_unseen_profile_content: false,
    });
    await pass(30_000);
    expect(centre.get()).toMatchObject({ unreadCount: 1, hasUnseenProfileContent: true });
  });

  test('all is seen after three seconds; what the server refused is tried again at the close', async () => {
    expectConsoleError(/Failed to mark all notifications as seen/);
    serve([social('a')]);
    await start();
    api.answer({ [MARK_ALL_SEEN]: refusal(500) });
    centre.openModal();
    await pass(2900);
    expect(api.askedFor(MARK_ALL_SEEN)).toHaveLength(0);
    await pass(200);
    expect(centre.get().unreadCount).toBe(1);
    api.answer({ [MARK_ALL_SEEN]: {} });
    centre.closeModal();
    await pass(10);
    expect(centre.get().unreadCount).toBe(0);
    serve([social('a', { is_read: true })]);
    centre.openModal();
    await pass(3100);
    expect(api.askedFor(MARK_ALL_SEEN)).toHaveLength(2);
  });

  test('what has not come to the phone is not marked, however late it comes', async () => {
    serve([social('a')]);
    await start();
    const open = async (answers: Parameters<FakeApi['answer']>[0]) => {
      api.answer(answers);
      centre.openModal();
      await pass(3100);
    };
    const marks = () => api.askedFor(MARK_ALL_SEEN).length;
    const late = lateReply();
    for (const answer of [unreachable, late.reply]) {
      await open({ [GET_SOCIAL]: answer });
      centre.closeModal();
      await pass(10);
      expect([marks(), centre.get().unreadCount]).toEqual([0, 1]);
    }
    late.send({ notifications: [social('b'), social('a')] });
    await pass(10);
    expect([marks(), centre.get().unreadCount]).toEqual([0, 2]);

    await open({ [GET_SOCIAL]: { notifications: [social('c'), social('b'), social('a')] } });
    expect([marks(), ids(), centre.get().unreadCount]).toEqual([1, ['c', 'b', 'a'], 0]);
  });

  test('only the entries that were named are read', async () => {
    serve([social('a'), social('b')]);
    api.answer({ 'POST /api/v1/social-notifications/read': {} });
    await start();
    await centre.markAsRead(['b']);
    expect(centre.get().notifications.map(({ isRead }) => isRead)).toEqual([false, true]);
  });
});

describe('a chat', () => {
  const theo = { matchId: 'm1', characterId: 'theo', characterName: 'Theo' };
  const from = (id: string, body: string, rest = {}) =>
    sent(id, { title: 'Theo', body, data: { match_id: 'm1', character_id: 'theo' }, ...rest });

  test('takes along from the tray what was seen in it, once it is known whose that is', async () => {
    const dismiss = jest.spyOn(localNotifications, 'dismiss');
    const pushed = (body: string) => inTray(body, { title: 'Theo', body });
    const namesake = { character_id: 'another' };
    const history = [
      from('a', 'Awake?'),
      from('b', 'Photo', { type: 'ai_image_ready' }),
      from('c', 'Hi'),
      from('d', 'Hi', { data: namesake }),
      from('e', 'Your date ends soon', { type: 'date_expiring_soon' }),
      from('f', 'Long ago', { sent_at: '2026-01-01' }),
    ];
    const words = ['Awake?', 'Photo', 'Long ago', 'Hi', 'Your date ends soon', 'I am rested'];
    const tray = words.map(pushed);
    readTray.mockResolvedValue(tray);
    api.answer({ [GET_HISTORY]: refusal(500) });
    await start();
    centre.seeChat(theo, { at: Date.now(), photosAt: Date.now() });
    await pass(10);
    expect(dismiss).not.toHaveBeenCalled();

    // The same words again.
    readTray.mockResolvedValue([...tray, { ...pushed('Awake?'), identifier: 'later' }]);
    serveHistory(...history);
    await start();
    expect(dismiss.mock.calls.flat()).toEqual(['Awake?', 'Photo', 'Long ago']);
  });

  test('is not named before its reveal, unless the player has found it', async () => {
    const reveal = secretMatches().conceal(['theo']);
    serve([social('a')]);
    api.answer({ [GET_HISTORY]: refusal(500) });
    readTray.mockResolvedValue([inTray('tray', { title: 'Theo', body: 'Hi' })]);
    await start();
    expect([ids(), centre.get().unreadCount]).toEqual([['a'], 1]);

    serveHistory(from('b', 'Hi'));
    const late = lateReply();
    api.answer({ 'POST /api/v1/social-notifications/read': late.reply });
    centre.openModal();
    await pass(3100);
    secretMatches().discover('theo');
    late.send({});
    await pass(10);
    // It would have marked all that the server has.
    expect(api.askedFor(MARK_ALL_SEEN)).toEqual([]);
    expect([ids(), centre.get().unreadCount]).toEqual([['b', 'a'], 1]);

    reveal();
    await pass(500);
    const revealAgain = secretMatches().conceal(['theo']);
    serveHistory(from('b', 'Hi'), from('c', 'Hello?'));
    await centre.fetchNotifications();
    expect(ids()).toEqual(['a']);
    revealAgain();
    await pass(500);
    expect(ids()).toHaveLength(3);
  });
});

describe('taps', () => {
  beforeEach(async () => {
    serve([social('a')]);
    await start();
    centre.openModal();
  });

  test('two taps lead on once, also when the server is not to be reached', async () => {
    expectConsoleError(/Failed to mark notification as actioned/);
    api.answer({ [ACTIONED]: refusal(500) });
    await Promise.all([centre.markActioned('a'), centre.markActioned('a')]);
    expect(api.askedFor(ACTIONED)).toHaveLength(1);
    expect(openTab.mock.calls).toEqual([['Swipe']]);
    expect(centre.get()).toMatchObject({
      isModalVisible: false,
      notifications: [{ isActioned: true }],
    });
  });

  test('a tap that was given up takes nobody away later, and holds up no other', async () => {
    const late = lateReply();
    api.answer({ [ACTIONED]: late.reply });
    const tap = centre.markActioned('a');
    await pass(10);
    centre.closeModal();
    centre.openModal();
    api.answer({ [ACTIONED]: {} });
    await centre.markActioned('a');
    expect(openTab).toHaveBeenCalledTimes(1);

    centre.openModal();
    late.send({});
    await tap;
    expect([openTab.mock.calls.length, centre.get().isModalVisible]).toEqual([1, true]);
  });

  test.each([200, 500])(
    'a tap leads on while its report hangs, not once that ends (%i)',
    async (status) => {
      if (status === 500) expectConsoleError(/Failed to mark notification as actioned/);
      const late = lateReply();
      api.answer({ [ACTIONED]: late.reply });
      void centre.markActioned('a');
      await pass(2000);
      expect([openTab.mock.calls.length, centre.get().isModalVisible]).toEqual([1, false]);

      centre.openModal();
      late.send(refusal(status));
      await pass(10);
      expect([openTab.mock.calls.length, centre.get().isModalVisible]).toEqual([1, true]);
      expect(centre.get().notifications).toMatchObject([{ isActioned: true }]);
    },
  );

  test('a tap in the tray takes the sheet out of the way', async () => {
    const subscribe = jest.spyOn(pushMessaging, 'onOpenedApp');
    await start();
    centre.openModal();
    subscribe.mock.lastCall?.[0]({ data: {} });
    expect(centre.get().isModalVisible).toBe(false);
  });
});

test('it asks as often as the server wants, and on a return unless it just has been told', async () => {
  const reads = () => api.askedFor(GET_SOCIAL).length;
  serve([], { poll_again_in_seconds: 60 });
  await start();
  await pass(4000);
  foregroundCoordinator.triggerForeground();
  await pass(55_000);
  expect(reads()).toBe(1);
  await pass(7000);
  expect(reads()).toBe(2);

  api.answer({ [GET_SOCIAL]: refusal(500) });
  foregroundCoordinator.triggerForeground();
  await pass(10);
  expect(reads()).toBe(3);
  await pass(3000);
  foregroundCoordinator.triggerRefresh();
  await pass(10);
  expect(reads()).toBe(4);
  await pass(30_000);
  expect(reads()).toBe(5);
  stop();
  await pass(60_000);
  expect(reads()).toBe(5);
});
