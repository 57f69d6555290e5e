import type { ReactNode } from 'react';

import { AuthProvider } from '@/account/AuthProvider';
import { LanguageProvider } from '@/account/LanguageProvider';
import { sessionNotifications } from '@/notifications/sessionNotifications';
import { OnboardingProvider } from '@/onboarding/OnboardingProvider';

import { useIsSecondTry } from './overlays/AppErrorBoundary';
import { ForceUpdateProvider } from './overlays/ForceUpdateProvider';
import { MaintenanceProvider } from './overlays/MaintenanceProvider';

/**
 * Those with work to do while nobody is signed in. The sign-in waits for them and for all that they
 * import, so a feature's provider goes into `PlayerProviders`. Each may use those around it.
 */
export function Providers({ children }: { children: ReactNode }) {
  const isSecondTry = useIsSecondTry();
  return (
    <MaintenanceProvider>
      <ForceUpdateProvider>
        <AuthProvider notifications={sessionNotifications}>
          <LanguageProvider>
            {/* It forgets the answers of a session that ends, even before the game has opened. */}
            <OnboardingProvider isSecondTry={isSecondTry}>{children}</OnboardingProvider>
          </LanguageProvider>
        </AuthProvider>
      </ForceUpdateProvider>
    </MaintenanceProvider>
  );
}
