import { isConflict, isRateLimited, isUnauthorized } from '@/api/failures';
import { logger } from '@/core/logger';
import type { KeyValueStore } from '@/platform/keyValueStore.types';
import type { Network } from '@/platform/network.types';
import { uuid } from '@/platform/uuid';

import {
  DEFAULT_RATE_LIMIT_RETRY_SECONDS,
  MAX_SYNC_RETRIES,
  STORAGE_KEYS,
  SYNC_RETRY_DELAYS_MS,
} from '../constants';
import type * as calls from '../server/calls';
import type { OnboardingApiError } from '../server/errors';
import type { OnboardingReport, OnboardingSyncItem } from '../types';

import { isOnline } from './isOnline';

export type SyncServer = Pick<typeof calls, 'patchOnboardingStep' | 'completeOnboarding'>;

export interface SyncState {
  isOnline: boolean;
  isSyncing: boolean;
  pendingSync: boolean;
  /** These wait for the user to ask for another try. */
  failedItems: OnboardingSyncItem[];
}

/**
 * What one session has still to tell the server, in order. A report stays on the list until the
 * server has it, a newer one takes its place or the session ends; nothing else is ever sent.
 */
export class SyncQueue {
  private items: OnboardingSyncItem[] = [];
  /** Sent by `sendNow`, not in their turn. */
  private readonly inHand = new Set<string>();
  private isOnline = true;
  private run: Promise<void> | null = null;
  private state = this.describe();
  private readonly listeners = new Set<() => void>();
  private readonly ready: Promise<void>;
  private readonly stopWatchingNetwork: () => void;
  isClosed = false;

  constructor(
    private readonly server: SyncServer,
    private readonly store: KeyValueStore,
    network: Network,
    leftOver: Promise<OnboardingSyncItem[]>,
  ) {
    this.ready = this.open(network, leftOver);
    this.stopWatchingNetwork = network.onChange((state) => this.setOnline(isOnline(state)));
  }

  readonly getState = () => this.state;

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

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

  /**
   * Sends a report ahead of those that wait. Resolves with the failure, if any; `isForQueue` says
   * whether the queue shall go on trying.
   */
  async sendNow(
    report: OnboardingReport,
    isForQueue: (failure: OnboardingApiError) => boolean,
  ): Promise<OnboardingApiError | null> {
    const item = newItem(report);
    this.inHand.add(item.id);
    // Stored or not, the server may take it.
    await this.put(item).catch(logStorageFailure);
    const failure = await this.send(item);
    this.inHand.delete(item.id);
    if (!failure) return null;
    // The caller will ask again. Should the app close first, the next start does.
    if (isRateLimited(failure) || isUnauthorized(failure)) return failure;
    const isKept = isForQueue(failure);
    await (isKept ? this.countAttempt(item) : this.remove(item)).catch(logStorageFailure);
    if (isKept) void this.processQueue();
    return failure;
  }

  /** Ends when every report has been sent or has failed for good. There is one run at a time. */
  processQueue(): Promise<void> {
    this.run ??= this.workOff();
    this.publish();
    return this.run;
  }

  /** Tries everything anew, also what had failed for good. */
  readonly manualRetry = async (): Promise<void> => {
    await this.ready;
    if (this.items.length === 0) return;
    await this.save(this.items.map((item) => ({ ...item, retryCount: 0, failed: false }))).catch(
      logStorageFailure,
    );
    await this.processQueue();
  };

  private async workOff(): Promise<void> {
    await this.ready;
    for (let next = this.next(); next; next = this.next()) {
      await this.attempt(next).catch(logStorageFailure);
    }
    this.run = null;
    this.publish();
  }

  private next(): OnboardingSyncItem | undefined {
    if (!this.isOnline) return undefined;
    return this.items.find(({ id, failed }) => !failed && !this.inHand.has(id));
  }

  private async attempt(item: OnboardingSyncItem): Promise<void> {
    if (item.retryCount > 0) await pause(SYNC_RETRY_DELAYS_MS[item.retryCount - 1]!);
    let failure = await this.send(item);
    if (failure && isRateLimited(failure)) {
      await pause((failure.retryAfter ?? DEFAULT_RATE_LIMIT_RETRY_SECONDS) * 1000);
      failure = await this.send(item);
    }
    if (!failure) return;
    const isKnown = item.type === 'complete' && isConflict(failure);
    await (isKnown ? this.remove(item) : this.countAttempt(item));
  }

  private async countAttempt(item: OnboardingSyncItem): Promise<void> {
    // Without a network a failure says nothing about the report.
    if (!this.isOnline) return;
    await this.save(
      this.items.map((one) => {
        if (one.id !== item.id) return one;
        const retryCount = one.retryCount + 1;
        return { ...one, retryCount, failed: retryCount >= MAX_SYNC_RETRIES };
      }),
    );
  }

  /** Resolves with the failure, or null when the report has arrived or isn't wanted any more. */
  private async send(item: OnboardingSyncItem): Promise<OnboardingApiError | null> {
    if (!this.items.some(({ id }) => id === item.id)) return null;
    try {
      if (item.type === 'complete') await this.server.completeOnboarding(item.data);
      else {
        const { step, data, skipped, platform } = item;
        await this.server.patchOnboardingStep(step, data, skipped, platform);
      }
    } catch (error) {
      const failure = error as OnboardingApiError;
      logger.warn('[useOnboardingSync] Sending failed:', item.type, failure.status);
      return failure;
    }
    await this.remove(item).catch(logStorageFailure);
    return null;
  }

  private async put(item: OnboardingSyncItem): Promise<void> {
    await this.ready;
    await this.save([...this.items.filter((one) => subjectOf(one) !== subjectOf(item)), item]);
  }

  private remove({ id }: OnboardingSyncItem): Promise<void> {
    return this.save(this.items.filter((one) => one.id !== id));
  }

  private async save(items: OnboardingSyncItem[]): Promise<void> {
    if (this.isClosed) return;
    this.items = items;
    this.publish();
    await this.store.set(STORAGE_KEYS.SYNC_QUEUE, JSON.stringify(items));
  }

  private async open(network: Network, leftOver: Promise<OnboardingSyncItem[]>): Promise<void> {
    const [items, state] = await Promise.all([leftOver, network.getState().catch(() => null)]);
    if (this.isClosed) return;
    this.items = items;
    if (state) this.isOnline = isOnline(state);
    this.publish();
  }

  private setOnline(isOnline: boolean): void {
    const hasReturned = isOnline && !this.isOnline;
    this.isOnline = isOnline;
    this.publish();
    if (hasReturned) void this.manualRetry();
  }

  private publish(): void {
    this.state = this.describe();
    this.listeners.forEach((listener) => listener());
  }

  private describe(): SyncState {
    return {
      isOnline: this.isOnline,
      isSyncing: this.run !== null,
      pendingSync: this.items.length > 0,
      failedItems: this.items.filter(({ failed }) => failed),
    };
  }
}

const newItem = (report: OnboardingReport): OnboardingSyncItem => ({
  ...report,
  id: uuid.random(),
  platform: 'android',
  timestamp: new Date().toISOString(),
  retryCount: 0,
  failed: false,
});

/** Two reports on one subject: the newer one counts. */
const subjectOf = (item: OnboardingSyncItem) => (item.type === 'step' ? item.step : 'complete');

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

const logStorageFailure = (error: unknown) =>
  logger.error('[useOnboardingSync] Failed to store the queue:', error);
