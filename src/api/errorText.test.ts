/*
 * Checks which texts reach the user and which are replaced and reported. The last table runs the
 * same failures through both formatters, to show where they part.
 */
import { setErrorReporter } from '@/core/diagnostics';

import { extractErrorMessage, formatUserFacingError, sanitizeErrorMessage } from './errorText';

test.each([
  '<!DOCTYPE html>',
  'Oops <b\n>bold</b>',
  "Unexpected token '<' at 1",
  'Traceback (most recent call last)',
  '502 Bad Gateway',
  'Gateway Time-out',
  'gateway timeout',
  'SERVICE UNAVAILABLE',
])('%j is kept from the user and reported', (text) => {
  expectConsoleError(/Suppressed error/);
  const report = jest.fn();
  setErrorReporter(report);
  // The blanks around the text show that it is trimmed first: the report below holds it without
  // them.
  expect(sanitizeErrorMessage(` ${text} `, 'Sorry')).toBe('Sorry');
  // The reporter is shared by all tests, so it is taken off before the checks, one of which may
  // throw.
  setErrorReporter(null);
  expect(report).toHaveBeenCalledTimes(1);
  expect(report).toHaveBeenCalledWith(
    'frontend_error_suppressed',
    expect.objectContaining({ message: text, source: 'sanitize_error_message' }),
  );
});

// In the second row "<" is followed by a blank and not by a letter, so it is no tag and the text
// passes.
test.each([
  [' Too few gems ', 'Too few gems'],
  ['You need < 5 gems > 3', 'You need < 5 gems > 3'],
  ['   ', 'Sorry'],
  [{ message: 'x' }, 'Sorry'],
])('%j reads %j', (message, shown) => {
  expect(sanitizeErrorMessage(message, 'Sorry')).toBe(shown);
});

// The fourth column is needed only where the two functions differ; otherwise it defaults to the
// third. They differ when there is just a message or a network failure, since extractErrorMessage
// looks at neither.
test.each([
  ['a fetch that got no reply', new TypeError('x'), 'Offline', 'Sorry'],
  ['a resolver failure', new Error('Unable to resolve host'), 'Offline', 'Sorry'],
  ['an ApiError', { detail: 'Network error. Try again.', status: 0 }, 'Network error. Try again.'],
  ['a detail that is no text', { detail: {}, response: { data: { detail: 'No' } } }, 'Sorry'],
  ['a reply', { detail: '', response: { data: { detail: 'No' } }, message: 'Code 400' }, 'No'],
  ['an exception', new Error('No camera'), 'No camera', 'Sorry'],
  ['nothing', undefined, 'Sorry'],
])('%s is shown as text', (_, failure, formatted, extracted = formatted) => {
  const texts = { networkMessage: 'Offline', fallback: 'Sorry' };
  expect(formatUserFacingError(failure, texts)).toBe(formatted);
  expect(extractErrorMessage(failure, 'Sorry')).toBe(extracted);
});
