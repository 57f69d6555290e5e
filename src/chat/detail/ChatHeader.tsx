import { useEffect } from 'react';

import { useStore } from '@/core/Store';

import { usePaidAction } from '../actions/usePaidAction';
import { useMatchState } from '../matchState';

import { useChatContext } from './ChatContext';
import { HeaderBar } from './HeaderBar';

interface ChatHeaderProps {
  isInline: boolean;
  onBack?: () => void;
}

export function ChatHeader({ isInline, onBack }: ChatHeaderProps) {
  const { match, messages, waking } = useChatContext();
  const { data: stamina } = useMatchState(match.matchId, (state) => state.stamina ?? null);
  const isRefilling = useStore(waking, (state) => state.isRefilling);
  const { isBusy: isWakeUpLoading } = usePaidAction(messages, 'wakeUp');
  // The new stamina comes a moment after the refill has begun, and may still be too little.
  const isSettled = !stamina?.is_resting || !isWakeUpLoading;

  // Without a gauge there is no refill to wait for, and the wake-up would never be told.
  useEffect(() => {
    if (isInline && isRefilling && isSettled) waking.refillShown();
  }, [isInline, isRefilling, isSettled, waking]);

  if (isInline) return null;
  return (
    <HeaderBar
      {...match}
      stamina={stamina}
      isRefilling={isRefilling}
      onRefillComplete={waking.refillShown}
      onBack={onBack}
    />
  );
}
