import { useState, type ReactNode } from 'react';

/** Spares a row its modal until that is first wanted. From then on it stays, so that it can fade out. */
export function OnceNeeded({ isNeeded, children }: { isNeeded: boolean; children: ReactNode }) {
  const [wasNeeded, setWasNeeded] = useState(false);
  if (isNeeded && !wasNeeded) setWasNeeded(true);
  return wasNeeded ? children : null;
}
