/*
 * Turns a simulated tablet by setting the window's size and checks which layout mode the hook
 * reports.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Dimensions } from 'react-native';

import { device } from '@/platform/device';

import { useLayoutMode } from './useLayoutMode';

jest.replaceProperty(device, 'isTablet', true);

test('a tablet is wide while it is held in landscape', async () => {
  const { result } = await renderHook(useLayoutMode);
  const turnTo = async (width: number, height: number) => {
    const window = { width, height, scale: 1, fontScale: 1 };
    await act(() => Dimensions.set({ window, screen: window }));
    return result.current.layoutMode;
  };
  expect(await turnTo(1280, 800)).toBe('wide');
  expect(await turnTo(800, 1280)).toBe('mobile');
  // A square window isn't wider than it is tall, so it stays with 'mobile'.
  expect(await turnTo(800, 800)).toBe('mobile');
});
