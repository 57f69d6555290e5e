import { useEffect } from 'react';

import { useStore } from '@/core/Store';

import { useMatchState } from '../matchState';

import { useChatContext } from './ChatContext';
import { HeaderBar } from './HeaderBar';

export function ChatHeader({ isInline }: { isInline: boolean }) {
  const { match, waking } = useChatContext();
  const { data: stamina } = useMatchState(match.matchId, (state) => state.stamina);
  const isRefilling = useStore(waking, (state) => state.isRefilling);

  // Without a gauge there is no refill to wait for, and the wake-up would never be told.
  useEffect(() => {
    if (isInline && isRefilling && !stamina?.is_resting) waking.refillShown();
  }, [isInline, isRefilling, stamina, waking]);

  if (isInline) return null;
  return (
    <HeaderBar
      {...match}
      stamina={stamina}
      isRefilling={isRefilling}
      onRefillComplete={waking.refillShown}
    />
  );
}
