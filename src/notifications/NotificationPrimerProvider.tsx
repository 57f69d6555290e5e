import { createContext, useContext, type ReactNode } from 'react';

import type { PrimerTriggerType } from './primerState';

interface PrimerContextValue {
  /** Resolves once it is decided whether to ask. */
  triggerPrimer(
    trigger: PrimerTriggerType,
    characterName?: string,
    characterAvatar?: string | null,
  ): Promise<void>;
}

const NotificationPrimerContext = createContext<PrimerContextValue | null>(null);

/** So far it decides against every time. */
const neverAsking: PrimerContextValue = { triggerPrimer: async () => {} };

export function NotificationPrimerProvider({ children }: { children: ReactNode }) {
  return <NotificationPrimerContext value={neverAsking}>{children}</NotificationPrimerContext>;
}

export function useNotificationPrimerTrigger(): PrimerContextValue {
  const context = useContext(NotificationPrimerContext);
  if (!context) {
    throw new Error(
      'useNotificationPrimerTrigger must be used within a NotificationPrimerProvider',
    );
  }
  return context;
}
