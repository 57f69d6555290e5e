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
  private lastAsked = 0;
  private lastTaken = 0;

  /** Numbers a question to the server: an old answer must not take back what was bought since. */
  readonly ask = (): number => ++this.lastAsked;

  async read(): Promise<void> {
    const question = this.ask();
    const { can_swipe } = await APIService.getExploreStatus();
    this.take(can_swipe, question);
  }

  /** What the server tells unasked is newer than every answer that is still to come. */
  take(canSwipe: boolean, question = this.ask()): void {
    if (question < this.lastTaken) return;
    this.lastTaken = question;
    this.set({ limitAt: canSwipe ? null : Date.now() });
  }

  close(): void {}
}

/** The same for all decks. */
export const likesLeft = perSession(
  () => new Likes({ limitAt: null, refillCost: DEFAULT_REFILL_COST }),
);
