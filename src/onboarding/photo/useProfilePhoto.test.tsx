/*
 * Tests the photo hook inside a real OnboardingProvider, with the picker, the file system, the
 * alert and the network replaced. Each test opens the hook through openPhoto, sets the server's
 * answer with serve, and then looks at three things: what was requested, what the toast said and
 * which photo the onboarding data holds. The last test also looks at what was stored, since a late
 * answer could do harm there too.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { CONFIG } from '@/api/config';
import { StorageService } from '@/api/storage';
import { TokenRefreshService } from '@/api/tokenRefresh';
import { files } from '@/platform/files';
import { imageManipulator } from '@/platform/imageManipulator';
import { imagePicker } from '@/platform/imagePicker';
import { fakeNetwork, pathsOf, unreachable } from '@/testing/fakeNetwork';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { OnboardingProvider, useOnboarding } from '../OnboardingProvider';
import { loadOnboardingState } from '../state/onboardingStorage';

import { useProfilePhoto } from './useProfilePhoto';

const PHOTO = { uri: 'file:///me.jpg', width: 800, height: 800 };
const UPLOAD_FAILED = 'Failed to upload photo. Please try again.';

/**
 * Renders both hooks in one component so that they share a provider: the test can set the persona
 * and the data through one and watch the other react. A personaId of 0 stands for none, as the
 * hook tests it for truth.
 */
async function openPhoto(personaId = 7) {
  const showToast = jest.fn();
  const player = new Player();
  const { result } = await renderHook(
    () => ({ onboarding: useOnboarding(), photo: useProfilePhoto(showToast) }),
    providers({ player, inner: OnboardingProvider }),
  );
  await act(() => result.current.onboarding.setPersonaId(personaId));
  return { screen: result, showToast, player };
}

const serve = (answer: () => Response | Promise<Response>) =>
  fakeNetwork({ [CONFIG.API_BASE_URL]: answer });

/**
 * Answers the question at once by pressing the button with this label, so the handler's promise
 * can end within act. Calling it again replaces the earlier answer.
 */
const answerWith = (label: string) =>
  jest
    .spyOn(Alert, 'alert')
    .mockImplementation((_title, _message, buttons) =>
      buttons?.find(({ text }) => text === label)?.onPress?.(),
    );

beforeEach(async () => {
  await StorageService.clearOnboardingData();
  jest.spyOn(TokenRefreshService, 'getValidAccessToken').mockResolvedValue('anna');
  jest.spyOn(imagePicker, 'pickFromLibrary').mockResolvedValue(PHOTO);
  jest.spyOn(imageManipulator, 'toJpeg').mockResolvedValue(PHOTO);
  jest.spyOn(files, 'getInfo').mockResolvedValue({ exists: true, size: 1000 });
  // Puts a plain word in place of the file, which the first test then looks for in the body under
  // the field name "file".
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
  expect(screen.current.photo).toMatchObject({ photoUrl: PHOTO.uri, uploadProgress: null });

  // The 404 says that the server has no such photo, which must count as a successful removal.
  // Cancel comes first to show that the photo stays until the player confirms.
  serve(() => new Response(null, { status: 404 }));
  answerWith('Cancel');
  await act(() => screen.current.photo.handleRemovePhoto());
  expect(screen.current.photo.photoUrl).toBe(PHOTO.uri);
  answerWith('Remove');
  await act(() => screen.current.photo.handleRemovePhoto());
  expect(screen.current.photo.photoUrl).toBeNull();
  expect(showToast).toHaveBeenLastCalledWith('Photo removed');
});

// Three ways to fail: a status that isn't ok, a status of 200 whose body can't be read as JSON,
// and a request that gets no answer.
test.each([
  ['a refusal', () => Response.json({ detail: 'No faces' }, { status: 422 })],
  ['a page instead of a reply', () => new Response('<html>')],
  ['no network', unreachable],
])('%s leaves the photo as it was', async (_, answer) => {
  expectConsoleError(/^\[ProfileScreen\] (Upload|Remove) failed/);
  serve(answer);
  const { screen, showToast } = await openPhoto();
  // An old photo is set first, so that a failed upload that cleared or replaced it would be
  // noticed.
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
  // The picker did return a photo here, so the empty list shows that the persona is checked before
  // anything is sent.
  expect(requests).toEqual([]);
  expect(showToast).toHaveBeenCalledWith('Profile setup incomplete. Please try again.');
});

test('an upload that ends after the sign-out isn’t the next player’s photo', async () => {
  // Does nothing until the request arrives and puts the real resolve function here. The test
  // therefore waits for the request before it replies; an earlier reply would be lost and the
  // upload would never end.
  let reply = (_: Response) => {};
  const requests = serve(() => new Promise((resolve) => (reply = resolve)));
  const { screen, player } = await openPhoto();
  // The void keeps act from waiting for the upload, which can't end before the reply further down.
  await act(() => void screen.current.photo.handlePickPhoto());
  await waitFor(() => expect(requests).toHaveLength(1));
  await player.become('bea');
  await act(() => reply(Response.json({})));
  await waitFor(() => expect(screen.current.photo.uploadProgress).toBeNull());
  expect(screen.current.onboarding.data.avatarUrl).toBeNull();
  // Nothing at all may be stored for the new player, so undefined is as good as null here.
  expect((await loadOnboardingState())?.data.avatarUrl).toBeFalsy();
});
