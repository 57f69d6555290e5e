import { Store } from '@/core/Store';

import type { MatchToReveal, PendingMatch } from '../types';

/** An answer at once would feel like a machine's. Only a new player isn't kept waiting. */
const DELAY_MS = { first: [3000, 5000], later: [5000, 30_000] } as const;

interface Lists {
  /** In the order in which they were queued. */
  pending: readonly PendingMatch[];
  displayed: readonly string[];
  cancelled: readonly string[];
}

/** Which matches wait for their reveal, and until when. None is revealed twice. */
export class PendingMatches extends Store<Lists> {
  constructor() {
    super({ pending: [], displayed: [], cancelled: [] });
  }

  /** Returns the delay that it drew, also for a match that it knew already. */
  readonly add = (match: MatchToReveal): number => {
    const [min, max] = DELAY_MS[match.isFirstMatch ? 'first' : 'later'];
    const delayMs = Math.floor(Math.random() * (max - min) + min);
    const { pending, displayed, cancelled } = this.get();
    const isKnown = this.has(match.matchId) || [...displayed, ...cancelled].includes(match.matchId);
    const matchedAt = Date.now();
    if (!isKnown) {
      this.set({ pending: [...pending, { ...match, matchedAt, showAt: matchedAt + delayMs }] });
    }
    return delayMs;
  };

  readonly has = (matchId: string): boolean =>
    this.get().pending.some((match) => match.matchId === matchId);

  readonly nextDue = (): PendingMatch | null =>
    this.get()
      .pending.filter(({ showAt }) => showAt <= Date.now())
      .reduce<PendingMatch | null>(
        (first, match) => (first && first.showAt <= match.showAt ? first : match),
        null,
      );

  readonly markAsDisplayed = (matchId: string): void => this.move(matchId, 'displayed');

  readonly cancel = (matchId: string): void => this.move(matchId, 'cancelled');

  makeAllDue(): void {
    const { pending } = this.get();
    const showAt = Date.now();
    if (pending.length > 0) this.set({ pending: pending.map((match) => ({ ...match, showAt })) });
  }

  private move(matchId: string, list: 'displayed' | 'cancelled'): void {
    const lists = this.get();
    this.set({
      pending: lists.pending.filter((match) => match.matchId !== matchId),
      [list]: [...new Set([...lists[list], matchId])],
    });
  }
}
