/*
 * Schedules, lists and presents notifications through expo-notifications. Small converters turn
 * the package's requests, deliveries, triggers and permissions into the app's own shapes, and the
 * methods share them. Importing the module has an effect of its own: it subscribes to push
 * messages and passes them to the same package.
 */
import * as Notifications from 'expo-notifications';

import { pushMessaging } from '@/platform/pushMessaging';

import type {
  DeliveredNotification,
  LocalNotification,
  LocalNotifications,
  NotificationPermission,
  ScheduledNotification,
} from './localNotifications.types';
import { requestUnlessGranted } from './phone/requestUnlessGranted';

/**
 * Notifications without data get an empty object, so readers can look up a key without a null
 * check.
 */
const local = ({ identifier, content }: Notifications.NotificationRequest): LocalNotification => ({
  identifier,
  title: content.title,
  body: content.body,
  data: content.data ?? {},
});

const delivered = ({ date, request }: Notifications.Notification): DeliveredNotification => ({
  ...local(request),
  deliveredAt: new Date(date),
});

function trigger(kept: unknown): ScheduledNotification['trigger'] {
  // Taking `value` out keeps it from appearing among the other fields: { type: 'date', value: 5000
  // } becomes { date: 5000, type: 'date' }. A null trigger is read as an empty one, leaving `date`
  // undefined.
  const { value, date, ...others } = (kept ?? {}) as ScheduledNotification['trigger'] & {
    value?: number;
  };
  // Android gives a date back under another name than the one it took.
  return { date: date ?? value, ...others };
}

const permission = ({
  status,
  canAskAgain,
}: Notifications.NotificationPermissionsStatus): NotificationPermission => ({
  status,
  canAskAgain,
});

export const localNotifications: LocalNotifications = {
  async schedule({ identifier, title, body, data }, date) {
    await Notifications.scheduleNotificationAsync({
      identifier,
      content: { title, body, data: { ...data }, sound: true },
      trigger: { type: Notifications.SchedulableTriggerInputTypes.DATE, date },
    });
  },
  cancel: (identifier) => Notifications.cancelScheduledNotificationAsync(identifier),
  cancelAll: () => Notifications.cancelAllScheduledNotificationsAsync(),
  async getScheduled() {
    const requests = await Notifications.getAllScheduledNotificationsAsync();
    return requests.map((request) => ({ ...local(request), trigger: trigger(request.trigger) }));
  },

  getPresented: async () => (await Notifications.getPresentedNotificationsAsync()).map(delivered),
  dismiss: (identifier) => Notifications.dismissNotificationAsync(identifier),

  async setChannel({ id, name, description, importance }) {
    const { HIGH, MAX } = Notifications.AndroidImportance;
    await Notifications.setNotificationChannelAsync(id, {
      name,
      description,
      importance: importance === 'max' ? MAX : HIGH,
    });
  },
  setForegroundPresentation(presentation) {
    // The package holds one handler and asks it at each arrival, so a later call replaces the
    // presentation set before.
    Notifications.setNotificationHandler({ handleNotification: async () => presentation });
  },
  onReceived(listener) {
    const subscription = Notifications.addNotificationReceivedListener((notification) =>
      listener(delivered(notification)),
    );
    // Ends this subscription alone; other listeners stay.
    return () => subscription.remove();
  },

  getPermission: async () => permission(await Notifications.getPermissionsAsync()),
  requestPermission: async () =>
    permission(
      await requestUnlessGranted(
        Notifications.getPermissionsAsync,
        Notifications.requestPermissionsAsync,
      ),
    ),

  async setBadge(count) {
    // For a 0 the package doesn't touch the number: it empties the tray.
    if (count > 0) await Notifications.setBadgeCountAsync(count);
  },
  getBadge: () => Notifications.getBadgeCountAsync(),
};

// Of a push that arrives while the app is open, Android tells only the push service. Handed on, it gets
// the same presentation and the same listeners as the app's own reminders.
pushMessaging.onMessage(({ messageId, notification, data }) => {
  // A null trigger presents the notification at once. Its identifier is the message's id, so it
  // can be dismissed by that. Nobody awaits this call, so the catch keeps a failure from becoming
  // an unhandled rejection.
  Notifications.scheduleNotificationAsync({
    identifier: messageId,
    content: { title: notification?.title, body: notification?.body, data: { ...data } },
    trigger: null,
  }).catch(() => undefined);
});
