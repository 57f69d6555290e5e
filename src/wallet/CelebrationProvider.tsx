import type { ReactNode } from 'react';

export function CelebrationProvider({ children }: { children: ReactNode }) {
  return children;
}
