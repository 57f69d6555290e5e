/*
 * Checks that the mark for the first message is stored before the event goes out.
 */
import { firebaseAnalytics } from '@/platform/firebaseAnalytics';
import { keyValueStore } from '@/platform/keyValueStore';

import { trackFirstMessageIfNeeded } from './providers';

test("the installation's first message is reported once, and only when that could be written down", async () => {
  const logEvent = jest.spyOn(firebaseAnalytics, 'logEvent');
  // Only the first write fails, so the second call stores the mark and reports, and the third
  // finds the mark and stays silent.
  jest.spyOn(keyValueStore, 'set').mockRejectedValueOnce(new Error('full'));
  await trackFirstMessageIfNeeded();
  expect(logEvent).not.toHaveBeenCalled();

  await trackFirstMessageIfNeeded();
  await trackFirstMessageIfNeeded();
  expect(logEvent.mock.calls).toEqual([['first_message', undefined]]);
});
