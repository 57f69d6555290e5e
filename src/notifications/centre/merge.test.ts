/*
 * Tests how the push history, the tray and the social list become one list. The first test calls
 * the pure merge with hand-made times; the second goes through the fetch, with a fake API and a
 * mocked tray.
 */
import { localNotifications } from '@/platform/localNotifications';
import { fakeApi } from '@/testing/fakeApi';

import { GET_HISTORY, sent } from '../fakeNews';
import type { UnifiedNotification } from '../types';

import { fetchAndMergeNotifications, mergeAndSort } from './merge';
import { pushNotificationToUnified } from './pushHistory';

/**
 * With this as `referenceTime` and the default age of a week, the cut-off falls at exactly 0.
 */
const WEEK_MS = 604_800_000;

test('three sources make one week, newest first, each id once', () => {
  const from = (source: UnifiedNotification['source'], times: Record<string, number>) =>
    Object.entries(times).map(([id, time]) => ({
      ...pushNotificationToUnified(sent(id)),
      source,
      timestamp: new Date(time),
    }));
  // Time 0 drops out because an entry must be newer than the cut-off, while 1 stays. NaN fails
  // that comparison too. The push `a` at 5 beats the social `a` at 9, since source decides before
  // time does. The three entries left at 5 then keep the order push, local, social.
  const list = mergeAndSort(
    from('push', { a: 5, tooOld: 0, unreadable: NaN, oldest: 1 }),
    from('social', { a: 9, b: 9, c: 5, newest: 6 }),
    from('local', { b: 5 }),
    { referenceTime: WEEK_MS },
  );
  expect(list.map(({ source, id }) => `${source} ${id}`)).toEqual([
    'social newest',
    'push a',
    'local b',
    'social c',
    'push oldest',
  ]);
});

test('the history and the tray become entries, and a push without its data is known by its words', async () => {
  const message = sent('m', {
    type: 'delayed_message',
    opened: true,
    data: { character_id: 'c1' },
  });
  // Both entries have the id `m`. The later one replaces the earlier, which is why the result
  // below is the opened one.
  const api = fakeApi({ [GET_HISTORY]: { notifications: [sent('m'), message] } });
  const presented = (identifier: string, rest = {}) => ({
    identifier,
    title: null,
    body: 'Come back',
    data: {},
    deliveredAt: new Date(0),
    ...rest,
  });
  // The first has the same words as the history's message and is dropped as its double. The last
  // has no body and doesn't appear either, so three of the five remain.
  jest
    .spyOn(localNotifications, 'getPresented')
    .mockResolvedValue([
      presented('by-the-system', { title: message.title, body: message.body }),
      presented('daily-gems'),
      presented('stamina-c2', { data: { characterId: 'c2', avatarUrl: 'a.png' } }),
      presented('other'),
      presented('summary-by-the-system', { body: null }),
    ]);

  // `toMatchObject` also compares the length of arrays, so an extra entry would fail here. The
  // opened push counts as read, which leaves the three from the tray as unread.
  expect(await fetchAndMergeNotifications({ skip: 0, limit: 20 })).toMatchObject({
    notifications: [
      { notificationType: 'new_message', characterId: 'c1', isSeen: true, isActioned: false },
      { notificationType: 'daily_gems', title: '' },
      { notificationType: 'stamina_recovery', characterId: 'c2', avatarUrl: 'a.png' },
      { notificationType: 'local' },
    ],
    unreadCount: 3,
    failed: { push: false, local: false },
  });
  expect(api.asked[0]?.query).toEqual({ skip: '0', limit: '20' });
});
