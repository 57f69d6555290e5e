import { translator } from '@/i18n/translator';

import type { DateBlockReason, DateRequestState, DateStatus } from './types';

/** "eligible" may still be refused: without a reason there is nothing to tell the user. */
export function getDateRequestState(status: DateStatus | null | undefined): DateRequestState {
  if (!status) return 'loading';
  if (status.current_level < status.min_level) return 'locked';
  if (status.request_blocked_reason === 'insufficient_gems') return 'insufficient_gems';
  return status.can_request_date || !status.request_blocked_reason ? 'eligible' : 'blocked';
}

/** Gems may have been spent since the status was read. */
export function withGemsOfNow(status: DateStatus, gemBalance: number): DateStatus {
  const user_gem_balance = Math.min(status.user_gem_balance ?? Infinity, gemBalance);
  if (!status.can_request_date || user_gem_balance >= (status.gem_cost ?? 0)) return status;
  return {
    ...status,
    user_gem_balance,
    can_request_date: false,
    request_blocked_reason: 'insufficient_gems',
  };
}

const BLOCKERS = {
  cooldown: 'date.blockerCooldown',
  active_date: 'date.blockerActiveDate',
  pending_date: 'date.blockerPendingDate',
  bad_xp: 'date.blockerBadXp',
  relationship_broken: 'date.blockerRelationshipEnded',
  service_error: 'date.blockerServiceError',
  insufficient_gems: 'date.blockerInsufficientGems',
  min_level: 'date.blockerMinLevel',
} as const satisfies Record<DateBlockReason, string>;

const isKnown = (reason: string): reason is DateBlockReason => Object.hasOwn(BLOCKERS, reason);

export function getBlockedToastMessage(reason: string | null | undefined): string {
  return translator.t(reason && isKnown(reason) ? BLOCKERS[reason] : 'date.blockerUnavailable');
}
