import type { ReactNode } from 'react';

export function DeveloperSettingsProvider({ children }: { children: ReactNode }) {
  return children;
}
