/*
 * Leads a match's entered date through its scenes: it sends the user's choice, polls for the scene
 * the server is writing, and hands the ending to the finale. What is known of the date lives in
 * the query cache, while `awaited` holds the turn still to come. A change in the cache wakes
 * `see`, which works out the next step from what is held and may start the poll, show a phase or
 * complete the date. `see` does nothing before `open` or after the function that `open` returns.
 * When the match state names another date, everything kept about the former one is reset.
 */
import { QueryObserver } from '@tanstack/react-query';

import { perSession } from '@/account/perSession';
import type { Id } from '@/api/types';
import { getMatchState, matchStateQuery } from '@/chat/matchState';
import type { ActiveDate, MatchRef } from '@/chat/types';
import { OneShotTimer } from '@/core/oneShotTimer';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';

import { dateKeys } from '../keys';
import { dateDetailsQuery } from '../queries';
import { findGeneratingSceneAtCurrentTurn, findLatestReadyScene } from '../surface';
import type { ChoiceResult, DateDetails, DateEndingState, DateLoadingPhase } from '../types';
import { enterDate, submitChoice } from '../writes';

import { activeDateAfterFailure, amend, readAgain, withScene } from './cached';
import { DateFinale } from './DateFinale';
import { endingOfDetails, endingOfScene } from './records';
import { DONE, IGNORED, pollDelay, runWrite, type DateWorld, type Outcome } from './world';

interface StoryState {
  phase: DateLoadingPhase;
  /** The one that is being answered. */
  choice: string | null;
}

/** "rejected": the server has not recorded the choice, and it can be made again. */
type ChoiceOutcome = Outcome<{ kind: 'rejected'; message?: string | null }>;

const IDLE = { phase: 'idle', choice: null } as const;
/**
 * Used twice: "submitted" turns into "generating" after 300 ms, and "arriving" goes back to idle
 * after 300 ms.
 */
const PHASE_STEP_MS = 300;

/** A chat that is opened anew tells no ending a second time that was read. */
const readEndings = perSession(() => ({ sceneIds: new Set<Id>(), close() {} }));

/**
 * A date from scene to scene. Whatever brings a scene puts it into the cached details, and `see` acts
 * on those: so a reply, a poll and a restart of the app all lead on in the same way.
 */
export class DateStory extends Store<StoryState> {
  readonly finale: DateFinale;
  private isOpen = false;
  private dateId: number | undefined;
  /**
   * While a choice is on its way, `see` still notices a change of date but takes no further step,
   * so the reply is dealt with by `take` first.
   */
  private isSending = false;
  /** The turn that the server is writing; "opening" while it has to be told to begin. */
  private awaited: number | 'opening' | null = null;
  /**
   * Keeps `see`, which runs at every change of the cache, from starting the completion again and
   * again.
   */
  private hasTriedToComplete = false;
  /** As it was first told: the old form of a reply knows more than the scene. */
  private ending: DateEndingState | null = null;
  /**
   * One set for the whole session, so a later DateStory still knows the endings that an earlier
   * one showed.
   */
  private readonly read = readEndings().sceneIds;
  private readonly detailsRead;
  private readonly phaseTimer = new OneShotTimer();
  private readonly poll = new Poll(
    () => this.pollForScene(),
    (failures) => (this.awaited === null ? null : pollDelay(failures)),
  );

  /**
   * No date is known yet, so the details are observed under an undefined id until `turnTo` gives
   * the real one.
   */
  constructor(
    private readonly match: MatchRef,
    private readonly world: DateWorld,
  ) {
    super(IDLE);
    this.finale = new DateFinale(match, world);
    this.detailsRead = new QueryObserver(world.cache, dateDetailsQuery(match.matchId, undefined));
  }

  open(): () => void {
    const { cache, connection } = this.world;
    this.isOpen = true;
    this.poll.open();
    const stops = [
      this.finale.open(),
      this.detailsRead.subscribe(() => this.see()),
      new QueryObserver(cache, matchStateQuery(this.match.matchId)).subscribe(() => this.see()),
      connection.onReturn(() => {
        if (this.awaited !== null) this.poll.soon(0);
        this.resume();
      }),
    ];
    // The cache may hold a date already, and the subscriptions tell only of later changes.
    this.see();
    return () => {
      this.isOpen = false;
      this.poll.close();
      this.phaseTimer.stop();
      stops.forEach((stop) => stop());
    };
  }

