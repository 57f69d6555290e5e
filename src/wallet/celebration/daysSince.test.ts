/*
 * Checks that days are counted by calendar date and not by hours passed, also across clock
 * changes.
 */
import { execFileSync } from 'node:child_process';

import { daysSince } from './daysSince';

// Times without an offset are read as local, so the table holds in any time zone.
test.each([
  ['2026-06-10T00:00', '2026-06-10T23:59', 0],
  ['2026-06-09T23:59', '2026-06-10T00:01', 1],
  ['2026-06-12T08:00', '2026-06-10T08:00', 0],
  ['some day', '2026-06-10T08:00', 0],
])('from %s to %s are %i days', (then, now, days) => {
  expect(daysSince(then, new Date(now))).toBe(days);
});

test('the short day in spring and the long one in autumn each count as one', () => {
  // Jest can't change its own time zone, so another process counts.
  const script = `import { daysSince } from './daysSince';
    console.log(daysSince('2026-03-28T12:00', new Date('2026-03-30T12:00')) + ' and ' +
      daysSince('2026-10-24T12:00', new Date('2026-10-26T12:00')))`;
  // `TZ` is set before the process starts, and `cwd` lets the script's relative import resolve.
  const counted = execFileSync(process.execPath, [require.resolve('tsx/cli'), '--eval', script], {
    cwd: __dirname,
    env: { ...process.env, TZ: 'Europe/Berlin' },
    encoding: 'utf8',
  });
  // Midnight to midnight is 47 hours in spring and 49 in autumn, and both round to 2.
  expect(counted.trim()).toBe('2 and 2');
});
