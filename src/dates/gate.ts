/*
 * Decides whether a date holds back the chat's input, and whether it can be entered now.
 */
import type { ActiveDate } from '@/chat/types';

import type { DateInputGate, DateStatus } from './types';

interface Dates {
  pendingDate: DateStatus['pending_date'];
  activeDate: Pick<ActiveDate, 'has_entered'> | null | undefined;
  hasReadyCard: boolean;
}

export function resolveDateInputGate({
  pendingDate,
  activeDate,
  hasReadyCard,
}: Dates): DateInputGate {
  const isOffered = !!activeDate && !activeDate.has_entered;
  // An active date that was entered never blocks, even with a pending date still set.
  const blocked = isOffered || (!!pendingDate && !activeDate);
  return { blocked, enterable: blocked && (isOffered || hasReadyCard) };
}
