/*
 * Takes one stored record from 'unread' through 'pending' to an end: 'sent', 'ineligible' or
 * 'none'. The start and each return to the foreground try the read and then the flush; a sign-in
 * or a new install decision tries the flush alone. The read asks the native module for the link,
 * and the flush weighs the pending link against the install decision and posts it if allowed.
 * Progress is kept in `StoredRecord`, so a restart carries on from there.
 */
import type { TrackingEventParams, TrackingProvider } from '@/analytics/types';
import { asFailure } from '@/api/failures';
import { logger } from '@/core/logger';
import type { InstallReferrer, InstallReferrerAnswer } from '@/platform/installReferrer.types';

import { Rerun } from '../Rerun';
import { readAfInstallDecision } from '../signals';
import type { Surroundings } from '../surroundings';
import type { AfDecisionRead, AfInstallDecision, InstallReferrerRecord } from '../types';

import {
  applyReadOutcome,
  canAttemptRead,
  classifyReadResult,
  markReadAttempt,
  truncateParam,
} from './reading';
import {
  buildAttributionPayload,
  decideEligibility,
  markSendFailure,
  sendDecisionFor,
} from './sending';
import { StoredRecord } from './StoredRecord';

/**
 * A native call that never answers would otherwise leave `reading` set and block later reads.
 */
const READ_TIMEOUT_MS = 10_000;

interface Needs extends Surroundings {
  reader: InstallReferrer;
  onForeground(handler: () => Promise<void>): void;
  logEvent(name: string, params: TrackingEventParams): void;
}

/**
 * Prefers the detail: a failure with status 500 and detail 'Down' gives 'Down'. Empty texts are
 * passed over.
 */
function messageOf(failure: unknown, fallback: string): string {
  const { detail, message } = asFailure(failure);
  return String(detail || message || fallback);
}

/** Tells our server of the campaign link that led to the store, once. No timer tries again. */
export class InstallReferrerService implements TrackingProvider {
  readonly name = 'install_referrer';
  readonly platforms = ['android'] as const;

  private readonly stored: StoredRecord;
  private initialized = false;
  private reading = false;
  /**
   * The newest decision known, announced or stored. Once it is set, the store isn't asked again.
   */
  private lastDecision: AfInstallDecision | null = null;
  private readonly flushing = new Rerun(() =>
    this.flushOnce().catch((error) => logger.warn('[InstallReferrer] The flush failed:', error)),
  );

  constructor(private readonly needs: Needs) {
    this.stored = new StoredRecord(needs.store);
  }

  async initialize(): Promise<void> {
    if (this.initialized) return;
    // Set before anything is awaited, so a second call can't register the listeners twice. That
    // call returns at once, without waiting for the first read.
    this.initialized = true;
    const { server, signals, onForeground } = this.needs;
    // Picks up a decision that was emitted before the listener below existed.
    this.lastDecision = signals.getLastDecision();
    server.onSignIn(() => void this.flush());
    signals.onDecision((decision) => {
      this.lastDecision = decision;
      void this.flush();
    });
    onForeground(() => this.readAndFlush());
    await this.readAndFlush();
  }

  setUserId(): void {}

  clearUserId(): void {}

  private async readAndFlush(): Promise<void> {
    // Read first, so that a link that has just arrived can go out in the same pass.
    await this.readReferrer();
    await this.flush();
  }

  private async readReferrer(): Promise<void> {
    if (this.reading) return;
    this.reading = true;
    try {
      const record = await this.stored.loadRecord();
      // Null means that the store couldn't be read; the next return tries again.
      if (record?.status === 'unread') await this.read(record);
    } catch (error) {
      logger.warn('[InstallReferrer] The read failed:', error);
    } finally {
      this.reading = false;
    }
  }

