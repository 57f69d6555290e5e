/*
 * Checks that the three date hooks refuse to write while the date id is undefined: each ends in
 * the same error and no request reaches the fake api.
 */
import { act, renderHook } from '@testing-library/react-native';

import { pass } from '@/testing/clock';
import { fakeApi } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';

import { useCompleteDate, useEnterDate, useSubmitChoice } from './writes';

test('without a date, a write fails at once and asks nobody', async () => {
  jest.useFakeTimers();
  const api = fakeApi();
  const { result } = await renderHook(
    () => ({
      enter: useEnterDate('m', undefined),
      choose: useSubmitChoice('m', undefined),
      complete: useCompleteDate('m', undefined),
    }),
    providers(),
  );
  await act(() => {
    result.current.enter.mutate();
    result.current.choose.mutate({ choiceId: 'a' });
    result.current.complete.mutate();
  });
  // Far short of the first retry delay of 1000, so an error seen after it was not held back by a
  // retry.
  await pass(10);

  const errors = Object.values(result.current).map(({ error }) => error);
  expect(errors).toEqual(Array(3).fill(new Error('Date instance ID is required')));
  expect(api.calls()).toEqual([]);
});
