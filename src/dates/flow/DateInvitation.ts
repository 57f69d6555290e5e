import { QueryObserver } from '@tanstack/react-query';

import { isRateLimited, isTransient } from '@/api/failures';
import { getMatchState, matchStateQuery } from '@/chat/matchState';
import type { MatchRef } from '@/chat/types';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';
import { waitAtMost } from '@/core/timeLimit';

import { dateKeys } from '../keys';
import { dateStatusQuery } from '../queries';
import type {
  DateSkipResult,
  DateStatus,
  PendingDateStatus,
  PreparingDate,
  ReadyDate,
} from '../types';
import { enterDate, requestDate } from '../writes';

import { activeDateAfterFailure, FAILURE_CHECK_MS, putActiveDate, readAgain } from './cached';
import { acknowledgmentOf, readyDateOf } from './records';
import { DONE, IGNORED, pollDelay, runWrite, type DateWorld, type Outcome } from './world';

interface InvitationState {
  preparing: PreparingDate | null;
  ready: ReadyDate | null;
  isRequesting: boolean;
  isEntering: boolean;
  isSkipping: boolean;
}

/** A character who is in no mood says so in the chat: that request is "done". */
type RequestOutcome = Outcome<
  { kind: 'accepted'; gemsCharged: number } | { kind: 'refused'; reason?: string | null }
>;

/** A date until the user is on it: asked for, prepared, ready, then entered or skipped. */
export class DateInvitation extends Store<InvitationState> {
  private isOpen = false;
  private isWatching = false;
  private wasPending = false;
  /** Reads of the pending date are numbered. Those up to `outdated` know less than is known here. */
  private reads = 0;
  private outdated = 0;
  /** Of the date that may be over by now: a skip was tried, or the server has refused to enter it. */
  private doubtedId: number | null = null;
  private readonly poll = new Poll(
    () => this.read('watch'),
    (failures) => (this.isWatching ? pollDelay(failures) : null),
  );

  constructor(
    private readonly match: MatchRef,
    private readonly world: DateWorld,
  ) {
    super({
      preparing: null,
      ready: null,
      isRequesting: false,
      isEntering: false,
      isSkipping: false,
    });
  }

  open(): () => void {
    const { cache, connection } = this.world;
    const { matchId } = this.match;
    this.isOpen = true;
    this.poll.open();
    const stops = [
      new QueryObserver(cache, dateStatusQuery(matchId)).subscribe(() => this.see()),
      new QueryObserver(cache, matchStateQuery(matchId)).subscribe(() => this.see()),
      connection.onReturn(() => (this.isWatching ? this.poll.soon(0) : void this.look())),
    ];
    this.see();
    return () => {
      this.isOpen = false;
      this.poll.close();
      stops.forEach((stop) => stop());
    };
  }

  /** Never fails: the next look finds what this one has missed. */
  async look(): Promise<void> {
    if (!this.isOpen) return;
    const queryKey = dateKeys.dateStatus(this.match.matchId);
    void this.world.cache.invalidateQueries({ queryKey }, { cancelRefetch: false });
    await this.read('look').catch(() => {});
  }

  prepare(date: PreparingDate): void {
    this.outdated = this.reads;
    this.isWatching = true;
    this.set({ preparing: date, ready: null });
    this.poll.soon(0);
  }

  async request(preference?: string): Promise<RequestOutcome> {
    if (this.get().isRequesting) return IGNORED;
    const { server, cache, messages, wallet } = this.world;
    this.set({ isRequesting: true });
    const { message_id } = messages.write('date_request', {
      action: 'request_date',
      user_preference: preference,
    });
    let outcome: RequestOutcome;
    try {
      const write = requestDate(server, this.match.matchId);
      const reply = await runWrite(cache, write, preference, () => this.isOpen);
      if (reply.accepted) {
        const { pending_date_status, date_instance_id, character_name, gem_balance } = reply;
        this.world.gained({ gem_balance });
        if (pending_date_status != null && date_instance_id != null) {
          const characterName = character_name || this.match.characterName;
          this.prepare({ dateInstanceId: date_instance_id, characterName });
        }
        outcome = { kind: 'accepted', gemsCharged: reply.gems_charged };
      } else {
        const reason = reply.rejection_reason;
        outcome = reason === 'mood' ? DONE : { kind: 'refused', reason };
      }
    } catch (error) {
      outcome = { kind: 'failed', error };
    }
    if (outcome.kind === 'refused' || outcome.kind === 'failed') {
      void wallet.refreshUserState();
      // An attempt whose reply was lost has been paid for, and the next one refused because of it.
      await waitAtMost(FAILURE_CHECK_MS, this.look());
      if (this.isPlanned) outcome = DONE;
      else messages.remove(message_id);
    }
    this.set({ isRequesting: false });
    messages.removeUnlessKept(message_id);
    if (!this.isOpen) return IGNORED;
    void messages.refresh();
    return outcome;
  }

