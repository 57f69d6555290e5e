import { AppState } from 'react-native';

import { logger } from './logger';

type Handler = () => void | Promise<void>;
/** Class 0 is called first: what the user is looking at. Class 2 is what can wait. */
export type ForegroundPriority = 0 | 1 | 2;

interface Entry {
  handler: Handler;
  priority: ForegroundPriority;
  isRefresh: boolean;
}

/** Tells everyone when the user comes back to the app or leaves it. */
class ForegroundCoordinator {
  private readonly foreground = new Set<Entry>();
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
    return this.add({ handler, priority, isRefresh: false });
  }

  /** For what is read from the server: at a return, and also when the server was out of reach meanwhile. */
  onRefresh(handler: Handler, priority: ForegroundPriority): () => void {
    return this.add({ handler, priority, isRefresh: true });
  }

  onBackground(handler: Handler): () => void {
    const entry = { handler };
    this.background.add(entry);
    return () => void this.background.delete(entry);
  }

  triggerForeground(): void {
    this.call([...this.foreground]);
  }

  /** While the user is away it can wait: the return brings it. */
  triggerRefresh(): void {
    if (!this.away) this.call([...this.foreground].filter(({ isRefresh }) => isRefresh));
  }

  private add(entry: Entry): () => void {
    this.foreground.add(entry);
    return () => void this.foreground.delete(entry);
  }

  private call(entries: Entry[]): void {
    entries.sort((a, b) => a.priority - b.priority).forEach(run);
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
