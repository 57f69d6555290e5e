import { createContext, useContext, type ReactNode } from 'react';

export type PrimerTrigger = 'returning_user';

interface PrimerContextValue {
  triggerPrimer(
    trigger: PrimerTrigger,
    characterName?: string,
    characterAvatar?: string,
  ): Promise<void>;
}

const NotificationPrimerContext = createContext<PrimerContextValue | null>(null);

export function NotificationPrimerProvider({ children }: { children: ReactNode }) {
  return (
    <NotificationPrimerContext.Provider value={{ triggerPrimer: async () => {} }}>
      {children}
    </NotificationPrimerContext.Provider>
  );
}

export function useNotificationPrimerTrigger(): PrimerContextValue {
  const context = useContext(NotificationPrimerContext);
  if (!context)
    throw new Error(
      'useNotificationPrimerTrigger must be used within a NotificationPrimerProvider',
    );
  return context;
}
