import { createContext, useContext, type ReactNode } from 'react';

import { useOwned } from '@/account/useOwned';
import { useStore } from '@/core/Store';

import { HeldStamina } from './stamina/HeldStamina';

/** The price of a wake-up where the server's record names none. */
export const STAMINA_REFILL_COST_GEMS = 50;

const StaminaContext = createContext<HeldStamina | null>(null);

export function StaminaProvider({ children }: { children: ReactNode }) {
  return <StaminaContext value={useOwned(() => new HeldStamina())}>{children}</StaminaContext>;
}

export function useStamina() {
  const held = useContext(StaminaContext);
  if (!held) throw new Error('useStamina must be used within a StaminaProvider');
  const state = useStore(held, (all) => all);
  const { setStamina, setCharacterId, refillStamina, getStaminaState, syncStamina } = held;
  return { ...state, setStamina, setCharacterId, refillStamina, getStaminaState, syncStamina };
}
