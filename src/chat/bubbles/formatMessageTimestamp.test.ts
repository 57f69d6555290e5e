/*
 * Checks the label of a message's time against a clock that is set for each case. The expected
 * text is put together from the same kind of locale formatting that the code uses, so no locale's
 * wording is written down here.
 */
import { formatMessageTimestamp } from './formatMessageTimestamp';

// In the zone and the locale of whoever runs this.
const time = (at: Date) => at.toLocaleTimeString(undefined, { hour: 'numeric', minute: '2-digit' });
const day = (at: Date) => at.toLocaleDateString(undefined, { month: 'short', day: 'numeric' });

// The fake clock would otherwise outlast the case that set it.
afterEach(() => jest.useRealTimers());

// These times carry no offset, so they are read as local time and the cases around midnight hold
// in whatever zone the tests run.
test.each([
  ['2025-03-05T23:59', '2025-03-05T00:01', 'TIME'],
  ['2025-03-06T00:05', '2025-03-05T23:50', 'Yesterday, TIME'],
  ['2025-03-07T00:05', '2025-03-05T23:50', 'DAY, TIME'],
  ['2025-01-01T12:00', '2024-12-31T15:07', 'Yesterday, TIME'],
  ['2025-01-01T12:00', '2024-12-30T15:07', "DAY '24, TIME"],
  ['2025-03-05T12:00', '2024-03-05T15:07', "DAY '24, TIME"],
  ['2025-03-05T12:00', '2025-03-06T15:07', 'DAY, TIME'],
])('at %s a message of %s reads "%s"', (now, sentAt, label) => {
  jest.useFakeTimers({ now: new Date(now) });
  const sent = new Date(sentAt);
  expect(formatMessageTimestamp(sent.toISOString())).toBe(
    label.replace('TIME', time(sent)).replace('DAY', day(sent)),
  );
});

// Without a valid date the function returns before it formats, which would throw a RangeError.
test('a time that can’t be read is left out', () => {
  expect(formatMessageTimestamp('soon')).toBe('');
});
