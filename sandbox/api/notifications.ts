import type { MarkAllSeenResult, SocialNotificationsResponse } from '@/notifications/types';

import { replyIfChanged } from '../http/conditional';
import type { Endpoints } from '../http/endpoints';
import { signedIn } from '../http/signedIn';
import { notificationsOf } from '../world/notifications';
import { hasUnseenProfileContent } from '../world/personality';

const POLL_SECONDS = 30;

export const notifications: Endpoints = (app, world) => {
  app.get('/api/notifications/startup', (request) => {
    signedIn(world, request);
    return { notifications: world.state.startup_notices };
  });

  app.get('/api/v1/social-notifications', (request, reply) => {
    const player = signedIn(world, request);
    const list = notificationsOf(player);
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
    if (tapped) Object.assign(tapped, { actioned_at: world.clock.iso(), is_read: true });
    return { success: tapped !== undefined };
  });

  app.post('/api/notifications/mark-all-seen', (request): MarkAllSeenResult => {
    const marked_at = world.clock.iso();
    const unseen = notificationsOf(signedIn(world, request)).filter(({ seen_at }) => !seen_at);
    unseen.forEach((notification) => {
      notification.seen_at = marked_at;
      notification.is_read = true;
    });
    return { push_count: 0, social_count: unseen.length, marked_at };
  });
};
