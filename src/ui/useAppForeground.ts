import { useEffect, type DependencyList } from 'react';

import { foregroundCoordinator, type ForegroundPriority } from '@/core/foreground';

/**
 * Runs the callback each time the user returns to the app, while the component is mounted.
 * The callback is the one of the render in which a dependency last changed.
 */
export function useAppForeground(
  callback: () => void | Promise<void>,
  dependencies: DependencyList = [],
  priority: ForegroundPriority = 1,
): void {
  useEffect(
    () => foregroundCoordinator.onForeground(callback, priority),
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the caller names them
    [...dependencies, priority],
  );
}
