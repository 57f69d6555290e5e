/*
 * Stores, recovers and announces what the attribution service decided about the install. Reading
 * weighs two stored texts, the decision and the raw buffer it was made of, and falls back to the
 * buffer when that is newer or stands alone. When a decision is read, broken JSON counts as
 * absent, while a failing store is logged and reported as unavailable. The emitter keeps the last
 * decision in memory and never touches the store, so storing and announcing are separate steps for
 * the caller.
 */
import { isRecord } from '@/core/isRecord';
import { logger } from '@/core/logger';
import type { KeyValueStore } from '@/platform/keyValueStore.types';

import type { AfDecisionRead, AfInstallDecision, ConversionData } from './types';

export const AF_INSTALL_ATTRIBUTION_KEY = '@af_install_attribution';
export const AF_INSTALL_DECISION_KEY = '@af_install_decision';
/** Earlier than any decision that was stored with its real time. */
export const LEGACY_RECEIVED_AT = '1970-01-01T00:00:00.000Z';

export interface ParsedBuffer {
  data: ConversionData;
  /** Null in the buffer of an earlier version, which stored the bare data. */
  received_at: string | null;
}

/**
 * Whatever isRecord refuses becomes an empty object, so reading a field afterwards gives undefined
 * instead of throwing.
 */
const asData = (value: unknown): ConversionData => (isRecord(value) ? value : {});
const asText = (value: unknown) => (typeof value === 'string' ? value : null);

/** Fails on a text that is no JSON. */
export function parseBufferEnvelope(text: string): ParsedBuffer {
  const value = asData(JSON.parse(text));
  // All three must hold; otherwise the whole object is taken as bare data. {"af_status":"Organic"}
  // therefore comes back as its own data without a time.
  return value.v === 2 && typeof value.received_at === 'string' && value.data
    ? { data: asData(value.data), received_at: value.received_at }
    : { data: value, received_at: null };
}

export function readableBuffer(text: string): ParsedBuffer | null {
  try {
    return parseBufferEnvelope(text);
  } catch {
    return null;
  }
}

export const decisionFromConversionData = (
  data: ConversionData,
  now = Date.now(),
): AfInstallDecision => ({
  af_status: asText(data.af_status) ?? '',
  media_source: asText(data.media_source) || null,
  received_at: new Date(now).toISOString(),
});

/** `legacyTime` stands in for the time that an earlier version's buffer lacks. */
export const decisionOfBuffer = (buffer: ParsedBuffer, legacyTime: string): AfInstallDecision => ({
  ...decisionFromConversionData(buffer.data),
  received_at: buffer.received_at ?? legacyTime,
});

/** The stored decision was made of this buffer, or of a later one. */
export const coversBuffer = (stored: AfDecisionRead, { received_at }: ParsedBuffer): boolean =>
  stored.kind === 'present' && (received_at === null || stored.decision.received_at >= received_at);

function parseDecision(text: string): AfDecisionRead {
  try {
    const { af_status, media_source, received_at } = asData(JSON.parse(text));
    // Without a time it can't be ranked against the buffer, so it's dropped and the buffer may
    // speak instead.
    if (typeof received_at !== 'string') return { kind: 'absent' };
    const said = { af_status: asText(af_status) ?? '', media_source: asText(media_source) };
    return { kind: 'present', decision: { ...said, received_at } };
  } catch {
    return { kind: 'absent' };
  }
}

export async function readStoredAfInstallDecision(store: KeyValueStore): Promise<AfDecisionRead> {
  try {
    const text = await store.get(AF_INSTALL_DECISION_KEY);
    return text ? parseDecision(text) : { kind: 'absent' };
  } catch (error) {
    logger.warn('[AttributionSignals] Failed to read the decision:', error);
    return { kind: 'unavailable' };
  }
}

/** Also knows the decision that couldn't be stored, as long as its buffer could. */
export async function readAfInstallDecision(store: KeyValueStore): Promise<AfDecisionRead> {
  const stored = await readStoredAfInstallDecision(store);
  try {
    const text = await store.get(AF_INSTALL_ATTRIBUTION_KEY);
    const buffer = text ? readableBuffer(text) : null;
    // Times are compared as ISO texts, which sort by time as long as they share toISOString's
    // format: a buffer of 2026-03-03 beats a decision of 2026-03-02, and a tie keeps the stored
    // one. An unreadable decision stays unavailable, since it might be newer than the buffer.
    if (!buffer || stored.kind === 'unavailable' || coversBuffer(stored, buffer)) return stored;
    return { kind: 'present', decision: decisionOfBuffer(buffer, LEGACY_RECEIVED_AT) };
  } catch (error) {
    logger.warn('[AttributionSignals] Failed to read the buffer:', error);
    return { kind: 'unavailable' };
  }
}

export async function writeAfInstallDecision(
  store: KeyValueStore,
  decision: AfInstallDecision,
): Promise<boolean> {
  try {
    await store.set(AF_INSTALL_DECISION_KEY, JSON.stringify(decision));
    return true;
  } catch (error) {
    logger.warn('[AttributionSignals] Failed to store the decision:', error);
    return false;
  }
}

/** Carries the attribution service's decision to the install referrer, which must not contradict it. */
export class AttributionSignalEmitter {
  private lastDecision: AfInstallDecision | null = null;
  private readonly decisionListeners = new Set<(decision: AfInstallDecision) => void>();

  getLastDecision(): AfInstallDecision | null {
    return this.lastDecision;
  }

  /**
   * Doesn't replay an earlier decision; a late listener has to ask getLastDecision. The same
   * function added twice is held once, so either returned function removes it.
   */
  onDecision(listener: (decision: AfInstallDecision) => void): () => void {
    this.decisionListeners.add(listener);
    return () => void this.decisionListeners.delete(listener);
  }

  emitDecision(decision: AfInstallDecision): void {
    // Set before the listeners run, so one that calls getLastDecision already gets this decision.
    this.lastDecision = decision;
    // Runs over a copy: a listener added meanwhile waits for the next decision, and one removed
    // meanwhile is still called this time.
    for (const listener of [...this.decisionListeners]) {
      try {
        listener(decision);
      } catch (error) {
        logger.warn('[AttributionSignals] A listener failed:', error);
      }
    }
  }
}

export const attributionSignals = new AttributionSignalEmitter();
