/*
 * Checks that the hook subscribes anew when a dependency changes and unsubscribes on unmount.
 */
import { renderHook } from '@testing-library/react-native';

import { foregroundCoordinator } from '@/core/foreground';

import { useAppForeground } from './useAppForeground';

it('calls the callback of the last changed dependency, while mounted', async () => {
  const calls: number[] = [];
  const { rerender, unmount } = await renderHook(
    (n: number) => useAppForeground(() => void calls.push(n), [n]),
    { initialProps: 1 },
  );
  foregroundCoordinator.triggerForeground();
  await rerender(2);
  foregroundCoordinator.triggerForeground();
  await unmount();
  foregroundCoordinator.triggerForeground();
  // One entry for each trigger while mounted: the old callback was removed, not kept beside the
  // new one.
  expect(calls).toEqual([1, 2]);
});
