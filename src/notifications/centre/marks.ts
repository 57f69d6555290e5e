import type { UnifiedNotification } from '../types';

export type Marks = Partial<Pick<UnifiedNotification, 'isSeen' | 'isRead' | 'isActioned'>>;

export const countUnseen = (entries: UnifiedNotification[]): number =>
  entries.filter(({ isSeen }) => !isSeen).length;

/**
 * Gives a list that was just read the marks that only this device knows: the tray has none, and the
 * history knows only what was opened. The social list has its own, unless it was asked for before
 * the last marks were set. What has not changed keeps its identity, so that it isn't drawn again.
 */
export function carryMarks(
  previous: UnifiedNotification[],
  fresh: UnifiedNotification[],
  { isSocialStale }: { isSocialStale: boolean },
): UnifiedNotification[] {
  const known = new Map(previous.map((entry) => [entry.id, entry]));
  const list = fresh.map((entry) => {
    const old = known.get(entry.id);
    if (!old) return entry;
    const inherits = (entry.source !== 'social' || isSocialStale) && isSameEvent(old, entry);
    const next = inherits ? withMarksOf(old, entry) : entry;
    return JSON.stringify(next) === JSON.stringify(old) ? old : next;
  });
  const isUnchanged = list.length === previous.length && list.every((e, at) => e === previous[at]);
  return isUnchanged ? previous : list;
}

/** Tomorrow's reminder has the id of today's, and further likes are folded into the same entry. */
function isSameEvent(old: UnifiedNotification, entry: UnifiedNotification): boolean {
  const isReminder = entry.source === 'local' && !entry.data.notification_id;
  return isReminder
    ? old.timestamp.getTime() === entry.timestamp.getTime()
    : (entry.count ?? 1) <= (old.count ?? 1);
}

const withMarksOf = (old: UnifiedNotification, entry: UnifiedNotification) => ({
  ...entry,
  isRead: entry.isRead || old.isRead,
  isSeen: entry.isSeen || old.isSeen,
  isActioned: entry.isActioned || old.isActioned,
});
