import { perSession } from '@/account/perSession';
import { APIService } from '@/api/apiService';
import { Store } from '@/core/Store';

export const DEFAULT_REFILL_COST = 100;

interface LikesState {
  /** When the server last said that there are none. Null while there are. */
  limitAt: number | null;
  refillCost: number;
}

/** Whether a player has likes left, as far as the server has told. */
class Likes extends Store<LikesState> {
  // Reads are numbered: an old reply must not take back what was bought since.
  private lastBegun = 0;
  private lastTaken = 0;

  async read(): Promise<void> {
    const read = ++this.lastBegun;
    const { can_swipe } = await APIService.getExploreStatus();
    if (read > this.lastTaken) this.take(can_swipe, read);
  }

  /** What the server tells unasked is newer than every read that is under way. */
  take(canSwipe: boolean, read = this.lastBegun): void {
    this.lastTaken = read;
    this.set({ limitAt: canSwipe ? null : Date.now() });
  }

  close(): void {}
}

/** The same for all decks. */
export const likesLeft = perSession(
  () => new Likes({ limitAt: null, refillCost: DEFAULT_REFILL_COST }),
);
