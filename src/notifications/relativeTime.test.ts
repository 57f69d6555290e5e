import { translator } from '@/i18n/translator';

import { getRelativeTime } from './relativeTime';

const HOUR = 3600;

test.each([
  [-HOUR, 'Just now'],
  [59, 'Just now'],
  [60, '1 minute ago'],
  [24 * HOUR - 1, '23 hours ago'],
  [47 * HOUR, 'Yesterday'],
  [48 * HOUR, '2 days ago'],
  [7 * 24 * HOUR, new Date(2030, 0, 3, 12).toLocaleDateString()],
])('%i seconds ago is "%s"', (seconds, text) => {
  jest.useFakeTimers({ now: new Date(2030, 0, 10, 12) });
  expect(getRelativeTime(translator.t, new Date(Date.now() - seconds * 1000))).toBe(text);
});
