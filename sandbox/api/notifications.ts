/*
 * Serves the startup notices and the player's social notifications, and marks notifications as
 * read. The list belongs to the player and its items are changed in place, so the next poll counts
 * and sends the new state. Items can be marked singly, by a list of ids or all at once, and the
 * last way also covers the pushes in the player's history.
 */
import type { MarkAllSeenResult, SocialNotificationsResponse } from '@/notifications/types';

import { replyIfChanged } from '../http/conditional';
import type { Endpoints } from '../http/endpoints';
import { signedIn } from '../http/signedIn';
import { markRead, notificationsOf } from '../world/notifications';
import { hasUnseenProfileContent } from '../world/personality';
import { pushesOf } from '../world/PushService';

const POLL_SECONDS = 30;

const READING = {
  type: 'object',
  properties: { notification_ids: { type: 'array', items: { type: 'string' } } },
};

export const notifications: Endpoints = (app, world) => {
  app.get('/api/notifications/startup', (request) => {
    // The notices are the same for every player. The call is here to turn away requests that are
    // not signed in.
    signedIn(world, request);
    return { notifications: world.state.startup_notices };
  });

  app.get('/api/v1/social-notifications', (request, reply) => {
    const player = signedIn(world, request);
    const list = notificationsOf(player);
    // The unread count and the unseen flag are part of what is compared, so a change in either is
    // sent even when the list itself is the same.
    return replyIfChanged(request, reply, {
      notifications: list,
      unread_count: list.filter((notification) => !notification.is_read).length,
      poll_again_in_seconds: POLL_SECONDS,
      has_unseen_profile_content: hasUnseenProfileContent(player),
    } satisfies SocialNotificationsResponse);
  });

  app.patch<{ Params: { id: string } }>('/api/v1/social-notifications/:id/actioned', (request) => {
    const list = notificationsOf(signedIn(world, request));
    const tapped = list.find(({ notification_id }) => notification_id === request.params.id);
    // An unknown id answers success false rather than 404. Tapping again moves actioned_at to the
    // later time.
    if (tapped) {
      tapped.actioned_at = world.clock.iso();
      markRead(tapped, tapped.actioned_at);
    }
    return { success: tapped !== undefined };
  });

  app.post<{ Body: { notification_ids?: string[] } }>(
    '/api/v1/social-notifications/read',
    { schema: { body: READING } },
    (request) => {
      const ids = request.body.notification_ids;
      notificationsOf(signedIn(world, request))
        .filter(({ notification_id }) => ids?.includes(notification_id) ?? true)
        .forEach((item) => markRead(item, world.clock.iso()));
      return { success: true };
    },
  );

  app.post('/api/notifications/mark-all-seen', (request): MarkAllSeenResult => {
    const marked_at = world.clock.iso();
    const player = signedIn(world, request);
    // The unseen items are picked out before they are marked, so the reply counts just the ones
    // this call changed.
    const items = notificationsOf(player).filter(({ seen_at }) => !seen_at);
    items.forEach((item) => markRead(item, marked_at));
    const pushes = pushesOf(player).filter(({ opened }) => !opened);
    // The opening time is left unset, because the push was only seen. The routes for a tapped push
    // fill it in.
    pushes.forEach((push) => (push.opened = true));
    return { push_count: pushes.length, social_count: items.length, marked_at };
  });
};
