import { useEffect, type DependencyList } from 'react';

import { foregroundCoordinator, type ForegroundPriority } from '@/core/foreground';

type Occasion = 'onForeground' | 'onRefresh';

const hookFor = (occasion: Occasion) =>
  function useOccasion(
    callback: () => void | Promise<void>,
    dependencies: DependencyList = [],
    priority: ForegroundPriority = 1,
  ): void {
    useEffect(
      () => foregroundCoordinator[occasion](callback, priority),
      // eslint-disable-next-line react-hooks/exhaustive-deps -- the caller names them
      [...dependencies, priority],
    );
  };

/**
 * Runs the callback each time the user returns to the app, while the component is mounted.
 * The callback is the one of the render in which a dependency last changed.
 */
export const useAppForeground = hookFor('onForeground');

/** The same for what reads from the server: it also runs after a time without answers. */
export const useAppRefresh = hookFor('onRefresh');
