import { act, renderHook } from '@testing-library/react-native';

import { AuthEventEmitter } from '@/api/authEvents';
import { CONFIG } from '@/api/config';
import { StorageService } from '@/api/storage';
import { files } from '@/platform/files';
import { fakeNetwork, pathsOf, unreachable } from '@/testing/fakeNetwork';
import * as alerts from '@/ui/alerts';

import { OnboardingProvider, useOnboarding } from '../OnboardingProvider';

import { useProfilePhoto } from './useProfilePhoto';

const mockPhoto = { uri: 'file:///me.jpg', fileName: 'me.jpg', mimeType: 'image/jpeg' };
jest.mock('@/ui/useImagePicker', () => ({
  useImagePicker: () => ({ pickImage: async () => mockPhoto }),
}));

const UPLOAD_FAILED = 'Failed to upload photo. Please try again.';

async function openPhoto(personaId = 7) {
  const showToast = jest.fn();
  const { result } = await renderHook(
    () => ({ onboarding: useOnboarding(), photo: useProfilePhoto(showToast) }),
    { wrapper: OnboardingProvider },
  );
  await act(() => result.current.onboarding.setPersonaId(personaId));
  return { screen: result, showToast };
}

const serve = (answer: () => Response | Promise<Response>) =>
  fakeNetwork({ [CONFIG.API_BASE_URL]: answer });

beforeEach(async () => {
  await StorageService.clearOnboardingData();
  jest.spyOn(StorageService, 'getAuth').mockResolvedValue({ access_token: 'anna' } as never);
  jest.spyOn(files, 'appendForFetch').mockImplementation(async (form, field) => {
    form.append(field, 'photo');
  });
});
afterEach(() => jest.restoreAllMocks());

test('a chosen photo goes to the player’s persona, and a removed one is gone', async () => {
  const requests = serve(() => Response.json({ message: 'Looking good' }));
  const { screen, showToast } = await openPhoto();
  await act(() => screen.current.photo.handlePickPhoto());
  expect(pathsOf(requests)).toEqual(['/api/personas/7/avatar']);
  expect(requests[0]?.headers.get('Authorization')).toBe('Bearer anna');
  expect(await requests[0]?.text()).toMatch(/name="file"\s+photo/);
  expect(showToast).toHaveBeenLastCalledWith('Looking good');
  expect(screen.current.photo).toMatchObject({ photoUrl: mockPhoto.uri, uploadProgress: null });

  serve(() => new Response(null, { status: 404 }));
  const ask = jest.spyOn(alerts, 'showChoice').mockResolvedValueOnce(false);
  await act(() => screen.current.photo.handleRemovePhoto());
  expect(screen.current.photo.photoUrl).toBe(mockPhoto.uri);
  ask.mockResolvedValueOnce(true);
  await act(() => screen.current.photo.handleRemovePhoto());
  expect(screen.current.photo.photoUrl).toBeNull();
  expect(showToast).toHaveBeenLastCalledWith('Photo removed');
});

test.each([
  ['a refusal', () => Response.json({ detail: 'No faces' }, { status: 422 })],
  ['a page instead of a reply', () => new Response('<html>')],
  ['no network', unreachable],
])('%s leaves the photo as it was', async (_, answer) => {
  expectConsoleError(/^\[ProfileScreen\] (Upload|Remove) failed/);
  serve(answer);
  const { screen, showToast } = await openPhoto();
  await act(() => screen.current.onboarding.updateData({ avatarUrl: 'file:///old.jpg' }));
  await act(() => screen.current.photo.handlePickPhoto());
  expect(showToast).toHaveBeenLastCalledWith(UPLOAD_FAILED);
  expect(screen.current.photo).toMatchObject({
    photoUrl: 'file:///old.jpg',
    uploadProgress: null,
  });
});

test('without a persona nothing is sent', async () => {
  expectConsoleError(/No persona/);
  const requests = serve(() => Response.json({}));
  const { screen, showToast } = await openPhoto(0);
  await act(() => screen.current.photo.handlePickPhoto());
  expect(requests).toEqual([]);
  expect(showToast).toHaveBeenCalledWith('Profile setup incomplete. Please try again.');
});

test('an upload that ends after the sign-out isn’t the next player’s photo', async () => {
  let reply = (_: Response) => {};
  serve(() => new Promise((resolve) => (reply = resolve)));
  const { screen } = await openPhoto();
  await act(async () => {
    const upload = screen.current.photo.handlePickPhoto();
    await new Promise((resolve) => setTimeout(resolve, 20));
    AuthEventEmitter.emitAuthCleared();
    reply(Response.json({}));
    await upload;
  });
  expect(screen.current.onboarding.data.avatarUrl).toBeNull();
});
