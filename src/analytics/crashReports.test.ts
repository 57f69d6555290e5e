/*
 * Checks that `recordError` calls the reporter synchronously, as nothing is awaited before the
 * expectation, and that a throw from the reporter does not reach the caller.
 */
import { crashReports } from '@/platform/crashReports';

import { recordError } from './crashReports';

test('a failure is handed on at once, and a broken reporter adds none', () => {
  const report = jest.spyOn(crashReports, 'recordError').mockImplementation(() => {
    throw new Error('Not started');
  });
  const failure = new Error('Voice playback failed: gone');
  expect(() => recordError(failure)).not.toThrow();
  expect(report).toHaveBeenCalledWith(failure);
});
