import type { MatchRef } from '@/chat/types';
import type { DeliveredNotification } from '@/platform/localNotifications.types';

import { readPushPayload } from '../pushPayload';
import { isMessageType, parseNotificationType } from '../pushTypes';
import type { ChatLook, UnifiedNotification } from '../types';

import { fromSource, saysTheSame, WEEK_MS } from './merge';

/** By match and by character: a push may name only one of them. */
export type SeenChats = Readonly<Record<string, ChatLook>>;

export function afterLook(
  seen: SeenChats,
  { matchId, characterId }: MatchRef,
  look: ChatLook,
): SeenChats {
  // Nothing older is listed.
  const recent = Object.entries(seen).filter(([, { at }]) => at > look.at - WEEK_MS);
  return { ...Object.fromEntries(recent), [matchId]: look, [characterId]: look };
}

function lookAt(seen: SeenChats, { data }: UnifiedNotification): ChatLook | undefined {
  const { matchId, characterId } = readPushPayload(data);
  return seen[matchId ?? characterId ?? ''];
}

export const kindOf = ({ notificationType: type }: UnifiedNotification) =>
  parseNotificationType({ type });

export const isPhoto = (entry: UnifiedNotification): boolean => kindOf(entry) === 'ai_image_ready';

/** The server counts unread messages, but not unseen photos. */
export const isSeenPhoto = (seen: SeenChats, entry: UnifiedNotification): boolean =>
  isPhoto(entry) && entry.timestamp.getTime() <= (lookAt(seen, entry)?.photosAt ?? 0);

/**
 * Whether an entry of the tray tells only of what was seen. The history says whose it is, since of a push
 * that Android itself put there the app can read nothing but the words.
 */
export function isSeenInTray(
  seen: SeenChats,
  list: readonly UnifiedNotification[],
  presented: DeliveredNotification,
): boolean {
  const pushes = fromSource(list, 'push').filter((push) => saysTheSame(push, presented));
  const wasSeen = (push: UnifiedNotification) =>
    (isMessageType(kindOf(push)) || isPhoto(push)) &&
    presented.deliveredAt.getTime() <= (lookAt(seen, push)?.at ?? 0);
  return pushes.length > 0 && pushes.every(wasSeen);
}
