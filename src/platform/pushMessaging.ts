/*
 * Wraps Firebase messaging and cuts each remote message down to a PushMessage. In a build without
 * Firebase's settings the token and the launch message are null, and subscribing does nothing.
 * onOpenedApp and getLaunchMessage share the set of told taps, so that one tap isn't handled
 * twice.
 */
import * as Firebase from '@react-native-firebase/messaging';

import { hasFirebase } from './phone/firebase';
import type { PushMessage, PushMessaging } from './pushMessaging.types';

const message = ({ messageId, notification, data }: Firebase.RemoteMessage): PushMessage => ({
  messageId,
  notification,
  data: data ?? {},
});

/** Without Firebase's settings no message ever comes. */
const subscribe = (to: (service: Firebase.Messaging) => () => void) =>
  hasFirebase() ? to(Firebase.getMessaging()) : () => undefined;

/** The package keeps the last of them for whoever next asks for the launch message. */
const toldTaps = new Set<string | undefined>();

export const pushMessaging: PushMessaging = {
  getToken: async () => (hasFirebase() ? Firebase.getToken(Firebase.getMessaging()) : null),
  deleteToken: async () => Firebase.deleteToken(Firebase.getMessaging()),
  subscribeToTopic: async (topic) => Firebase.subscribeToTopic(Firebase.getMessaging(), topic),
  unsubscribeFromTopic: async (topic) =>
    Firebase.unsubscribeFromTopic(Firebase.getMessaging(), topic),
  onTokenRefresh: (listener) =>
    subscribe((service) => Firebase.onTokenRefresh(service, (token: string) => listener(token))),
  onMessage: (listener) =>
    subscribe((service) => Firebase.onMessage(service, (remote) => listener(message(remote)))),
  onOpenedApp: (listener) =>
    subscribe((service) =>
      Firebase.onNotificationOpenedApp(service, (remote) => {
        // The id is noted before the listener runs, so a listener that asks for the launch message
        // at once doesn't get the same tap again.
        toldTaps.add(remote.messageId);
        listener(message(remote));
      }),
    ),
  async getLaunchMessage() {
    if (!hasFirebase()) return null;
    const next = () => Firebase.getInitialNotification(Firebase.getMessaging());
    let remote = await next();
    // Reading takes the message away from the package, so the loop moves on to the next one. With
    // 'second' already told and 'third' waiting, it drops 'second' and returns 'third'; with
    // nothing left it ends at null.
    while (remote && toldTaps.has(remote.messageId)) remote = await next();
    return remote && message(remote);
  },
  setBackgroundHandler(handler) {
    if (!hasFirebase()) return;
    Firebase.setBackgroundMessageHandler(Firebase.getMessaging(), (remote) =>
      handler(message(remote)),
    );
  },
};
