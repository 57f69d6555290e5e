/*
 * The rules for reading the referrer, as functions that touch neither store nor clock. Before a
 * read, the record is checked against the limits and the attempt counted; afterwards the native
 * answer is classified as pending, none or retry, and that outcome is folded into a new record.
 * Only a retry leaves the record open to another read.
 */
import type { InstallReferrerError, InstallReferrerInfo } from '@/platform/installReferrer.types';

import type { InstallReferrerRecord, ReferrerReadOutcome, UtmParams } from '../types';

export const MAX_READ_ATTEMPTS = 20;
/**
 * 30 days, counted from the first attempt and not from the install.
 */
export const READ_WINDOW_MS = 30 * 24 * 60 * 60 * 1000;
export const MAX_FIELD_LENGTH = 255;
export const ANALYTICS_PARAM_MAX = 100;

// Maps, as anybody can write a link: a plain object would know the source "constructor".
const MEDIA_SOURCES = new Map([['pinterest', 'pinterest_ads']]);
/** Google Play's response codes after which asking again is of no use. */
const PERMANENT_ERRORS = new Map<number | undefined, string>([
  [2, 'unsupported'],
  [3, 'developer_error'],
  [4, 'permission_error'],
]);

export const mediaSourceFor = (source: string): string | null => MEDIA_SOURCES.get(source) ?? null;

/**
 * `utm_source` needs no limit here, as `classifyReadResult` has already matched it against the
 * known sources.
 */
export const fieldsWithinLimits = (utm: UtmParams): boolean =>
  [utm.utm_medium, utm.utm_campaign, utm.utm_content, utm.utm_term].every(
    (value) => value === null || value.length <= MAX_FIELD_LENGTH,
  );

export const truncateParam = (text: string): string => text.slice(0, ANALYTICS_PARAM_MAX);

export function canAttemptRead(record: InstallReferrerRecord, now: number): boolean {
  const { status, read_attempts, first_read_attempt_at: since } = record;
  // A record without a first attempt is in time. With 19 attempts one more is allowed, with 20
  // none.
  const isInTime = since === null || now - Date.parse(since) < READ_WINDOW_MS;
  return status === 'unread' && read_attempts < MAX_READ_ATTEMPTS && isInTime;
}

export const markReadAttempt = (
  record: InstallReferrerRecord,
  now: number,
): InstallReferrerRecord => ({
  ...record,
  read_attempts: record.read_attempts + 1,
  first_read_attempt_at: record.first_read_attempt_at ?? new Date(now).toISOString(),
});

function decode(text: string): string {
  try {
    // Pluses are replaced before the escapes are decoded, so an escaped plus survives: 'a+b%2Bc'
    // gives 'a b+c'. A broken escape such as '%zz' throws, and the text is then kept as it came.
    return decodeURIComponent(text.replaceAll('+', ' '));
  } catch {
    return text;
  }
}

export function parseReferrer(text: string | null | undefined): UtmParams | null {
  const values = new Map<string, string>();
  for (const piece of text?.split('&') ?? []) {
    // Only the first '=' divides name from value: 'utm_content=a=b' gives 'a=b'. When a name is
    // repeated, the last value wins.
    const [name = '', ...value] = piece.split('=');
    values.set(decode(name), decode(value.join('=')));
  }
  // Trimmed and lowercased to match the keys of `MEDIA_SOURCES`, so ' Pinterest' is found as
  // 'pinterest'. The other fields keep their case and spaces.
  const utm_source = values.get('utm_source')?.trim().toLowerCase();
  if (!utm_source) return null;
  return {
    utm_source,
    utm_medium: values.get('utm_medium') || null,
    utm_campaign: values.get('utm_campaign') || null,
    utm_content: values.get('utm_content') || null,
    utm_term: values.get('utm_term') || null,
  };
}

export function classifyReadResult(
  info: InstallReferrerInfo | null,
  error: InstallReferrerError | null,
): ReferrerReadOutcome {
  if (error) {
    // An error without a code finds no entry here and so becomes a retry.
    const reason = PERMANENT_ERRORS.get(error.responseCode);
    if (reason) return { kind: 'none', reason };
    return { kind: 'retry', reason: `code_${error.responseCode ?? 'none'}:${error.message}` };
  }
  if (!info) return { kind: 'retry', reason: 'no_result' };

  const raw = info.installReferrer;
  if (!raw) return { kind: 'none', reason: 'no_referrer' };
  const utm = parseReferrer(raw);
  if (!utm) return { kind: 'none', reason: 'no_utm_source' };
  if (!mediaSourceFor(utm.utm_source)) return { kind: 'none', reason: 'unknown_source' };
  if (!fieldsWithinLimits(utm)) return { kind: 'none', reason: 'invalid_fields' };
  return {
    kind: 'pending',
    raw,
    utm,
    clickTs: info.referrerClickTimestampSeconds,
    installTs: info.installBeginTimestampSeconds,
    installVersion: info.installVersion ?? null,
  };
}

export function applyReadOutcome(
  record: InstallReferrerRecord,
  outcome: ReferrerReadOutcome,
  now: number,
): InstallReferrerRecord {
  const answered = { ...record, fetched_at: new Date(now).toISOString(), last_error: null };
  switch (outcome.kind) {
    case 'retry':
      // Spreads `record` and not `answered`, so `fetched_at` is set only by an answer that settles
      // the read.
      return { ...record, status: 'unread', last_error: outcome.reason };
    case 'none':
      return {
        ...answered,
        status: 'none',
        ...(outcome.reason === 'unknown_source' && { ineligible_reason: outcome.reason }),
      };
    case 'pending':
      return {
        ...answered,
        status: 'pending',
        raw: outcome.raw,
        utm: outcome.utm,
        referrer_click_ts: outcome.clickTs,
        install_begin_ts: outcome.installTs,
        install_version: outcome.installVersion,
      };
  }
}
