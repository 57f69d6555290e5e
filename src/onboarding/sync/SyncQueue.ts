import {
  isBadRequest,
  isConflict,
  isNetworkError,
  isRateLimited,
  isUnauthorized,
} from '@/api/failures';
import { isOnlineState } from '@/core/isOnlineState';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { wait } from '@/core/timeLimit';
import type { Persona } from '@/personas/types';
import type { KeyValueStore } from '@/platform/keyValueStore.types';
import type { Network } from '@/platform/network.types';

import { DEFAULT_RATE_LIMIT_RETRY_SECONDS, STORAGE_KEYS, SYNC_RETRY_DELAYS_MS } from '../constants';
import type * as calls from '../server/calls';
import type { OnboardingApiError } from '../server/errors';
import type { OnboardingCompletionRequest, OnboardingReport, OnboardingSyncItem } from '../types';

import { afterFailedAttempt, inWordsOf, newItem, subjectOf, summaryOf } from './syncItems';

type SyncServer = Pick<
  typeof calls,
  'patchOnboardingStep' | 'completeOnboarding' | 'renamePersona'
>;

interface SyncState extends ReturnType<typeof summaryOf> {
  isOnline: boolean;
  isSyncing: boolean;
  /** A completion that nobody waited for any more has reached the server. */
  hasCompletedLate: boolean;
}

/** The failure, or null when the report has arrived or isn't wanted any more. */
type Sending = Promise<OnboardingApiError | null>;

/**
 * What one session has still to tell the server, in order. A report stays on the list until the
 * server has it, a newer one takes its place or the session ends; nothing else is ever sent.
 */
export class SyncQueue extends Store<SyncState> {
  private items: OnboardingSyncItem[] = [];
  /** Sent by `sendNow`, not in their turn. */
  private readonly inHand = new Set<string>();
  /** By subject. */
  private readonly onTheirWay = new Map<string, { id: string; sending: Sending }>();
  private run: Promise<void> | null = null;
  /** Never fails. Nothing leaves meanwhile. */
  private editing: Promise<void> | null = null;
  private readonly ready: Promise<void>;
  private readonly stopWatchingNetwork: () => void;
  isClosed = false;

  constructor(
    private readonly server: SyncServer,
    private readonly store: KeyValueStore,
    network: Network,
    leftOver: Promise<OnboardingSyncItem[]>,
  ) {
    super({ ...summaryOf([]), isOnline: true, isSyncing: false, hasCompletedLate: false });
    this.ready = this.open(network, leftOver);
    this.stopWatchingNetwork = network.onChange((state) => this.setOnline(isOnlineState(state)));
  }

  /** A screen waits for the server's answer. */
  get isAwaited(): boolean {
    return this.inHand.size > 0;
  }

  /**
   * For the end of the session: nothing of it may reach the server in the next one's name. The
   * stored list goes with the rest of the session's data.
   */
  close(): void {
    this.isClosed = true;
    this.stopWatchingNetwork();
    this.items = [];
  }

  /** Fails when it can't be stored; the report is remembered all the same. */
  async add(report: OnboardingReport): Promise<void> {
    await this.put(newItem(report));
  }

  /** For a completion that was sent past the queue. */
  async noteRefusal(data: OnboardingCompletionRequest): Promise<void> {
    const item = { ...newItem({ type: 'complete', data }), refused: true };
    await this.put(item).catch(logStorageFailure);
  }

  /**
   * Sends a report without waiting for its turn. `isForQueue` says whether the queue shall go on
   * trying after a failure.
   */
  async sendNow(
    report: OnboardingReport,
    isForQueue: (failure: OnboardingApiError) => boolean,
  ): Sending {
    const item = newItem(report);
    this.inHand.add(item.id);
    // Stored or not, the server may take it.
    await this.put(item).catch(logStorageFailure);
    const silence = item.type === 'complete' ? await this.tryEachStepOnce() : null;
    const failure = silence ?? (await this.send(item));
    this.inHand.delete(item.id);
    if (!failure) return null;
    // The caller will ask again. Should the app close first, the next start does.
    if (isRateLimited(failure) || isUnauthorized(failure)) return failure;
    if (isForQueue(failure)) {
      await this.countAttempt(item);
      void this.processQueue();
    } else if (isRefusal(item, failure)) await this.change(item, { refused: true });
    else await this.remove(item);
    return failure;
  }

  /** Ends when every report has been sent or has failed for good. There is one run at a time. */
  processQueue(): Promise<void> {
    this.run ??= this.workOff();
    this.set({ isSyncing: true });
    return this.run;
  }

  /** Tries everything anew, also what had used up its attempts. */
  readonly manualRetry = async (): Promise<void> => {
    await this.ready;
    if (!this.get().pendingSync) return;
    const items = this.items.map((item) => ({ ...item, retryCount: 0, failed: false }));
    await this.save(items).catch(logStorageFailure);
    await this.processQueue();
  };

  /**
   * Saves what the player edits after the onboarding. It is newer than every answer that still waits:
   * one that is on its way arrives before it, and the others go out after it, in its words.
   */
  async saveEdit(edit: Partial<Persona>, save: () => Promise<void>): Promise<void> {
    await this.ready;
    if (this.items.length === 0) return save();
    const onTheirWay = [...this.onTheirWay.values()].map(({ sending }) => sending);
    const saving = Promise.all(onTheirWay).then(async () => {
      await save();
      const items = this.items.map((item) => inWordsOf(edit, item));
      await this.save(items).catch(logStorageFailure);
    });
    this.editing = saving.catch(() => {});
    await saving;
    void this.manualRetry();
  }

