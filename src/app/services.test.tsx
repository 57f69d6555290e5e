/*
 * Lets one player follow another once `connectServices` has tied the services together, and checks
 * that the end of the first session empties both the query cache and the toasts.
 */
import { act, render, screen } from '@testing-library/react-native';

import { pass } from '@/testing/clock';
import { fakeApi } from '@/testing/fakeApi';
import { Player } from '@/testing/Player';
import { ThemeProvider } from '@/ui/ThemeProvider';
import { ToastLayer } from '@/ui/ToastLayer';
import { toastManager } from '@/ui/toastManager';

import { serverDataCache } from './serverDataCache';
import { connectServices } from './services';

beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick'] }));
afterEach(() => jest.useRealTimers());

test('the next player finds no data of the last one, and no toast, shown or waiting', async () => {
  fakeApi();
  connectServices();
  await render(<ToastLayer />, { wrapper: ThemeProvider });
  await act(() => {
    toastManager.show('notification', { text1: 'Luna', text2: 'Only for Anna' });
    // The second toast waits behind the first. Clearing only the one on screen would let it come
    // up for Ben.
    toastManager.show('notification', { text1: 'Theo', text2: 'Only for Anna' });
  });
  serverDataCache.setQueryData(['chats'], 'Only for Anna');
  const secret = () => screen.queryByText('Only for Anna');
  // Without this the later checks for null would pass even if no toast had ever shown.
  expect(secret()).not.toBeNull();

  await new Player('anna').become('ben');
  expect(serverDataCache.getQueryData(['chats'])).toBeUndefined();
  expect(secret()).toBeNull();
  // After a second the old toast must have left the tree, not just be hidden; the three seconds
  // that follow would give a waiting one time to appear.
  await pass(1000);
  expect(screen.queryByText('Only for Anna', { includeHiddenElements: true })).toBeNull();
  await pass(3000);
  expect(secret()).toBeNull();
});
