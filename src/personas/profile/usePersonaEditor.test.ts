import { act, renderHook } from '@testing-library/react-native';

import { fakeApi, refusal } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';

import { SAM } from '../samples';

import { usePersonaEditor } from './usePersonaEditor';

const CREATE = 'POST /api/personas/create';
const UPDATE = 'POST /api/personas/1/update';

test('a save changes the persona that was opened, and the next new one is not mistaken for it', async () => {
  const api = fakeApi({ [CREATE]: {}, [UPDATE]: refusal(400) });
  const reload = jest.fn(async () => {});
  const { result } = await renderHook(() => usePersonaEditor(reload), providers());
  const save = (name: string) => result.current.dialog.onSave({ name });

  await act(() => result.current.handleEditPersona(SAM));
  await expect(save('Sammy')).rejects.toMatchObject({ status: 400 });
  expect(reload).not.toHaveBeenCalled();
  api.answer({ [UPDATE]: {} });
  await save('Sammy');
  expect(reload).toHaveBeenCalledTimes(1);

  await act(() => result.current.handleCreatePersona());
  await save('Ada');
  expect(api.askedFor(UPDATE)).toHaveLength(2);
  expect(api.askedFor(CREATE).map(({ body }) => body)).toMatchObject([{ name: 'Ada' }]);
});