  /**
   * A completion must not overtake the answers that it rests on. Gives up where the server is silent,
   * or the player would sit through one time-out after the other.
   */
  private async tryEachStepOnce(): Sending {
    for (const item of this.items.filter(({ type }) => type === 'step')) {
      const failure = await this.send(item);
      if (failure && isNetworkError(failure)) return failure;
    }
    return null;
  }

  private async workOff(): Promise<void> {
    await this.ready;
    for (let next = this.next(); next; next = this.next()) await this.attempt(next);
    this.run = null;
    this.set({ isSyncing: false });
  }

  private next(): OnboardingSyncItem | undefined {
    if (!this.get().isOnline) return undefined;
    return this.items.find(
      ({ id, failed, refused }) => !failed && !refused && !this.inHand.has(id),
    );
  }

  private async attempt(item: OnboardingSyncItem): Promise<void> {
    if (item.retryCount > 0) await wait(SYNC_RETRY_DELAYS_MS[item.retryCount - 1]!);
    let failure = await this.send(item);
    if (failure && isRateLimited(failure)) {
      await wait((failure.retryAfter ?? DEFAULT_RATE_LIMIT_RETRY_SECONDS) * 1000);
      failure = await this.send(item);
    }
    if (!failure) return;
    if (item.type === 'complete' && isConflict(failure)) await this.noteArrival(item);
    else if (isRefusal(item, failure)) await this.change(item, { refused: true });
    else await this.countAttempt(item);
  }

  private async countAttempt({ id }: OnboardingSyncItem): Promise<void> {
    const item = this.items.find((one) => one.id === id);
    // Without a network a failure says nothing about the report.
    if (item && this.get().isOnline) await this.change(item, afterFailedAttempt(item));
  }

  /** One request for each subject at a time, or an old answer could arrive after the new one. */
  private async send(item: OnboardingSyncItem): Sending {
    const subject = subjectOf(item);
    const earlier = this.onTheirWay.get(subject);
    if (earlier?.id === item.id) return earlier.sending;
    if (earlier) return earlier.sending.then(() => this.send(item));
    const sending = this.sendSyncItem(item).finally(() => this.onTheirWay.delete(subject));
    this.onTheirWay.set(subject, { id: item.id, sending });
    return sending;
  }

  private async sendSyncItem({ id }: OnboardingSyncItem): Sending {
    await this.editing;
    const item = this.items.find((one) => one.id === id);
    if (!item) return null;
    try {
      if (item.type === 'complete') await this.server.completeOnboarding(item.data);
      else await this.server.patchOnboardingStep(item.step, item.data, item.skipped, item.platform);
    } catch (error) {
      const failure = error as OnboardingApiError;
      logger.warn('[useOnboardingSync] Sending failed:', item.type, failure.status);
      return failure;
    }
    await this.noteArrival(item);
    return null;
  }

  private async noteArrival(item: OnboardingSyncItem): Promise<void> {
    const isLate = item.type === 'complete' && !this.inHand.has(item.id);
    if (isLate && !this.isClosed) this.set({ hasCompletedLate: true });
    // The player may have edited it since its turn began.
    const newerName = this.items.find(({ id }) => id === item.id)?.newerName;
    if (newerName) {
      await this.server
        .renamePersona(newerName.personaId, newerName.name)
        .catch(({ status }) => logger.warn('[useOnboardingSync] Renaming failed:', status));
    }
    await this.remove(item);
  }

  private async put(item: OnboardingSyncItem): Promise<void> {
    await this.ready;
    await this.save([...this.items.filter((one) => subjectOf(one) !== subjectOf(item)), item]);
  }

  private change({ id }: OnboardingSyncItem, progress: SyncProgress): Promise<void> {
    const items = this.items.map((one) => (one.id === id ? { ...one, ...progress } : one));
    return this.save(items).catch(logStorageFailure);
  }

  private remove({ id }: OnboardingSyncItem): Promise<void> {
    return this.save(this.items.filter((one) => one.id !== id)).catch(logStorageFailure);
  }

  private async save(items: OnboardingSyncItem[]): Promise<void> {
    if (this.isClosed) return;
    this.items = items;
    this.set(summaryOf(items));
    await this.store.set(STORAGE_KEYS.SYNC_QUEUE, JSON.stringify(items));
  }

  private async open(network: Network, leftOver: Promise<OnboardingSyncItem[]>): Promise<void> {
    const [items, state] = await Promise.all([leftOver, network.getState().catch(() => null)]);
    if (this.isClosed) return;
    this.items = items;
    this.set({ ...summaryOf(items), ...(state && { isOnline: isOnlineState(state) }) });
  }

  private setOnline(isOnline: boolean): void {
    const hasReturned = isOnline && !this.get().isOnline;
    this.set({ isOnline });
    if (hasReturned) void this.manualRetry();
  }
}

type SyncProgress = Partial<Pick<OnboardingSyncItem, 'retryCount' | 'failed' | 'refused'>>;

/** Sending the same completion again would change nothing: the player has to. */
const isRefusal = ({ type }: OnboardingSyncItem, failure: OnboardingApiError) =>
  type === 'complete' && isBadRequest(failure);

const logStorageFailure = (error: unknown) =>
  logger.error('[useOnboardingSync] Failed to store the queue:', error);
