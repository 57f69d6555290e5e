import { analyticsLog } from '@/analytics/analyticsLog';
import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import type { ChatDetailParams } from '@/core/navigation.types';
import { OneShotTimer } from '@/core/oneShotTimer';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';

import type { MatchToReveal, PendingMatch } from '../types';

import { PendingMatches } from './PendingMatches';

const CHECK_MS = 1000;
/** The app is drawn again before the firework starts. */
const AFTER_RETURN_MS = 250;

const log = (event: string, facts: object) =>
  logger.info(`MatchNotificationContext: ${event}`, facts);

interface Surroundings {
  onMatchCreated(characterId: string): void;
  navigateToChat(chat: ChatDetailParams): void;
  dismissKeyboard(): void;
  /** Something would hide the reveal, or is not to be hidden by it. */
  isCovered(): boolean;
  /** Keeps these characters out of the news until the returned function is called. */
  conceal(characterIds: readonly string[]): () => void;
  offerNotifications(match: PendingMatch): void;
}

/** A player's new matches, each revealed after its delay, and one at a time. */
export class RevealQueue extends Store<{ shown: PendingMatch | null; pendingCount: number }> {
  private readonly waiting = new PendingMatches();
  private readonly check = new Poll(
    async () => this.showNext(),
    // On the clock's own seconds: a match that joins the queue doesn't put off the others.
    () => (this.get().pendingCount > 0 ? CHECK_MS - (Date.now() % CHECK_MS) : null),
  );
  /** Meanwhile every reveal stays in the queue, so none can be lost. */
  private readonly afterReturn = new OneShotTimer();
  /** By timer, the character of whom the chat list is yet to hear. */
  private readonly announcements = new Map<OneShotTimer, string>();
  private isClosed = false;
  private endConcealment = () => {};

  constructor(private readonly around: Surroundings) {
    super({ shown: null, pendingCount: 0 });
    this.waiting.subscribe(() => {
      const { pending } = this.waiting.get();
      this.endConcealment();
      this.endConcealment = around.conceal(pending.map(({ characterId }) => characterId));
      this.set({ pendingCount: pending.length });
      this.check.reschedule();
    });
  }

  open(): () => void {
    this.isClosed = false;
    this.check.open();
    const unsubscribe = foregroundCoordinator.onForeground(
      () => this.afterReturn.start(AFTER_RETURN_MS, () => this.showNext()),
      0,
    );
    return () => {
      this.isClosed = true;
      unsubscribe();
      this.check.close();
      this.afterReturn.stop();
      this.announcements.forEach((_, timer) => timer.stop());
      this.announcements.clear();
      this.endConcealment();
    };
  }

  readonly queueMatch = (match: MatchToReveal): void => {
    if (this.isClosed) return;
    const { matchId, characterId, isFirstMatch } = match;
    const delayMs = this.waiting.add(match);
    log('Queued match notification', { matchId, isFirstMatch, delayMs });
    const timer = new OneShotTimer();
    this.announcements.set(timer, characterId);
    timer.start(delayMs, () => this.announce(characterId, timer));
  };

  /** The match exists all the same, and the chat list still hears of it. */
  readonly cancelMatch = (matchId: string): void => {
    if (this.isPending(matchId)) log('Cancelled pending match', { matchId });
    this.waiting.cancel(matchId);
    if (this.get().shown?.matchId === matchId) this.set({ shown: null });
  };

  readonly isPending = this.waiting.has;

  readonly showAllPendingImmediately = (): void => {
    this.waiting.makeAllDue();
    this.announcements.forEach((characterId, timer) => this.announce(characterId, timer));
    this.showNext();
  };

  /** Takes the match that the player was looking at: a second tap must not answer for the next one. */
  leave(match: PendingMatch, action: 'start_chat' | 'dismiss'): void {
    if (match !== this.get().shown) return;
    const { matchId, characterId, characterName, characterImageUrl } = match;
    log(action === 'start_chat' ? 'Chat now pressed' : 'Keep swiping pressed', { matchId });
    analyticsLog.trackMatchModalDismissed(matchId, characterId, action);
    if (action === 'start_chat') {
      const characterAvatar = characterImageUrl || undefined;
      const chat = { matchId, characterId, characterName, characterAvatar, isNewMatch: true };
      this.around.navigateToChat(chat);
    }
    this.set({ shown: null });
    this.showNext();
    // The next reveal would lie under the invitation, and brings one of its own.
    if (!this.get().shown) this.around.offerNotifications(match);
  }

  private showNext(): void {
    const due = this.waiting.nextDue();
    if (!due || this.get().shown || this.afterReturn.isPending || this.around.isCovered()) return;
    const { matchId, characterId, matchedAt, isFirstMatch } = due;
    const actualDelayMs = Date.now() - matchedAt;
    log('Showing match modal', { matchId, actualDelayMs });
    analyticsLog.trackMatchModalShown(matchId, characterId, actualDelayMs, isFirstMatch);
    this.waiting.markAsDisplayed(matchId);
    this.around.dismissKeyboard();
    this.set({ shown: due });
  }

  private announce(characterId: string, timer: OneShotTimer): void {
    timer.stop();
    this.announcements.delete(timer);
    this.around.onMatchCreated(characterId);
  }
}
