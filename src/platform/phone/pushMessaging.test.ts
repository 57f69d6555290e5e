/*
 * Checks that a tapped message reaches the app by one way only, either through onOpenedApp or
 * through getLaunchMessage, using a mocked phone with two places for a message.
 */
import { pushMessaging } from '../pushMessaging';

// As the package's Android half does it: a tap in the running app is told, and kept as well.
const mockPhone = {
  kept: null as object | null,
  intent: null as object | null,
  tell: (_message: object): void => undefined,
};

jest.mock('@react-native-firebase/app', () => ({ getApps: () => [{}] }));
jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  async getInitialNotification() {
    // A kept message hides the one in the intent until it has been read, and each read empties its
    // place.
    const road = mockPhone.kept ? 'kept' : 'intent';
    const message = mockPhone[road];
    mockPhone[road] = null;
    return message;
  },
  onNotificationOpenedApp: (_: object, listener: typeof mockPhone.tell) =>
    (mockPhone.tell = listener),
}));

test('each tapped message is told once, also when it starts the app in a living process', async () => {
  const opened = jest.fn();
  pushMessaging.onOpenedApp(opened);
  const launch = async () => (await pushMessaging.getLaunchMessage())?.messageId;

  mockPhone.intent = { messageId: 'first' };
  expect([await launch(), await launch()]).toEqual(['first', undefined]);

  // 'second' is told to the listener and is also kept. The next launch read meets it first, skips
  // it as told, and reads again to find 'third'.
  mockPhone.kept = { messageId: 'second' };
  mockPhone.tell(mockPhone.kept);
  mockPhone.intent = { messageId: 'third' };
  expect([await launch(), await launch()]).toEqual(['third', undefined]);
  expect(opened).toHaveBeenCalledTimes(1);
});
