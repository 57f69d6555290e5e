/*
 * Judges whether a read referrer may go to the server, builds its payload and counts failed sends.
 * The eligibility check comes first; the payload is built from a record that is still pending, and
 * a failure yields a record for the next try or ends it. The functions read no clock and change no
 * argument, so the caller passes the time and keeps the returned record.
 */
import type {
  AfDecisionRead,
  EligibilityDecision,
  InstallAttributionPayload,
  InstallReferrerRecord,
} from '../types';

import { fieldsWithinLimits, mediaSourceFor } from './reading';

export const MAX_SEND_ATTEMPTS = 10;
export const NO_DECISION_FALLBACK_MS = 24 * 60 * 60 * 1000;
/** An older install may have been attributed without leaving a decision behind. */
export const DECISION_TRACKING_SINCE_VERSION = '1.1.5';

const MASKED_SOURCE = 'restricted';

const partsOf = (version: string) =>
  version
    .trim()
    .split('.')
    .map((part) => Number.parseInt(part, 10));

export function versionAtLeast(version: string | null | undefined, minimum: string): boolean {
  if (!version) return false;
  const [parts, least] = [partsOf(version), partsOf(minimum)];
  // An unreadable part makes the answer false: 2.x yields NaN and counts as too old, while 10-beta
  // still reads as 10.
  if ([...parts, ...least].some(Number.isNaN)) return false;
  for (let at = 0; at < Math.max(parts.length, least.length); at++) {
    // Missing parts count as 0, so 1.1 against 1.1.5 ends with 0 - 5 and is older.
    const difference = (parts[at] ?? 0) - (least[at] ?? 0);
    if (difference !== 0) return difference > 0;
  }
  return true;
}

/** The referrer speaks only where the attribution service names no source of its own. */
export function decideEligibility(
  record: InstallReferrerRecord,
  read: AfDecisionRead,
  now: number,
): EligibilityDecision {
  // An unreadable store must not pass for a missing decision, or the fallback below could send
  // against a named source.
  if (record.status !== 'pending' || !record.fetched_at || read.kind === 'unavailable') {
    return 'wait';
  }
  if (read.kind === 'present') {
    const source = read.decision.media_source;
    return source && source !== MASKED_SOURCE ? 'ineligible_named' : 'send';
  }
  if (!versionAtLeast(record.install_version, DECISION_TRACKING_SINCE_VERSION)) {
    return 'ineligible_pre_tracking';
  }
  return now - Date.parse(record.fetched_at) >= NO_DECISION_FALLBACK_MS ? 'send' : 'wait';
}

/**
 * Meant for a record that may be sent: a named source would come out as organic here.
 */
export function sendDecisionFor(
  read: AfDecisionRead,
): 'no_decision_fallback' | 'masked' | 'organic' {
  if (read.kind !== 'present') return 'no_decision_fallback';
  return read.decision.media_source === MASKED_SOURCE ? 'masked' : 'organic';
}

export function buildAttributionPayload(
  record: InstallReferrerRecord,
): InstallAttributionPayload | null {
  const { status, utm, raw, referrer_click_ts, install_begin_ts } = record;
  if (status !== 'pending' || !utm || !raw || !fieldsWithinLimits(utm)) return null;
  const media_source = mediaSourceFor(utm.utm_source);
  if (!media_source) return null;
  return {
    attribution_type: 'utm',
    platform: 'android',
    media_source,
    campaign_id: utm.utm_campaign,
    adset_id: utm.utm_content,
    ad_id: utm.utm_term,
    channel: utm.utm_medium,
    is_organic: false,
    raw_data: {
      _source: 'play_install_referrer',
      install_referrer: raw,
      utm_source: utm.utm_source,
      referrer_click_ts,
      install_begin_ts,
    },
  };
}

export function markSendFailure(
  record: InstallReferrerRecord,
  last_error: string,
): InstallReferrerRecord {
  const failed = { ...record, send_attempts: record.send_attempts + 1, last_error };
  // The ninth failure leaves the record pending; the tenth reaches the limit and ends it.
  if (failed.send_attempts < MAX_SEND_ATTEMPTS) return failed;
  return { ...failed, status: 'ineligible', ineligible_reason: 'max_send_attempts' };
}
