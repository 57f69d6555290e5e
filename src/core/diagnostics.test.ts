import { AxiosError, type InternalAxiosRequestConfig } from 'axios';

import {
  classifyError,
  reportAuthCleared,
  reportAuthWriteFailure,
  reportSuppressedError,
  setErrorReporter,
} from './diagnostics';
import { logger } from './logger';

const reporter = jest.fn();
const written = () => jest.spyOn(console, 'error').mock.calls;

beforeEach(() => {
  reporter.mockReset();
  setErrorReporter(reporter);
});

test('a failed request is logged without the request and its token', () => {
  expectConsoleError(/./);
  const config = { headers: { Authorization: 'Bearer secret' } };
  const failure = new AxiosError(
    'Request failed with status code 500',
    'ERR_BAD_RESPONSE',
    config as unknown as InternalAxiosRequestConfig,
  );
  logger.error('[Test] Failed:', failure, 7);
  expect(written()).toEqual([
    [
      '[Test] Failed:',
      { message: 'Request failed with status code 500', code: 'ERR_BAD_RESPONSE' },
      7,
    ],
  ]);
});

test.each([
  ['Maximum call stack size exceeded', 'stack_overflow'],
  ['OOM killer', 'out_of_memory'],
  ['zoom failed', 'unknown'],
  ['Property storage exceeds the limit: out of memory', 'property_storage_limit'],
])('%s is of the kind %s', (message, kind) => {
  expect(classifyError(message)).toBe(kind);
});

test('a suppressed error is cut, classified by its whole text, and free of access tokens', () => {
  expectConsoleError(/Suppressed error/);
  reportSuppressedError(`${'x'.repeat(501)} out of memory`, { source: 'test', stack: 7 });
  reportSuppressedError('No image at https://cdn.test/a.jpg?w=80&token=secret today', {
    stack: 's'.repeat(2000),
  });
  expect(reporter.mock.calls).toEqual([
    [
      'frontend_error_suppressed',
      { message: `${'x'.repeat(500)}…`, error_kind: 'out_of_memory', source: 'test' },
    ],
    [
      'frontend_error_suppressed',
      {
        message: 'No image at https://cdn.test/a.jpg today',
        error_kind: 'unknown',
        stack: 's'.repeat(2000),
      },
    ],
  ]);
  expect(written().flat().join()).not.toContain('secret');
});

test('a reporter that fails never reaches the caller, and hears the next report', () => {
  expectConsoleError(/secure write failed/);
  reporter.mockImplementationOnce(() => {
    throw new Error('offline');
  });
  reportAuthCleared('user_logout');
  reportAuthWriteFailure('access_token');
  expect(reporter).toHaveBeenLastCalledWith('auth_write_failed', { key: 'access_token' });
});
