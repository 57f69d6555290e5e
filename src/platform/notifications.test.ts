/*
 * Drives the sandbox's notification and push services together, with a fake clock for the
 * reminders and sandboxDevice in the place of a push server. Each test subscribes first, causes
 * the events, and ends its subscriptions so that the next test hears nothing of them.
 */
import { localNotifications } from '@/platform/localNotifications';
import { pushMessaging } from '@/platform/pushMessaging';

const reminder = (title: string) => ({ identifier: 'daily', title, body: 'Come back', data: {} });
const inSeconds = (seconds: number) => new Date(Date.now() + seconds * 1000);

beforeEach(() => {
  // The clock has to be faked before anything is scheduled, because inSeconds reads Date.now and
  // the reminders wait on timers.
  jest.useFakeTimers();
  localStorage.clear();
});
afterEach(() => jest.useRealTimers());

test('one reminder for each identifier comes at its date, unless it is cancelled', async () => {
  const received: unknown[] = [];
  const stop = localNotifications.onReceived(({ title }) => received.push(title));

  await localNotifications.schedule(reminder('First'), inSeconds(10));
  await localNotifications.schedule(reminder('Second'), inSeconds(20));
  await localNotifications.schedule({ ...reminder('Other'), identifier: 'other' }, inSeconds(5));
  await localNotifications.cancel('other');
  expect(await localNotifications.getScheduled()).toHaveLength(1);

  // At 19,999 ms the times of 'Other' (5 s) and 'First' (10 s) are past, so the empty list shows
  // that one was cancelled and the other replaced. One more millisecond brings 'Second'.
  jest.advanceTimersByTime(19_999);
  expect(received).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(received).toEqual(['Second']);
  expect(await localNotifications.getScheduled()).toEqual([]);
  stop();
});

test('a push to the open app reaches both services, and the launch message is given once', async () => {
  const heard: unknown[] = [];
  const stops = [
    pushMessaging.onMessage(({ data }) => heard.push(['push', data.type])),
    localNotifications.onReceived(({ title, data }) => heard.push([title, data.type])),
  ];
  const message = { notification: { title: 'Mia' }, data: { type: 'new_message' } };

  sandboxDevice.receivePush(message);
  expect(heard).toEqual([
    ['push', 'new_message'],
    ['Mia', 'new_message'],
  ]);
  stops.forEach((stop) => stop());

  sandboxDevice.launchMessage = message;
  expect(await pushMessaging.getLaunchMessage()).toBe(message);
  expect(await pushMessaging.getLaunchMessage()).toBeNull();
});