  /** Enters the date that the chat offers, else the ready one. Only the first is tried again. */
  async enter(): Promise<Outcome> {
    const { server, cache } = this.world;
    const { matchId } = this.match;
    const { ready, isEntering, isSkipping } = this.get();
    const active = getMatchState(cache, matchId)?.active_date;
    const dateId = active?.date_instance_id ?? ready?.dateInstanceId;
    if (dateId === undefined || active?.has_entered || isEntering || isSkipping) return IGNORED;

    const write = { ...enterDate(server, matchId, dateId), ...(!active && { retry: false }) };
    return this.leaveCard('isEntering', async () => {
      try {
        await runWrite(cache, write, undefined, () => this.isOpen);
      } catch (error) {
        if ((await activeDateAfterFailure(cache, matchId))?.has_entered) return true;
        if (!isTransient(error) && !isRateLimited(error)) this.doubtedId = dateId;
        throw error;
      }
      return true;
    });
  }

  async skip(): Promise<Outcome> {
    const { server, cache, messages } = this.world;
    const { matchId } = this.match;
    const { ready, isEntering, isSkipping } = this.get();
    if (!ready || isEntering || isSkipping) return IGNORED;

    this.doubtedId = ready.dateInstanceId;
    return this.leaveCard('isSkipping', async () => {
      const { success, acknowledgment_message } = await server
        .skipDate(matchId, ready.dateInstanceId)
        .catch((error) => this.findSkip(error));
      if (!success) return false;
      putActiveDate(cache, matchId, null);
      if (acknowledgment_message)
        messages.add(acknowledgmentOf(acknowledgment_message, this.match));
      return true;
    });
  }

  dropReady(): void {
    this.set({ ready: null });
  }

  /** Where only the reply got lost, the server tells of no date any more. */
  private async findSkip(error: unknown): Promise<DateSkipResult> {
    await waitAtMost(FAILURE_CHECK_MS, this.look());
    if (this.get().ready) throw error;
    return { success: true };
  }

  private async leaveCard(
    flag: 'isEntering' | 'isSkipping',
    succeeds: () => Promise<boolean>,
  ): Promise<Outcome> {
    this.set({ [flag]: true });
    try {
      if (!(await succeeds())) return IGNORED;
      this.outdated = this.reads;
      this.stopWatching({ ready: null });
      return this.isOpen ? DONE : IGNORED;
    } catch (error) {
      return this.isOpen ? { kind: 'failed', error } : IGNORED;
    } finally {
      this.set({ [flag]: false });
      // The card is still there, though the server may have acted and only its reply got lost.
      if (this.get().ready) void this.look();
    }
  }

  private async read(purpose: 'look' | 'watch'): Promise<void> {
    const number = ++this.reads;
    const reply = await this.world.server.getPendingDateStatus(this.match.matchId);
    if (!this.isOpen || number <= this.outdated) return;
    this.outdated = number;
    if (!reply.has_pending_date || reply.status === 'ready') this.takeEnd(reply);
    else if (purpose === 'look') this.takeUnfinished(reply);
  }

  private takeEnd(reply: PendingDateStatus): void {
    const { preparing, ready } = this.get();
    const isNews = reply.has_pending_date || this.isWatching || this.isPending;
    const found = readyDateOf(reply, preparing);
    const isOver = !found && ready?.dateInstanceId === this.doubtedId;
    this.stopWatching({ ready: found ?? (isOver ? null : ready) });
    this.see();
    const { cache, messages } = this.world;
    const { matchId } = this.match;
    if (isNews) readAgain(cache, dateKeys.dateStatus(matchId));
    if (!isOver) return;
    // What became of it stands in the chat, or it goes on.
    void messages.refresh();
    readAgain(cache, dateKeys.matchState(matchId));
  }

  private takeUnfinished({ status, date_instance_id: dateInstanceId }: PendingDateStatus): void {
    if (status === 'failed') this.set({ preparing: null, ready: null });
    if (status !== 'pending' && status !== 'generating') return;
    const { characterName } = this.match;
    this.set({
      ready: null,
      ...(dateInstanceId != null && { preparing: { dateInstanceId, characterName } }),
    });
    this.watch();
  }

  private get isPlanned(): boolean {
    return this.isWatching || this.isPending || this.get().ready !== null;
  }

  private get isPending(): boolean {
    const queryKey = dateKeys.dateStatus(this.match.matchId);
    return !!this.world.cache.getQueryData<DateStatus>(queryKey)?.pending_date;
  }

  private see(): void {
    const { ready } = this.get();
    const active = getMatchState(this.world.cache, this.match.matchId)?.active_date;
    if (ready && ready.dateInstanceId === active?.date_instance_id) this.dropReady();
    // The status closes the composer. Whoever told it of a date, somebody has to wait for that date.
    if (this.isPending && !this.wasPending && !ready && !active) this.watch();
    this.wasPending = this.isPending;
  }

  private watch(): void {
    if (this.isWatching) return;
    this.isWatching = true;
    this.poll.reschedule();
  }

  private stopWatching({ ready }: Pick<InvitationState, 'ready'>): void {
    this.isWatching = false;
    this.poll.reschedule();
    this.set({ preparing: null, ready });
  }
}
