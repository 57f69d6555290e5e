/*
 * Nests the providers that live as long as a sign-in around the signed-in app. A context reaches
 * only what lies inside its provider, so the nesting is also the order in which they may depend on
 * each other.
 */
import type { ReactNode } from 'react';

import { MessagesProvider } from '@/chat/MessagesProvider';
import { MatchNotificationProvider } from '@/discovery/MatchNotificationProvider';
import { NotificationPrimerProvider } from '@/notifications/NotificationPrimerProvider';
import { NotificationProvider } from '@/notifications/NotificationProvider';
import { useOnboarding } from '@/onboarding/OnboardingProvider';
import { DeveloperSettingsProvider } from '@/personas/DeveloperSettingsProvider';
import { AdProvider } from '@/store/AdProvider';
import { CelebrationProvider } from '@/wallet/CelebrationProvider';
import { PaymentProvider } from '@/wallet/PaymentProvider';
import { StaminaProvider } from '@/wallet/StaminaProvider';

/** There while a player is signed in. Each may use those around it and those of `Providers`. */
export function PlayerProviders({ children }: { children: ReactNode }) {
  // Moving one outwards takes from it the contexts it passes on the way: `StaminaProvider` may
  // read messages and payments, but `MessagesProvider` can't read stamina.
  return (
    <DeveloperSettingsProvider>
      <PaymentProvider>
        <Notifications>
          <MessagesProvider>
            <StaminaProvider>
              <AdProvider>
                <CelebrationProvider>
                  <NotificationPrimerProvider>
                    <MatchNotificationProvider>{children}</MatchNotificationProvider>
                  </NotificationPrimerProvider>
                </CelebrationProvider>
              </AdProvider>
            </StaminaProvider>
          </MessagesProvider>
        </Notifications>
      </PaymentProvider>
    </DeveloperSettingsProvider>
  );
}

/** On its own, so that an answer in the onboarding doesn't draw every provider again. */
function Notifications({ children }: { children: ReactNode }) {
  // When the onboarding changes, only this component draws again. `children` is then still the
  // same element, so React skips what lies below, except for readers of a context that changed.
  const { isComplete } = useOnboarding();
  return <NotificationProvider isOnboarding={!isComplete}>{children}</NotificationProvider>;
}
