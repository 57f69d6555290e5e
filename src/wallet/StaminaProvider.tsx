import type { ReactNode } from 'react';

export function StaminaProvider({ children }: { children: ReactNode }) {
  return children;
}
