import { useFocusEffect } from '@react-navigation/native';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useEffect, useMemo, useState, type ReactNode } from 'react';

import { APIService } from '@/api/apiService';
import type { MatchRef } from '@/chat/types';
import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { network } from '@/platform/network';
import { useAppRefresh } from '@/ui/useAppForeground';
import { usePayment, useWallet } from '@/wallet/PaymentProvider';

import { sendDateRequest, showBlockedToast } from './flow/actions';
import { readAgain } from './flow/cached';
import { DateEffects } from './flow/DateEffects';
import { DateVisit, DateVisitContext, useDateVisit } from './flow/DateVisit';
import { useActiveDate, usePendingDate } from './flow/selections';
import { resolveDateInputGate } from './gate';
import { dateKeys } from './keys';
import { useDateStatus } from './queries';
import { pickPendingDateCaption, useRotatingCaption } from './reader/captions';
import { withGemsOfNow } from './requestState';
import type { DateBlockReason, DateHost, DateInputGate, DateStatus } from './types';

export { DateCards } from './cards/DateCards';
export { DateBody } from './flow/DateBody';
export { DateModals } from './flow/DateModals';

/** The dates of one visit to a chat. */
export type DateFlow = DateVisit;

/**
 * Opens and closes itself, and hears of focus, foreground and network by itself. It keeps the match
 * and the host of its first drawing.
 */
export function useDateFlow(match: MatchRef, host: DateHost): DateFlow {
  const cache = useQueryClient();
  const wallet = useWallet();
  const [visit] = useState(
    () => new DateVisit(match, { ...host, server: APIService, cache, network, wallet }),
  );
  const comeBack = useCallback(() => visit.comeBack(), [visit]);
  useEffect(() => visit.open(), [visit]);
  useFocusEffect(comeBack);
  useAppRefresh(comeBack, [comeBack], 2);
  return visit;
}

/** Around all else that this file offers. */
export function DateFlowProvider({ flow, children }: { flow: DateFlow; children: ReactNode }) {
  return (
    <DateVisitContext value={flow}>
      {children}
      <DateEffects />
    </DateVisitContext>
  );
}

export function useDateGate(): DateInputGate {
  const { match, invitation } = useDateVisit();
  return resolveDateInputGate({
    pendingDate: usePendingDate(match.matchId),
    activeDate: useActiveDate(match.matchId),
    hasReadyCard: useStore(invitation, ({ ready, preparing }) => !!ready && !preparing),
  });
}

/**
 * What stands beside the dots while a date is being prepared; null while none is. It is empty while
 * the character thinks about a request: dots, and no words.
 */
export function useDateTyping(): string | null {
  const { t } = useTranslation();
  const { match, invitation, connection } = useDateVisit();
  const { preparing, ready, isRequesting } = useStore(invitation, (state) => state);
  const isOffline = useStore(connection, (state) => state.isOffline);
  const pending = usePendingDate(match.matchId);
  const active = useActiveDate(match.matchId);
  const isPreparing = !!preparing || (!!pending && !pending.awaiting_start);
  const caption = useRotatingCaption(pickPendingDateCaption, isPreparing);

  if (isPreparing && !ready && !active) return isOffline ? t('chat.waitingForConnection') : caption;
  return isRequesting ? '' : null;
}

/** What the composer needs to ask for a date. */
interface DateRequestControls {
  dateStatus: DateStatus | null;
  isRequestLoading: boolean;
  onRequestDate(preference?: string): void;
  onShowBlockedToast(reason: DateBlockReason): void;
}

export function useDateRequest(): DateRequestControls {
  const visit = useDateVisit();
  const status = useDateStatus(visit.match.matchId).data ?? null;
  const gemBalance = usePayment((wallet) => (wallet.hasLoaded ? wallet.gemBalance : Infinity));
  const isRequestLoading = useStore(visit.invitation, (state) => state.isRequesting);
  useGemsThatCame(visit.match.matchId, status);
  return useMemo(
    () => ({
      dateStatus: status && withGemsOfNow(status, gemBalance),
      isRequestLoading,
      onRequestDate: (preference) => void sendDateRequest(visit, preference),
      onShowBlockedToast: showBlockedToast,
    }),
    [visit, status, gemBalance, isRequestLoading],
  );
}

/** The status says whether the gems suffice, and those that were missing may have come since. */
function useGemsThatCame(matchId: string, status: DateStatus | null): void {
  const cache = useQueryClient();
  const isShort = status?.request_blocked_reason === 'insufficient_gems';
  const haveCome = usePayment(({ gemBalance }) => isShort && gemBalance >= (status.gem_cost ?? 0));
  useEffect(() => {
    if (haveCome) readAgain(cache, dateKeys.dateStatus(matchId));
  }, [haveCome, cache, matchId]);
}
