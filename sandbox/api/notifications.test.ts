/*
 * Follows news and pushes from the sandbox routes that send them to the player routes that list
 * and mark them. Both lists put the newest entry first, and the expectations rely on that order.
 * The tests also rely on what the player already has at the start, such as a few likes.
 */
import type { PushHistoryReply, SocialNotificationsResponse } from '@/notifications/types';

import { asSam, call, SAM, serveEachTest, signIn } from '../testing';
import type { PushMessage } from '../world/PushService';

serveEachTest();

const SOCIAL = '/api/v1/social-notifications';
const tell = (body: object) => call('POST', `/sandbox/players/${SAM}/news`, { body });
const social = async () => (await asSam<SocialNotificationsResponse>('GET', SOCIAL)).body;
const history = async (query = '') =>
  (await asSam<PushHistoryReply>('GET', `/api/push/notifications${query}`)).body;

/**
 * Gives the path of the new push in the player's history, to which a test adds /opened or
 * /actioned.
 */
async function push(kind: string) {
  const sent = await call<{ message: PushMessage }>('POST', `/sandbox/players/${SAM}/push`, {
    body: { kind },
  });
  return `/api/push/notifications/${sent.body.message.data.notification_id}`;
}

test('likes are folded until they are read, and an unchanged list is not sent again', async () => {
  // The ETag is taken before anything is sent: it gets a 304 while the list stands still, and a
  // full answer once the likes arrive.
  const headers = { 'If-None-Match': (await asSam('GET', SOCIAL)).headers.get('ETag')! };
  expect((await asSam('GET', SOCIAL, undefined, headers)).status).toBe(304);
  await tell({ kind: 'like', count: 2 });
  expect((await asSam('GET', SOCIAL, undefined, headers)).status).toBe(200);

  await tell({ kind: 'announcement' });
  // The announcement is newer, so the folded likes come second.
  const [, likes] = (await social()).notifications;
  await asSam('POST', `${SOCIAL}/read`, { notification_ids: [likes!.notification_id] });
  await tell({ kind: 'like' });
  // The two likes joined an unread entry that already held three, which makes 5. Once that entry
  // is read, the next like opens one of its own with a count of 1. Only the new like and the
  // announcement are unread.
  expect(await social()).toMatchObject({
    unread_count: 2,
    notifications: [{ count: 1 }, { category: 'announcements' }, { count: 5, is_read: true }],
  });
});

test('what was pushed to a device stands in the history, which only its owner can mark', async () => {
  // No device is registered yet, so this push stays out of the history, and the total below is 3
  // rather than 4.
  await push('gift');
  await asSam('POST', '/api/push/register', { token: 'phone' });
  const [like, gems, match] = [await push('like'), await push('daily_gems'), await push('match')];
  expect(await history('?skip=1&limit=1')).toMatchObject({
    notifications: [{ type: 'daily_gems', opened: false }],
    total: 3,
    has_more: true,
  });

  await asSam('POST', `${like}/opened`);
  await asSam('PATCH', `${gems}/actioned`);
  // The push is not in Kim's own history, so this call leaves it unopened, and it is the one that
  // push_count reports below.
  await call('POST', `${match}/opened`, { token: (await signIn('kim@example.com')).access_token });
  expect((await asSam('POST', '/api/notifications/mark-all-seen')).body).toMatchObject({
    push_count: 1,
    social_count: 1,
  });
  // Marking everything seen sets opened but no time, while the two that were tapped carry the time
  // of the tap.
  expect((await history()).notifications).toMatchObject([
    { type: 'fake_match', opened: true, opened_at: null },
    { opened: true, opened_at: expect.any(String) },
    { opened: true, opened_at: expect.any(String) },
  ]);
});
