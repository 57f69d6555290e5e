import { AppState } from 'react-native';

import { logger } from './logger';

type Handler = () => void | Promise<void>;
/** Class 0 is called first: what the user is looking at. Class 2 is what can wait. */
export type ForegroundPriority = 0 | 1 | 2;

/** Tells everyone when the user comes back to the app or leaves it. */
class ForegroundCoordinator {
  private readonly foreground = new Set<{ handler: Handler; priority: ForegroundPriority }>();
  private readonly background = new Set<{ handler: Handler }>();
  private away = false;

  constructor() {
    AppState.addEventListener('change', (state) => {
      // The passing state "inactive" (a system dialog, the task switcher) is no leaving.
      if (state === 'background' && !this.away) {
        this.away = true;
        [...this.background].forEach(run);
      } else if (state === 'active' && this.away) {
        this.away = false;
        this.triggerForeground();
      }
    });
  }

  onForeground(handler: Handler, priority: ForegroundPriority): () => void {
    const entry = { handler, priority };
    this.foreground.add(entry);
    return () => void this.foreground.delete(entry);
  }

  onBackground(handler: Handler): () => void {
    const entry = { handler };
    this.background.add(entry);
    return () => void this.background.delete(entry);
  }

  triggerForeground(): void {
    [...this.foreground].sort((a, b) => a.priority - b.priority).forEach(run);
  }
}

async function run({ handler }: { handler: Handler }): Promise<void> {
  try {
    await handler();
  } catch (error) {
    logger.error('[Foreground] A lifecycle handler failed:', error);
  }
}

export const foregroundCoordinator = new ForegroundCoordinator();
