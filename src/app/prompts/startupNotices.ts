import { APIService } from '@/api/apiService';
import { STORAGE_KEYS } from '@/api/storage';
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';
import { isolated } from '@/ui/readingOrder';

import type { StartupNotice } from '../types';

const KEY = STORAGE_KEYS.SEEN_STARTUP_NOTICE_IDS;
const MAX_SEEN_IDS = 200;

/** The first notice that is still to be shown on this device. */
export async function fetchStartupNotice(): Promise<StartupNotice | undefined> {
  const notices = await APIService.getStartupNotifications();
  const seenIds = await getSeenNoticeIds();
  return notices.find((notice) => !notice.show_once || !seenIds.includes(notice.notification_id));
}

async function getSeenNoticeIds(): Promise<string[]> {
  try {
    return await readSeenIds();
  } catch (error) {
    logger.warn('[startupNoticeSeenStore] Failed to read seen notice IDs:', error);
    return [];
  }
}

export async function markNoticeSeen(id: string): Promise<void> {
  try {
    const ids = await readSeenIds();
    if (ids.includes(id)) return;
    await keyValueStore.set(KEY, JSON.stringify([...ids, id].slice(-MAX_SEEN_IDS)));
  } catch (error) {
    logger.warn('[startupNoticeSeenStore] Failed to persist seen notice ID:', error);
  }
}

/** Fails when the store does: a list that can't be read must not be written over. */
async function readSeenIds(): Promise<string[]> {
  const text = await keyValueStore.get(KEY);
  try {
    const ids: unknown = JSON.parse(text ?? '[]');
    return Array.isArray(ids) ? ids.filter((id) => typeof id === 'string') : [];
  } catch {
    return [];
  }
}

const UTC_TIME = /\b(\d{4})-(\d\d)-(\d\d)[ T](\d\d):(\d\d)(?::(\d\d))?\s*UTC\b/g;

/** Shows the times in a notice as the device's clock does. */
export function formatNoticeMessage(message?: string, locale?: string): string {
  return (message ?? '').replace(UTC_TIME, (_, year, month, day, hour, minute, second = 0) => {
    const time = new Date(Date.UTC(year, month - 1, day, hour, minute, second));
    return isolated(time.toLocaleString(locale, { dateStyle: 'medium', timeStyle: 'short' }));
  });
}
