import { act, renderHook, waitFor } from '@testing-library/react-native';

import { STORAGE_KEYS } from '@/onboarding/constants';
import { OnboardingProvider } from '@/onboarding/OnboardingProvider';
import { keyValueStore } from '@/platform/keyValueStore';
import { fakeApi, refusal } from '@/testing/fakeApi';
import { Player } from '@/testing/Player';
import { providers, testQueryClient } from '@/testing/providers';

import { personasQuery } from '../personaQueries';
import { SAM } from '../samples';

import { usePersonaEditor } from './usePersonaEditor';

const CREATE = 'POST /api/personas/create';
const UPDATE = 'POST /api/personas/1/update';

test('a save changes the persona that was opened, and the next new one is not mistaken for it', async () => {
  const api = fakeApi({ [CREATE]: {}, [UPDATE]: refusal(400) });
  const reload = jest.fn(async () => {});
  const { result } = await renderHook(
    () => usePersonaEditor(reload),
    providers({ inner: OnboardingProvider }),
  );
  const save = (name: string) => result.current.dialog.onSave({ name });

  await act(() => result.current.handleEditPersona(SAM));
  await expect(save('Sammy')).rejects.toMatchObject({ status: 400 });
  expect(reload).not.toHaveBeenCalled();
  api.answer({ [UPDATE]: {} });
  await act(() => save('Sammy'));
  expect(reload).toHaveBeenCalledTimes(1);

  await act(() => result.current.handleCreatePersona());
  await save('Ada');
  expect(api.askedFor(UPDATE)).toHaveLength(2);
  expect(api.askedFor(CREATE).map(({ body }) => body)).toMatchObject([{ name: 'Ada' }]);
});

test.each([
  ['an edit wins, but not what it left alone', SAM, { bio: SAM.bio }, 'Hi'],
  ['the first persona wins', undefined, { bio: 'New' }, 'New'],
])('over answers that still wait from the onboarding, %s', async (_, persona, more, bio) => {
  await new Player().signOut();
  const step = (name: string, data: object) => ({ id: name, type: 'step', step: name, data });
  const waiting = [step('name', { name: 'Ann' }), step('profile', { bio: 'Hi' })];
  await keyValueStore.set(STORAGE_KEYS.SYNC_QUEUE, JSON.stringify(waiting));
  const api = fakeApi({ [CREATE]: {}, [UPDATE]: {}, 'PATCH /api/onboarding/step/*': {} });
  const queryClient = testQueryClient();
  queryClient.setQueryData(personasQuery.queryKey, {
    personas: [],
    activeId: 1,
    active: undefined,
  });
  const { result } = await renderHook(
    () => usePersonaEditor(async () => {}),
    providers({ inner: OnboardingProvider, queryClient }),
  );
  if (persona) await act(() => result.current.handleEditPersona(persona));
  await act(() => result.current.dialog.onSave({ name: 'Sammy', ...more }));
  await waitFor(() => expect(api.asked).toHaveLength(3));
  expect(api.asked.slice(1).map(({ body }) => body?.data)).toEqual([{ name: 'Sammy' }, { bio }]);
});