  /** The user is back, or the network: what has failed is tried once more. */
  resume(): void {
    if (this.isOpen && this.detailsRead.getCurrentResult().isError) this.readDetailsAgain();
    // A completion still running keeps its mark, or `see` would start a second one beside it.
    if (!this.finale.isUnderWay) this.hasTriedToComplete = false;
    this.see();
  }

  /** The completion waits for this, since its results cover the scene. */
  endingRead(sceneId: Id): void {
    this.read.add(sceneId);
    this.see();
  }

  /**
   * The details come first, then the match state's date, and 0 if there is neither.
   */
  get turn(): number {
    return (this.details ?? this.date)?.current_turn ?? 0;
  }

  /** It counts only while the date is at that turn: a retry must not answer a later scene. */
  async choose(
    choiceId: string,
    customText?: string,
    turnNumber = this.turn,
  ): Promise<ChoiceOutcome> {
    // The date is held from here on, because the getter may give another one, or none, once the
    // reply is there.
    const { date } = this;
    const isBusy = this.get().phase !== 'idle' || this.finale.isUnderWay;
    if (!date || isBusy || turnNumber !== this.turn) return IGNORED;

    const { server, cache } = this.world;
    const write = submitChoice(server, this.match.matchId, date.date_instance_id);
    // A reply that comes after closing, or after the match has moved to another date, is reported
    // as ignored.
    const isCurrent = () => this.isOpen && this.dateId === date.date_instance_id;
    this.isSending = true;
    this.set({ phase: 'submitted', choice: choiceId });
    this.phaseTimer.start(PHASE_STEP_MS, () => this.set({ phase: 'generating' }));
    try {
      const reply = await runWrite(cache, write, { choiceId, turnNumber, customText }, isCurrent);
      return isCurrent() ? this.take(reply, turnNumber) : IGNORED;
    } catch (error) {
      this.rest();
      return isCurrent() ? { kind: 'failed', error } : IGNORED;
    } finally {
      // The flag has to fall before `see`, which would otherwise stop short. This also catches up
      // on whatever changed in the cache during the call.
      this.isSending = false;
      this.see();
    }
  }

  /** For a last scene that is no ending, and for an ending whose completion has failed. */
  async finish(): Promise<Outcome> {
    const { details } = this;
    if (!details) return IGNORED;
    // Both attempts use the details held at the start, since the getter follows the active date
    // and may give nothing after the failure.
    const finish = () => this.finale.finish(endingOfDetails(details));
    const outcome = await finish();
    if (outcome.kind !== 'failed') return outcome;
    // If the match still has an active date, the first failure is returned, and only without one
    // is the completion asked for again.
    const isOver = !(await activeDateAfterFailure(this.world.cache, this.match.matchId));
    if (!this.isOpen || this.finale.isUnderWay) return IGNORED;
    // Asked again, the server tells how a date went that it has completed already.
    return isOver ? finish() : outcome;
  }

  private take(reply: ChoiceResult, sentTurn: number): ChoiceOutcome {
    const { status, scene, date_state, recorded_choice_id, turn_number } = reply;
    if (recorded_choice_id) this.set({ choice: recorded_choice_id });

    if (scene && (status === 'ready' || status === 'resync')) {
      this.arrive();
    } else if (status === 'processing') {
      // Without a turn in the reply, the next one is awaited: a choice sent at turn 2 waits for
      // turn 3.
      this.waitFor(turn_number ?? sentTurn + 1);
    } else if (status === 'failed' && !recorded_choice_id) {
      this.rest();
      return { kind: 'rejected', message: reply.message };
    } else if (status !== 'failed' && date_state) {
      this.arrive();
      // `arrive` has cleared `awaited` by now, so `complete` does not call `rest` and the arriving
      // phase runs its course.
      if (reply.is_ending || date_state.is_complete) this.complete(date_state);
    } else {
      // A recorded choice must not be made again, so even a "failed" reply leads to waiting for
      // the scene. Without one the story rests, and unless the status is "failed" the details are
      // read again to learn where the date stands.
      if (recorded_choice_id) this.showGenerating(turn_number ?? sentTurn + 1);
      else this.rest();
      if (status !== 'failed') this.readDetailsAgain();
    }
    return DONE;
  }

