/*
 * Runs the startup notice hook against a mocked API and the key-value store, with returns to the
 * app as the trigger for the next notice. The cases cover the order of notices, dropped ones and a
 * store that fails. The last test checks how UTC times in a message are rewritten.
 */
import { act, renderHook } from '@testing-library/react-native';
import { I18nManager } from 'react-native';

import { APIService } from '@/api/apiService';
import { foregroundCoordinator } from '@/core/foreground';
import { keyValueStore } from '@/platform/keyValueStore';

import type { StartupNotice } from '../types';

import { formatNoticeMessage } from './startupNotices';
import { useStartupNotice } from './useStartupNotice';

const once = (id: string): StartupNotice => ({ notification_id: id, show_once: true });
const always = (id: string): StartupNotice => ({ notification_id: id });

const answer = jest.spyOn(APIService, 'getStartupNotifications');
const signIn = () => renderHook(() => useStartupNotice(true));
/**
 * A notice that the hook still holds but doesn't show counts as none.
 */
const shown = (result: { current: ReturnType<typeof useStartupNotice> }) =>
  result.current.isVisible ? result.current.notice?.notification_id : undefined;
const returnToApp = () => act(async () => foregroundCoordinator.triggerForeground());

// Seen ids outlive a mount, so without this one test's notices would be missing in the next.
beforeEach(async () => {
  answer.mockReset();
  await keyValueStore.removeMany(await keyValueStore.allKeys());
});

test('a notice shows once on the device or at each opening, one at a time', async () => {
  answer.mockResolvedValue([once('a'), always('b')]);
  const anna = await signIn();
  expect(shown(anna.result)).toBe('a');

  await returnToApp();
  // While 'a' is on screen, a return to the app must not fetch again or replace it.
  expect(answer).toHaveBeenCalledTimes(1);

  await act(() => anna.result.current.dismiss());
  expect(shown(anna.result)).toBeUndefined();
  await returnToApp();
  expect(shown(anna.result)).toBe('b');
  await act(() => anna.result.current.dismiss());
  await returnToApp();
  expect(shown(anna.result)).toBe('b');

  // The new mount skips 'a' because its id is in the store, not in the hook's state.
  await anna.unmount();
  expect(shown((await signIn()).result)).toBe('b');
});

test('a notice that never came on screen may come again', async () => {
  answer.mockResolvedValue([once('a')]);
  const { result } = await signIn();
  // Unlike a dismissal, a drop must not record the id, or a show-once notice would be lost unseen.
  await act(() => result.current.drop());
  await returnToApp();
  expect(shown(result)).toBe('a');
});

test('notices that were seen stay so when the store fails for a moment', async () => {
  answer.mockResolvedValue([once('a'), once('b')]);
  const { result } = await signIn();
  await act(() => result.current.dismiss());
  await returnToApp();
  // Marking 'b' can't read the list now and must write nothing. If the failure passed for an empty
  // list, ['b'] would replace ['a'] and 'a' would come back.
  const read = jest.spyOn(keyValueStore, 'get').mockRejectedValue(new Error('locked'));
  await act(() => result.current.dismiss());
  read.mockRestore();

  await returnToApp();
  expect(shown(result)).toBe('b');
});

test('times show as on the device clock', () => {
  // Computed with the same formatter, so the test holds in whatever time zone and locale it runs.
  const local = new Date('2030-05-01T18:30:00Z').toLocaleString(undefined, {
    dateStyle: 'medium',
    timeStyle: 'short',
  });
  // The short time style has no seconds, so 18:30 and 18:30:59 give the same text.
  expect(formatNoticeMessage('From 2030-05-01 18:30 UTC to 2030-05-01T18:30:59UTC.')).toBe(
    `From ${local} to ${local}.`,
  );
  // In a right-to-left layout the time is wrapped in Unicode isolate marks, which keep its parts
  // in order.
  const direction = jest.replaceProperty(I18nManager, 'isRTL', true);
  expect(formatNoticeMessage('Until 2030-05-01 18:30 UTC.')).toBe(`Until \u2068${local}\u2069.`);
  direction.restore();
  // These stay as they are: the pattern wants capitals, a word boundary after UTC, which "UTC1"
  // lacks, and a full date and time.
  for (const text of ['2030-05-01 18:30 utc', '2030-05-01 18:30 UTC1', 'Tonight']) {
    expect(formatNoticeMessage(text)).toBe(text);
  }
});
