/*
 * Plays the push service in the browser. getToken opens an event stream from the sandbox, and each
 * event goes to receivePush, which calls the listeners of the open app or the background handler
 * and then shows the message through deliver. Listeners, handler and stream are module state
 * shared by these steps.
 */
import { deliver, isAppOpen } from './browser/notifications';
import { sandboxDevice } from './browser/sandboxDevice';
import type { PushMessage, PushMessaging } from './pushMessaging.types';
import { sandboxOrigin } from './shared/sandbox';

declare global {
  interface SandboxDevice {
    /** Set before the app loads: the message whose tap started it. */
    launchMessage?: PushMessage;
    receivePush(message: PushMessage): void;
  }
}

type Listener = (message: PushMessage) => void;

const tokenKey = 'push-token';
/** The sandbox's page leaves a message here before it opens the app. */
const launchKey = 'launch-push';
const messageListeners = new Set<Listener>();
const openedListeners = new Set<Listener>();
let runInBackground: Listener = () => undefined;
let stream: EventSource | undefined;

function subscribe(listeners: Set<Listener>, listener: Listener) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

sandboxDevice.receivePush = (message) => {
  // A message without an id gets a random one for its notification; the listeners still receive
  // the message as it came.
  const { messageId = crypto.randomUUID(), notification, data } = message;
  if (isAppOpen()) messageListeners.forEach((listener) => listener(message));
  else runInBackground(message);
  // A message with data alone shows nothing in the tray.
  if (!isAppOpen() && !notification) return;
  deliver(
    {
      identifier: messageId,
      title: notification?.title ?? null,
      body: notification?.body ?? null,
      data,
    },
    () => openedListeners.forEach((listener) => listener(message)),
  );
};

/** The sandbox sends each message as an event with the message's JSON text. */
function connect(token: string) {
  // One stream is enough however often the token is asked for. Where there is no EventSource,
  // messages come through receivePush alone.
  if (stream || !globalThis.EventSource) return;
  stream = new EventSource(`${sandboxOrigin}/sandbox/push/stream?token=${token}`);
  stream.onmessage = ({ data }) => sandboxDevice.receivePush(JSON.parse(data));
}

const refuseTopics = () => Promise.reject(new Error('The sandbox sends to no topics'));

export const pushMessaging: PushMessaging = {
  async getToken() {
    // A stored token is used again, so it stays the same until deleteToken removes it.
    const token = localStorage.getItem(tokenKey) ?? crypto.randomUUID();
    localStorage.setItem(tokenKey, token);
    connect(token);
    return token;
  },
  async deleteToken() {
    localStorage.removeItem(tokenKey);
    stream?.close();
    // connect returns early while a stream is set, so without this the next token would never be
    // connected.
    stream = undefined;
  },
  subscribeToTopic: refuseTopics,
  unsubscribeFromTopic: refuseTopics,
  onTokenRefresh: () => () => undefined,
  onMessage: (listener) => subscribe(messageListeners, listener),
  onOpenedApp: (listener) => subscribe(openedListeners, listener),
  async getLaunchMessage() {
    // A message set on sandboxDevice goes before a stored one. Both places are emptied below, so a
    // second call parses the text 'null' and returns null.
    const message =
      sandboxDevice.launchMessage ?? JSON.parse(localStorage.getItem(launchKey) ?? 'null');
    localStorage.removeItem(launchKey);
    delete sandboxDevice.launchMessage;
    return message;
  },
  setBackgroundHandler: (handler) => void (runInBackground = handler),
};