  private see(): void {
    if (!this.isOpen) return;
    const { date } = this;
    // This comes before the details are read, because their cache key contains `dateId`.
    if (date?.date_instance_id !== this.dateId) this.turnTo(date);
    const { details } = this;
    if (!date || !details || this.isSending) return;

    const { current_turn } = details;
    const scenes = details.scenes_history ?? [];
    const latest = findLatestReadyScene(scenes);
    const unwritten = findGeneratingSceneAtCurrentTurn(scenes, current_turn);
    if (this.awaited === 'opening' && scenes.length > 0) this.waitFor(null);
    // With turn 3 awaited, a ready scene of turn 3 or later ends the wait, while one of turn 2
    // leaves it running.
    if (typeof this.awaited === 'number' && latest && latest.turn_number >= this.awaited) {
      this.arrive();
    }

    // The order matters: an ending goes before a wait, and a wait that is already on is not
    // started anew. Only then does a date without scenes ask for its opening, or an unwritten
    // scene, as after a restart of the app, bring back the generating phase.
    if (latest?.is_ending) this.complete(endingOfScene(date, latest));
    else if (details.is_complete) this.complete(endingOfDetails(details));
    else if (this.awaited !== null) return;
    else if (scenes.length === 0) this.waitFor('opening');
    else if (unwritten) {
      // The choice that led to the unwritten scene was made one turn earlier: for turn 3 it is
      // read from the scene of turn 2.
      const before = scenes.find(({ turn_number }) => turn_number === current_turn - 1);
      this.set({ choice: before?.user_choice_id ?? this.get().choice });
      this.showGenerating(current_turn);
    }
  }

  private async pollForScene(): Promise<void> {
    const { server, cache } = this.world;
    const { matchId } = this.match;
    const { dateId, awaited } = this;
    if (dateId === undefined || awaited === null) return;

    if (awaited === 'opening') {
      // The poll itself comes round again, so the write does not retry on its own as well.
      const write = { ...enterDate(server, matchId, dateId), retry: false };
      await runWrite(cache, write, undefined, () => this.isOpen);
      if (this.awaited === 'opening') throw new Error('The date has no opening scene yet');
      return;
    }
    const { status, scene } = await server.getSceneStatus(matchId, dateId, awaited);
    // The wait may have ended or moved to another turn during the call, and then the scene is
    // dropped.
    if (this.isOpen && this.awaited === awaited && status === 'ready' && scene) {
      amend<DateDetails>(cache, dateKeys.detail(matchId, dateId), (held) => withScene(held, scene));
    }
  }

  private complete(ending: DateEndingState): void {
    if (this.hasTriedToComplete) return;
    if (this.awaited !== null) this.rest();
    this.ending ??= ending;
    const shown = findLatestReadyScene(this.details?.scenes_history);
    // Returns before the mark is set, so that `endingRead` can come back through `see` and
    // complete the date then. A date whose latest ready scene is no ending does not wait here.
    if (shown?.is_ending && !this.read.has(shown.scene_id)) return;
    this.hasTriedToComplete = true;
    void this.finale.completeDateFromScene(this.ending);
  }

  private turnTo(date: ActiveDate | undefined): void {
    this.dateId = date?.date_instance_id;
    this.hasTriedToComplete = false;
    this.ending = null;
    this.rest();
    // Points the same observer at the new date, so the subscription made in `open` stays in use.
    this.detailsRead.setOptions(dateDetailsQuery(this.match.matchId, this.dateId));
  }

  private showGenerating(turn: number): void {
    // A step still pending from `arrive` would otherwise set the story to idle in the middle of
    // the wait.
    this.phaseTimer.stop();
    this.set({ phase: 'generating' });
    this.waitFor(turn);
  }

  private arrive(): void {
    this.waitFor(null);
    this.set({ phase: 'arriving' });
    this.phaseTimer.start(PHASE_STEP_MS, () => this.set(IDLE));
  }

  private rest(): void {
    this.waitFor(null);
    this.phaseTimer.stop();
    this.set(IDLE);
  }

  private waitFor(awaited: typeof this.awaited): void {
    // Set before the poll is told, because its delay is worked out from `awaited`, and null there
    // means no further round.
    this.awaited = awaited;
    if (awaited === null) this.poll.reschedule();
    else this.poll.soon(0);
  }

  private readDetailsAgain(): void {
    readAgain(this.world.cache, dateKeys.detail(this.match.matchId, this.dateId));
  }

  private get date(): ActiveDate | undefined {
    const date = getMatchState(this.world.cache, this.match.matchId)?.active_date;
    // An active date that the user has not entered counts as none, so no opening is asked for.
    return date?.has_entered ? date : undefined;
  }

  private get details(): DateDetails | undefined {
    return this.world.cache.getQueryData(dateKeys.detail(this.match.matchId, this.dateId));
  }
}
