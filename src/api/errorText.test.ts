import { setErrorReporter } from '@/core/diagnostics';

import {
  extractErrorMessage,
  formatUserFacingError,
  is5xx,
  isDnsFailureError,
  isFetchNetworkError,
  sanitizeErrorMessage,
} from './errorText';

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
  expect(sanitizeErrorMessage(` ${text} `, 'Sorry')).toBe('Sorry');
  setErrorReporter(null);
  expect(report).toHaveBeenCalledTimes(1);
  expect(report).toHaveBeenCalledWith(
    'frontend_error_suppressed',
    expect.objectContaining({ message: text, source: 'sanitize_error_message' }),
  );
});

test.each([
  [' Too few gems ', 'Too few gems'],
  ['You need < 5 gems > 3', 'You need < 5 gems > 3'],
  ['   ', 'Sorry'],
  [{ message: 'x' }, 'Sorry'],
])('%j reads %j', (message, shown) => {
  expect(sanitizeErrorMessage(message, 'Sorry')).toBe(shown);
});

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

test.each([
  ['getaddrinfo ENOTFOUND a.test', false, true],
  ['Network request failed', true, false],
  ['NetworkError when attempting to fetch', true, false],
  ['Unable to resolve host "a.test"', true, true],
  ['Invalid id', false, false],
])('%j: network failure %p, name not resolved %p', (message, isNetwork, isDns) => {
  expect(isFetchNetworkError(new Error(message))).toBe(isNetwork);
  expect(isDnsFailureError(new Error(message))).toBe(isDns);
});

test('server trouble is a number from 500 to 599', () => {
  expect([499, 500, 599, 600, '500'].filter(is5xx)).toEqual([500, 599]);
});
