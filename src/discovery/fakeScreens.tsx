import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
// eslint-disable-next-line no-restricted-imports -- tests look at the system's own dialog
import { Alert, Dimensions } from 'react-native';

import { navigationRef } from '@/core/navigation';
import { device } from '@/platform/device';
import { pass } from '@/testing/clock';
import { providers } from '@/testing/providers';

import type { GalleryImage } from './types';

const Stack = createNativeStackNavigator();
const Empty = () => null;

const NEIGHBOURS = [
  'MainTabs',
  'ChatDetail',
  'CharacterDetail',
  'CharacterGallery',
  'CreatorProfile',
  'CategorySwipe',
  'CustomsGrid',
  'MyCharacterDetail',
  'CharacterProfile',
  'CharacterCreation',
];

/** Opens a screen as "Tested" over the tabs, in a real stack whose other routes are empty. */
export async function openScreen<Props>(
  Tested: ComponentType<Props>,
  params?: object,
  surroundings?: Parameters<typeof providers>[0],
): Promise<void> {
  const routes = [{ name: 'MainTabs' }, { name: 'Tested', params }];
  await render(
    <NavigationContainer ref={navigationRef} initialState={{ routes }}>
      <Stack.Navigator>
        {NEIGHBOURS.map((name) => (
          <Stack.Screen key={name} name={name} component={Empty} />
        ))}
        <Stack.Screen name="Tested" component={Tested as ComponentType} />
      </Stack.Navigator>
    </NavigationContainer>,
    providers(surroundings),
  );
  await pass(100);
}

export const openRoutes = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

export const topRoute = () => navigationRef.getCurrentRoute();

export async function goBack(): Promise<void> {
  await act(() => navigationRef.goBack());
  await pass(100);
}

export async function press(label: string | RegExp): Promise<void> {
  await fireEvent.press(screen.getByLabelText(label));
  await pass(100);
}

export const layOut = (testID: string, width: number) =>
  fireEvent(screen.getByTestId(testID), 'layout', { nativeEvent: { layout: { width } } });

/** The player holds a tablet, which is wide or upright. */
export async function hold(how: 'wide' | 'upright'): Promise<void> {
  jest.replaceProperty(device, 'isTablet', true);
  const [width, height] = how === 'wide' ? [1200, 800] : [800, 1200];
  await act(() => Dimensions.set({ window: { width, height, scale: 2, fontScale: 1 } }));
}

/** The system's alerts, which stay open until `dismiss`. */
export function watchAlerts() {
  const alert = jest.spyOn(Alert, 'alert').mockClear();
  return {
    shown: () => alert.mock.calls.map(([title, message]) => `${title}: ${message}`),
    async dismiss(): Promise<void> {
      await act(() => alert.mock.lastCall?.[2]?.[0]?.onPress?.());
      await pass(100);
    },
  };
}

export const fakePhoto = (image_id: string, rest?: Partial<GalleryImage>): GalleryImage => ({
  image_id,
  url: `https://images.example/${image_id}`,
  image_type: image_id.startsWith('msg_') ? 'chat' : 'premium',
  is_unlocked: true,
  requires_gem_unlock: false,
  gem_cost: null,
  unlock_level: null,
  ...rest,
});
