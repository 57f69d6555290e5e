/*
 * Gives a bubble the living copy of its paid message. One PaidMessage is made at the first drawing
 * and kept. Each newer copy from the parent is offered to it, and the bubble draws whatever the
 * object then holds.
 */
import { useEffect, useLayoutEffect, useState } from 'react';

import { APIService } from '@/api/apiService';
import { useStore } from '@/core/Store';
import { useWallet } from '@/wallet/PaymentProvider';

import type { Speaker } from '../bubbles/Line';
import type { ChatMessage } from '../types';

import { PaidMessage, type PaidMessageHost } from './PaidMessage';

export interface PaidMediaProps
  extends Speaker, Pick<PaidMessageHost, 'matchId' | 'onMessageUpdated'> {
  message: ChatMessage;
  characterId?: string;
  onGoToStore?: () => void;
}

/** The copy of the message that its bubble draws, and the object that keeps it current. */
export function usePaidMessage(
  { message: given, matchId, onMessageUpdated }: PaidMediaProps,
  onFound?: PaidMessageHost['onFound'],
) {
  const { refreshUserState } = useWallet();
  const [paid] = useState(() => new PaidMessage(given, APIService));

  // Without a dependency list this runs after every drawing, so the object calls the latest
  // callbacks. It stands before the next effect so that an update accepted there already finds its
  // host.
  useLayoutEffect(() =>
    paid.setHost({ matchId, onMessageUpdated, onFound, onRefunded: refreshUserState }),
  );
  useLayoutEffect(() => void paid.acceptMessageUpdate(given), [paid, given]);
  useEffect(() => paid.open(), [paid]);

  return { paid, message: useStore(paid, (state) => state.message) };
}
