import { network } from '@/platform/network';

import { foregroundCoordinator } from './foreground';
import { hasElapsed } from './hasElapsed';
import { isOnlineState } from './isOnlineState';
import { Poll } from './Poll';

const FIRST_PAUSE_MS = 3000;
const LONGEST_BETWEEN_LOOKS_MS = 30_000;
const LONGEST_BETWEEN_REFRESHES_MS = 120_000;
/** By then the calls of a refresh have their answers, or none will come. */
const REFRESH_TAKES_MS = 60_000;

interface Server {
  isAnswering(): Promise<boolean>;
}

/**
 * A call without an answer may leave something untrue on a screen, and nobody would ask again until
 * the user leaves the app. So once the server answers, all is read that is read at a return.
 */
export class LostCalls {
  private isBehind = false;
  private refreshedAt = -Infinity;
  private pause = FIRST_PAUSE_MS;
  private readonly poll = new Poll(
    () => this.look(),
    (failures) => {
      if (!this.isBehind) return null;
      return failures === 0
        ? this.pause
        : Math.min(FIRST_PAUSE_MS * 2 ** failures, LONGEST_BETWEEN_LOOKS_MS);
    },
  );

  constructor(private readonly server: Server) {}

  /** Once in a process. */
  start(): void {
    this.poll.open();
    network.onChange((state) => {
      if (this.isBehind && isOnlineState(state)) this.poll.soon();
    });
    foregroundCoordinator.onBackground(() => this.poll.close());
    foregroundCoordinator.onForeground(() => {
      // The return itself reads everything.
      this.isBehind = false;
      this.poll.open();
    }, 0);
  }

  readonly note = (): void => {
    if (this.isBehind) return;
    this.isBehind = true;
    // A call that is always lost would else set off one refresh after the other.
    const isOfLastRefresh = !hasElapsed(REFRESH_TAKES_MS, this.refreshedAt);
    this.pause = isOfLastRefresh
      ? Math.min(this.pause * 2, LONGEST_BETWEEN_REFRESHES_MS)
      : FIRST_PAUSE_MS;
    this.poll.reschedule();
  };

  private async look(): Promise<void> {
    if (!(await this.server.isAnswering())) throw new Error('The server is out of reach');
    // A return has read everything meanwhile.
    if (!this.isBehind) return;
    this.isBehind = false;
    this.refreshedAt = Date.now();
    foregroundCoordinator.triggerRefresh();
  }
}
