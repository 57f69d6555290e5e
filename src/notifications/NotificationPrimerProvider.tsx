/*
 * Gives its children a function that asks for the notification primer, and draws the prompt beside
 * them. A `Primer`, made from the user id and the wallet, holds the state; `useStore` brings that
 * state into the prompt's props, and the prompt's buttons lead back to the same `Primer`.
 */
import { createContext, useContext, useMemo, type ReactNode } from 'react';

import { useOwned } from '@/account/useOwned';
import { useStore } from '@/core/Store';
import { useWallet } from '@/wallet/PaymentProvider';

import { NotificationPermissionPrompt } from './NotificationPermissionPrompt';
import { Primer } from './primer/Primer';

type PrimerContextValue = Pick<Primer, 'triggerPrimer'>;

const NotificationPrimerContext = createContext<PrimerContextValue | null>(null);

function useNotificationPrimer() {
  const wallet = useWallet();
  const primer = useOwned((userId) => new Primer(userId, wallet));
  // These methods are called without their instance, so in `Primer` they have to be bound to it.
  const { triggerPrimer, handleNotifyMe, handleMaybeLater, handleDropped } = primer;
  const view = useStore(primer, (state) => state);
  return { ...view, triggerPrimer, handleNotifyMe, handleMaybeLater, handleDropped };
}

export function NotificationPrimerProvider({ children }: { children: ReactNode }) {
  const { triggerPrimer, ...primer } = useNotificationPrimer();
  // Only `triggerPrimer` goes into the context, in an object that stays the same until the
  // function changes, so consumers aren't drawn again when the prompt opens or gets busy.
  const value = useMemo(() => ({ triggerPrimer }), [triggerPrimer]);
  return (
    <NotificationPrimerContext value={value}>
      {children}
      <NotificationPermissionPrompt
        {...primer.primerProps}
        visible={primer.showPrimer}
        busy={primer.isEnabling}
        onNotifyMe={() => void primer.handleNotifyMe()}
        onMaybeLater={() => void primer.handleMaybeLater()}
        onDropped={primer.handleDropped}
        testID="notification-primer"
      />
    </NotificationPrimerContext>
  );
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
