import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { AuthEventEmitter } from '@/api/authEvents';
import { StorageService } from '@/api/storage';
import { navigationRef } from '@/core/navigation';
import { keyValueStore } from '@/platform/keyValueStore';
import { links } from '@/platform/links';
import { providers } from '@/testing/providers';

import { OnboardingProvider } from '../OnboardingProvider';

import { navigateToPendingDeepLink } from './pendingDeepLink';
import { useDeepLinkInterceptor } from './useDeepLinkInterceptor';

const Stack = createNativeStackNavigator();
const Empty = () => null;
function Onboarding() {
  useDeepLinkInterceptor();
  return null;
}
const App = ({ isOnboarded }: { isOnboarded: boolean }) => (
  <NavigationContainer ref={navigationRef}>
    <Stack.Navigator>
      {isOnboarded ? (
        <Stack.Screen name="MainTabs" component={Empty} />
      ) : (
        <Stack.Screen name="Onboarding" component={Onboarding} />
      )}
    </Stack.Navigator>
  </NavigationContainer>
);

/** As on the phone: a link that is opened comes back to whoever listens for links. */
let listeners: Set<(url: string) => void>;
const arrive = (url: string) => act(async () => listeners.forEach((listener) => listener(url)));
const held = () => keyValueStore.get('@pending_deep_link');

beforeEach(async () => {
  listeners = new Set();
  await StorageService.clearOnboardingData();
  jest.spyOn(links, 'onUrl').mockImplementation((listener) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  });
  jest.spyOn(links, 'open').mockImplementation(arrive);
});
afterEach(() => jest.restoreAllMocks());

test('the last link of onboarding opens once the main stack stands, and isn’t caught again', async () => {
  jest.spyOn(links, 'getInitialUrl').mockResolvedValue('zavrin://u/first');
  const app = await render(<App isOnboarded={false} />);
  expect(await held()).toBe('zavrin://u/first');
  await arrive('zavrin://u/luna');

  const opened = navigateToPendingDeepLink();
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(links.open).not.toHaveBeenCalled();

  await app.rerender(<App isOnboarded />);
  expect(await opened).toBe(true);
  expect(links.open).toHaveBeenCalledWith('zavrin://u/luna');
  expect(await held()).toBeNull();
  expect(await navigateToPendingDeepLink()).toBe(false);

  // The system still names the launch link, but the next account never followed it.
  await act(() => AuthEventEmitter.emitAuthCleared());
  await app.rerender(<App isOnboarded={false} />);
  expect(await held()).toBeNull();
});

test('each launch brings its link, also in a process that lives on, but a second try doesn’t', async () => {
  const mount = async (isSecondTry: boolean) => {
    const inner = (props: { children: ReactNode }) => (
      <OnboardingProvider {...props} isSecondTry={isSecondTry} />
    );
    return render(<App isOnboarded={false} />, providers({ inner }));
  };
  for (const url of ['zavrin://u/luna', 'zavrin://u/inkwell']) {
    jest.spyOn(links, 'getInitialUrl').mockResolvedValue(url);
    const launched = await mount(false);
    expect(await held()).toBe(url);
    await launched.unmount();
  }
  await keyValueStore.set('@pending_deep_link', 'zavrin://u/later');
  await mount(true);
  expect(await held()).toBe('zavrin://u/later');
});

test.each([
  ['zavrin://u/luna', true],
  ['https://zavrin.example/u/luna', true],
  ['https://zavrin.example/?characterId=5', true],
  ['https://zavrin.example/?utm_source=mail', false],
  ['https://zavrin.example/', false],
  ['fb123://authorize/x', false],
  ['file:///etc/hosts', false],
  ['no link', false],
])('%s is held: %s', async (url, isHeld) => {
  await render(<App isOnboarded={false} />);
  await arrive(url);
  expect(await held()).toBe(isHeld ? url : null);
});
