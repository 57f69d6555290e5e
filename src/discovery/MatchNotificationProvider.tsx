import type { ReactNode } from 'react';

export function MatchNotificationProvider({ children }: { children: ReactNode }) {
  return children;
}
