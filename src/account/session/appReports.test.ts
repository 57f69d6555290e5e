/*
 * Checks both app state reports against a fake network: what each one sends, and that neither
 * rejects when it fails. A token is stored first, so that the requests are made as a signed-in
 * user.
 */
import { CONFIG } from '@/api/config';
import { StorageService } from '@/api/storage';
import { fakeNetwork } from '@/testing/fakeNetwork';

import { markAppClose, markAppOpen } from './appReports';

afterEach(() => jest.restoreAllMocks());

test('the server hears when the app opens and closes, and nothing depends on it', async () => {
  await StorageService.saveAuthToken({
    access_token: 'a',
    refresh_token: 'r',
    token_type: 'bearer',
    expires_in: 3600,
    expires_at: '',
  });
  const requests = fakeNetwork({ [CONFIG.API_BASE_URL]: () => Response.json({}) });
  await markAppOpen();
  await markAppClose();
  expect(await requests[0]!.json()).toEqual({
    client_info: expect.objectContaining({ platform: 'android' }),
  });
  expect(await requests[1]!.text()).toBe('');

  // No host is served any more, so both reports fail inside and must still resolve.
  fakeNetwork({});
  await expect(markAppOpen()).resolves.toBeUndefined();
  await expect(markAppClose()).resolves.toBeUndefined();
});
