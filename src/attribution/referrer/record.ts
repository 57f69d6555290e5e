/*
 * Decides whether what the store held can be used as a record. Every field must pass its check,
 * and the fields must fit the status; otherwise the caller gets a fresh, unread record. Records of
 * older shapes are brought up to date on the way.
 */
import { isRecord } from '@/core/isRecord';

import type { InstallReferrerRecord, UtmParams } from '../types';

export const initialRecord = (): InstallReferrerRecord => ({
  status: 'unread',
  raw: null,
  utm: null,
  referrer_click_ts: null,
  install_begin_ts: null,
  install_version: null,
  read_attempts: 0,
  first_read_attempt_at: null,
  fetched_at: null,
  send_attempts: 0,
  last_error: null,
  ineligible_reason: null,
});

type Check = (value: unknown) => boolean;

const isText = (value: unknown): value is string => typeof value === 'string';
const isTime: Check = (value) => isText(value) && !Number.isNaN(Date.parse(value));
/**
 * Takes no text for a number: '3' is refused, as are -1 and 1.5.
 */
const isCount: Check = (value) => Number.isInteger(value) && Number(value) >= 0;
/**
 * Lets null pass but not undefined, so a field that is absent fails.
 */
const nullOr =
  (check: Check): Check =>
  (value) =>
    value === null || check(value);
const oneOf =
  (...choices: unknown[]): Check =>
  (value) =>
    choices.includes(value);

/** The fields that have a check, and no others; null when one of them fails it. */
function checked<T>(value: unknown, checks: Record<keyof T, Check>): T | null {
  if (!isRecord(value)) return null;
  const fields = Object.entries<Check>(checks);
  // One bad field rejects the whole value; nothing is repaired singly.
  if (!fields.every(([name, check]) => check(value[name]))) return null;
  return Object.fromEntries(fields.map(([name]) => [name, value[name]])) as T;
}

const UTM_CHECKS: Record<keyof UtmParams, Check> = {
  utm_source: (value) => isText(value) && value !== '',
  utm_medium: nullOr(isText),
  utm_campaign: nullOr(isText),
  utm_content: nullOr(isText),
  utm_term: nullOr(isText),
};

/**
 * The type demands a check for each field of the record. A new field is absent from records
 * already on devices, so `normalizeRecord` must fill it in as it does `install_version`; otherwise
 * those records are discarded, and a link already sent could be sent again.
 */
const RECORD_CHECKS: Record<keyof InstallReferrerRecord, Check> = {
  status: oneOf('unread', 'pending', 'sent', 'ineligible', 'none'),
  raw: nullOr(isText),
  utm: nullOr((value) => checked(value, UTM_CHECKS) !== null),
  referrer_click_ts: nullOr(Number.isFinite),
  install_begin_ts: nullOr(Number.isFinite),
  install_version: nullOr(isText),
  read_attempts: isCount,
  first_read_attempt_at: nullOr(isTime),
  fetched_at: nullOr(isTime),
  send_attempts: isCount,
  last_error: nullOr(isText),
  ineligible_reason: nullOr(
    oneOf('named', 'organic', 'max_send_attempts', 'unknown_source', 'pre_tracking_install'),
  ),
};

/** What the store held, or a fresh record when that can't be trusted. */
export function normalizeRecord(value: unknown): InstallReferrerRecord {
  // Earlier versions didn't note the installed version.
  const filledIn = isRecord(value) && { ...value, install_version: value.install_version ?? null };
  const record = checked<InstallReferrerRecord>(filledIn, RECORD_CHECKS);
  if (!record) return initialRecord();

  const { status, utm, raw, fetched_at, ineligible_reason } = record;
  // A pending or sent record makes no sense without the link it came from, so it starts over as
  // unread.
  const hasCampaign = utm !== null && raw !== null && fetched_at !== null;
  if ((status === 'pending' || status === 'sent') && !hasCampaign) return initialRecord();
  // They also gave up on an install that the attribution service called organic.
  if (status === 'ineligible' && ineligible_reason === 'organic' && hasCampaign) {
    // The link goes back to waiting with its count at 0, so earlier failures don't use up its new
    // attempts.
    const afresh = { ineligible_reason: null, send_attempts: 0, last_error: null };
    return { ...record, ...afresh, status: 'pending' };
  }
  return record;
}
