import { logger } from '@/core/logger';
import { Turns } from '@/core/Turns';

import { Rerun } from '../Rerun';
import {
  AF_INSTALL_ATTRIBUTION_KEY,
  coversBuffer,
  decisionFromConversionData,
  decisionOfBuffer,
  readableBuffer,
  readStoredAfInstallDecision,
  writeAfInstallDecision,
  type ParsedBuffer,
} from '../signals';
import type { Surroundings } from '../surroundings';
import type {
  AfAttributionBuffer,
  AfDecisionRead,
  AfInstallDecision,
  ConversionData,
} from '../types';

import { mapConversionDataToAttribution } from './payloads';

const isStored = (stored: AfDecisionRead, decision: AfInstallDecision) =>
  stored.kind === 'present' &&
  stored.decision.af_status === decision.af_status &&
  stored.decision.media_source === decision.media_source &&
  stored.decision.received_at === decision.received_at;

/**
 * The service tells of the install once, at the first launch, when nobody is signed in yet. So what
 * it said waits in the store until our server has it and the decision in it is stored for good.
 */
export class InstallUpload {
  /** Of the latest delivery in this process: an earlier one may neither store nor announce its own. */
  private latestDecision: AfInstallDecision | null = null;
  private lastPostedBuffer: string | null = null;
  private readonly bufferOps = new Turns();
  private readonly upload = new Rerun(() =>
    this.sendBufferedAttributionOnce().catch((error) =>
      logger.warn('[AppsFlyer] Failed to send the install attribution:', error),
    ),
  );

  constructor(private readonly around: Surroundings) {}

  async bufferConversionData(data: ConversionData | undefined): Promise<void> {
    if (data?.is_first_launch !== true && data?.is_first_launch !== 'true') return;
    const { store, signals, now } = this.around;
    const decision = decisionFromConversionData(data, now());
    this.latestDecision = decision;

    await this.withBuffer(async () => {
      if (this.latestDecision === decision) await writeAfInstallDecision(store, decision);
      const buffer: AfAttributionBuffer = { v: 2, received_at: decision.received_at, data };
      await store.set(AF_INSTALL_ATTRIBUTION_KEY, JSON.stringify(buffer));
    }).catch((error) => logger.warn('[AppsFlyer] Failed to buffer the conversion data:', error));
    await this.sendIfSignedIn();
    if (this.latestDecision === decision) signals.emitDecision(decision);
  }

  async sendIfSignedIn(): Promise<void> {
    if (await this.around.server.isSignedIn()) await this.sendBufferedAttribution();
  }

  sendBufferedAttribution(): Promise<void> {
    return this.upload.run();
  }

  private async sendBufferedAttributionOnce(): Promise<void> {
    const { server, store } = this.around;
    const text = await this.withBuffer(() => store.get(AF_INSTALL_ATTRIBUTION_KEY));
    if (text === null) return;

    const buffer = readableBuffer(text);
    if (!buffer || !(buffer.data.af_status || buffer.data.media_source)) {
      await this.withBuffer(() => this.removeBuffer(text));
      logger.warn('[AppsFlyer] Dropped an unusable buffer');
      return;
    }
    if (text !== this.lastPostedBuffer) {
      await server.postInstall(mapConversionDataToAttribution(buffer.data));
      this.lastPostedBuffer = text;
    }
    await this.withBuffer(async () => {
      if (await this.makeDecisionDurable(buffer)) await this.removeBuffer(text);
      else logger.warn('[AppsFlyer] The decision is not durable: the buffer stays');
    });
  }

  private async makeDecisionDurable(buffer: ParsedBuffer): Promise<boolean> {
    const { store, signals, now } = this.around;
    const stored = await readStoredAfInstallDecision(store);
    if (stored.kind === 'unavailable') return false;

    const latest = this.latestDecision;
    if (latest) return isStored(stored, latest) || writeAfInstallDecision(store, latest);
    if (coversBuffer(stored, buffer)) return true;

    const decision = decisionOfBuffer(buffer, new Date(now()).toISOString());
    if (!(await writeAfInstallDecision(store, decision))) return false;
    signals.emitDecision(decision);
    return true;
  }

  /** A newer delivery may have taken the place of `text`: that one gets a pass of its own. */
  private async removeBuffer(text: string): Promise<void> {
    const { store } = this.around;
    const isSame = (await store.get(AF_INSTALL_ATTRIBUTION_KEY)) === text;
    if (isSame) await store.remove(AF_INSTALL_ATTRIBUTION_KEY);
    else void this.upload.run();
  }

  /** One after the other, so that nothing is written between a look at the buffer and its removal. */
  private withBuffer<T>(operation: () => Promise<T>): Promise<T> {
    return this.bufferOps.take(operation);
  }
}