  private async read(record: InstallReferrerRecord): Promise<void> {
    const { now, logEvent } = this.needs;
    if (!canAttemptRead(record, now())) {
      // The reason of the last failed read says more than the limit, so it is kept when there is
      // one.
      const last_error = record.last_error ?? 'read_limit';
      return this.stored.setRecord({ ...record, status: 'none', last_error });
    }
    // Counted first: a read that takes the app down with it must count too.
    const attempted = markReadAttempt(record, now());
    await this.stored.setRecord(attempted);

    const { info, error } = await this.callNative();
    const outcome = classifyReadResult(info, error);
    // Built on `attempted`: starting from `record` would lose the attempt just counted.
    const read = applyReadOutcome(attempted, outcome, now());
    await this.stored.setRecord(read);
    logEvent('install_referrer_read', {
      status: read.status,
      read_attempts: read.read_attempts,
      reason: outcome.kind === 'pending' ? 'ok' : truncateParam(outcome.reason),
    });
  }

  private callNative(): Promise<InstallReferrerAnswer> {
    // A timeout or a rejected read resolves as an answer with an error but no response code, which
    // `classifyReadResult` takes as a retry. An answer after the timeout is ignored, as a promise
    // settles once.
    return new Promise((resolve) => {
      const fail = (message: string) => resolve({ info: null, error: { message } });
      const timer = setTimeout(() => fail('timeout'), READ_TIMEOUT_MS);
      void this.needs.reader
        .read()
        .then(resolve, (error) => fail(messageOf(error, 'native call threw')))
        .finally(() => clearTimeout(timer));
    });
  }

  /**
   * Triggers must come through here. The record stays pending until its post returns, so two
   * passes side by side could both send it.
   */
  private flush(): Promise<void> {
    return this.flushing.run();
  }

  private async flushOnce(): Promise<void> {
    const record = await this.stored.loadRecord();
    // Comes before the status check, so that a record whose last write failed is written even when
    // it is already settled.
    await this.stored.persistIfDirty();
    if (record?.status !== 'pending' || !(await this.needs.server.isSignedIn())) return;

    const decision = await this.currentDecision();
    // With any other answer the record stays pending, and a later trigger asks again.
    switch (decideEligibility(record, decision, this.needs.now())) {
      case 'ineligible_pre_tracking':
        return this.giveUp(record, 'pre_tracking_install');
      case 'ineligible_named':
        return this.giveUp(record, 'named');
      case 'send':
        return this.send(record, decision);
    }
  }

  private async currentDecision(): Promise<AfDecisionRead> {
    if (this.lastDecision) return { kind: 'present', decision: this.lastDecision };
    const read = await readAfInstallDecision(this.needs.store);
    // One that was announced meanwhile is newer than the store's.
    this.lastDecision ??= read.kind === 'present' ? read.decision : null;
    // Without a decision the store's own answer is passed on, so that a store that can't be read
    // isn't taken for one that holds nothing.
    return this.lastDecision ? { kind: 'present', decision: this.lastDecision } : read;
  }

  private async giveUp(
    record: InstallReferrerRecord,
    reason: 'named' | 'pre_tracking_install',
  ): Promise<void> {
    await this.stored.setRecord({ ...record, status: 'ineligible', ineligible_reason: reason });
    this.needs.logEvent('install_referrer_eligibility', { decision: reason });
  }

  private async send(record: InstallReferrerRecord, decision: AfDecisionRead): Promise<void> {
    const { server, logEvent } = this.needs;
    const payload = buildAttributionPayload(record);
    if (!payload) {
      const ineligible_reason = 'unknown_source';
      return this.stored.setRecord({ ...record, status: 'none', ineligible_reason });
    }
    logEvent('install_referrer_eligibility', { decision: sendDecisionFor(decision) });
    try {
      await server.postInstall(payload);
    } catch (error) {
      logger.warn('[InstallReferrer] The upload failed:', error);
      // The failure is counted in the stored record, so the limit on uploads holds across
      // restarts.
      return this.stored.setRecord(markSendFailure(record, messageOf(error, 'upload failed')));
    }
    // The upload that succeeded counts too: a first try that works is stored and logged as 1.
    const send_attempts = record.send_attempts + 1;
    await this.stored.setRecord({ ...record, status: 'sent', send_attempts, last_error: null });
    logEvent('install_referrer_sent', { send_attempts });
  }
}
