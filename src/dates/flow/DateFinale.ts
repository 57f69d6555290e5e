import type { MatchRef } from '@/chat/types';
import { OneShotTimer } from '@/core/oneShotTimer';
import { incrementDateCompletionCount } from '@/core/reviewGate';
import { Store } from '@/core/Store';
import { waitAtMost } from '@/core/timeLimit';

import { dateKeys } from '../keys';
import type { DateCompletion, DateEndingState } from '../types';
import { completeDate } from '../writes';

import { endingOfDetails } from './records';
import { DONE, IGNORED, runWrite, type DateWorld, type Outcome } from './world';

interface FinaleState {
  isCompleting: boolean;
  /** What is to be shown. Without a result the completion has failed. */
  ending: { state: DateEndingState; result: DateCompletion | null } | null;
}

const SETTLED_DETAILS_WAIT_MS = 5000;
const REVIEW_DELAY_MS = 500;

/** The end of a date: one completion at a time, its ending, and the way back to the chat. */
export class DateFinale extends Store<FinaleState> {
  private isOpen = false;
  private deservesReview = false;
  /** The date whose end was shown without a result. */
  private shownUnsettled: number | null = null;
  private readonly reviewTimer = new OneShotTimer();

  constructor(
    private readonly match: MatchRef,
    private readonly world: DateWorld,
  ) {
    super({ isCompleting: false, ending: null });
  }

  open(): () => void {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      this.reviewTimer.stop();
    };
  }

  get isUnderWay(): boolean {
    const { isCompleting, ending } = this.get();
    return isCompleting || ending !== null;
  }

  /** The story has come to its end. That is shown, even if the server can't be told, but only once. */
  async completeDateFromScene(state: DateEndingState): Promise<void> {
    const { kind } = await this.complete(state, true, async () => state);
    if (kind !== 'failed' || this.shownUnsettled === state.date_instance_id) return;
    this.shownUnsettled = state.date_instance_id;
    this.set({ ending: { state, result: null } });
  }

  /** The user ends it. How it went is settled only by the completion. */
  finish(state: DateEndingState): Promise<Outcome> {
    const isByScene = state.current_scene?.is_ending ?? false;
    return this.complete(state, isByScene, () => this.readSettled(state));
  }

  async closeEnding(): Promise<void> {
    if (!this.get().ending) return;
    const { deservesReview } = this;
    void this.world.messages.refresh();
    await this.dropEnding();
    if (deservesReview && this.isOpen) {
      this.reviewTimer.start(REVIEW_DELAY_MS, () => this.world.askForReview());
    }
  }

  async dropEnding(): Promise<void> {
    this.deservesReview = false;
    this.set({ ending: null });
    await this.world.cache.invalidateQueries({ queryKey: dateKeys.matchState(this.match.matchId) });
  }

  private async complete(
    { date_instance_id }: DateEndingState,
    isByScene: boolean,
    settled: () => Promise<DateEndingState>,
  ): Promise<Outcome> {
    if (this.isUnderWay) return IGNORED;
    const { server, cache, messages } = this.world;
    this.set({ isCompleting: true });
    try {
      const write = completeDate(server, this.match.matchId, date_instance_id);
      const result = await runWrite(cache, write, undefined, () => this.isOpen);
      const { level_up, global_level_up, relationship_delta } = result;
      // Before the ending is there, so that a celebration is first on the screen.
      this.world.gained({ level_up, global_level_up });
      if (!this.isOpen) return IGNORED;
      if (isByScene) void incrementDateCompletionCount();
      this.deservesReview = isByScene;
      void messages.refresh();
      this.set({ ending: { state: { ...(await settled()), relationship_delta }, result } });
      return DONE;
    } catch (error) {
      // The reply may be lost, and with it the gems of a new level and the date's card in the chat.
      void this.world.wallet.refreshUserState();
      if (!this.isOpen) return IGNORED;
      void messages.refresh();
      return { kind: 'failed', error };
    } finally {
      this.set({ isCompleting: false });
    }
  }

  /** Never fails, nor keeps the user waiting for long: the date is complete either way. */
  private async readSettled(known: DateEndingState): Promise<DateEndingState> {
    let state = known;
    const read = this.world.server.getDateDetails(this.match.matchId, known.date_instance_id).then(
      (details) => void (state = endingOfDetails(details)),
      () => {},
    );
    await waitAtMost(SETTLED_DETAILS_WAIT_MS, read);
    return state;
  }
}
