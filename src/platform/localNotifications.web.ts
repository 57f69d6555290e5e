/*
 * Imitates a phone's scheduled notifications with localStorage and timers. Storage holds the list,
 * while the map holds this page's running timer for each identifier. Scheduling writes an entry
 * and then starts its timer; `cancel` clears both, and a timer that falls due goes through it as
 * well. The tray, the permission and the foreground presentation are kept by the shared browser
 * helpers.
 */
import { button, openDialog } from './browser/dialog';
import {
  deliver,
  dismiss,
  getPermission,
  received,
  setPermission,
  setPresentation,
  tray,
} from './browser/notifications';
import type { LocalNotification, LocalNotifications } from './localNotifications.types';

type Scheduled = LocalNotification & { time: number };

// They outlive the page, as on a phone; one that fell due meanwhile is delivered at the next start.
const storageKey = 'scheduled-notifications';
const timers = new Map<string, ReturnType<typeof setTimeout>>();

const readAll = (): Scheduled[] => JSON.parse(localStorage.getItem(storageKey) ?? '[]');
const writeAll = (all: Scheduled[]) => localStorage.setItem(storageKey, JSON.stringify(all));

function cancel(identifier: string) {
  clearTimeout(timers.get(identifier));
  timers.delete(identifier);
  writeAll(readAll().filter((scheduled) => scheduled.identifier !== identifier));
}

function startTimer({ time, ...notification }: Scheduled) {
  const due = () => {
    // Taken out of storage before delivery, or the next start would deliver it again.
    cancel(notification.identifier);
    deliver(notification);
  };
  // A time already past gives a negative delay, which counts as 0: one due 5000 ms ago is
  // delivered as soon as the page's current script ends.
  timers.set(notification.identifier, setTimeout(due, time - Date.now()));
}

readAll().forEach(startTimer);

let badge = 0;

export const localNotifications: LocalNotifications = {
  async schedule(notification, date) {
    // Otherwise an earlier notification under this identifier would keep its timer and fire too.
    cancel(notification.identifier);
    const scheduled = { ...notification, time: date.getTime() };
    writeAll([...readAll(), scheduled]);
    startTimer(scheduled);
  },
  cancel: async (identifier) => cancel(identifier),
  // `readAll` parses a fresh array, so `cancel` can rewrite the storage during the loop.
  cancelAll: async () => readAll().forEach(({ identifier }) => cancel(identifier)),
  getScheduled: async () =>
    readAll().map(({ time, ...notification }) => ({
      ...notification,
      trigger: { date: new Date(time) },
    })),

  getPresented: async () => [...tray.values()].map(({ notification }) => notification),
  dismiss: async (identifier) => dismiss(identifier),

  setChannel: async () => undefined,
  setForegroundPresentation: setPresentation,
  onReceived(listener) {
    received.add(listener);
    return () => void received.delete(listener);
  },

  getPermission: async () => ({
    status: getPermission(),
    canAskAgain: getPermission() !== 'denied',
  }),
  async requestPermission() {
    if (getPermission() === 'undetermined') {
      const allowed = await openDialog<boolean>(
        'Allow the app to send you notifications?',
        (close) => [button('Allow', () => close(true))],
        "Don't allow",
      );
      // A falsy answer, such as null, counts as a refusal.
      setPermission(allowed ? 'granted' : 'denied');
    }
    return localNotifications.getPermission();
  },

  async setBadge(count) {
    // Remembered here because browsers offer no way to read the badge back; a reload starts again
    // from 0.
    badge = count;
    await globalThis.navigator?.setAppBadge?.(count);
  },
  getBadge: async () => badge,
};
