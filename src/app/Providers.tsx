import type { ReactNode } from 'react';

import { AuthProvider } from '@/account/AuthProvider';
import { LanguageProvider } from '@/account/LanguageProvider';
import { MessagesProvider } from '@/chat/MessagesProvider';
import { MatchNotificationProvider } from '@/discovery/MatchNotificationProvider';
import { NotificationPrimerProvider } from '@/notifications/NotificationPrimerProvider';
import { NotificationProvider } from '@/notifications/NotificationProvider';
import { sessionNotifications } from '@/notifications/sessionNotifications';
import { OnboardingProvider } from '@/onboarding/OnboardingProvider';
import { DeveloperSettingsProvider } from '@/personas/DeveloperSettingsProvider';
import { AdProvider } from '@/store/AdProvider';
import { CelebrationProvider } from '@/wallet/CelebrationProvider';
import { PaymentProvider } from '@/wallet/PaymentProvider';
import { StaminaProvider } from '@/wallet/StaminaProvider';

import { ForceUpdateProvider } from './overlays/ForceUpdateProvider';
import { MaintenanceProvider } from './overlays/MaintenanceProvider';

/** Each may use those around it, and none within. */
export function Providers({ children }: { children: ReactNode }) {
  return (
    <MaintenanceProvider>
      <ForceUpdateProvider>
        <AuthProvider notifications={sessionNotifications}>
          <LanguageProvider>
            <DeveloperSettingsProvider>
              <OnboardingProvider>
                <PaymentProvider>
                  <NotificationProvider>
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
                  </NotificationProvider>
                </PaymentProvider>
              </OnboardingProvider>
            </DeveloperSettingsProvider>
          </LanguageProvider>
        </AuthProvider>
      </ForceUpdateProvider>
    </MaintenanceProvider>
  );
}
