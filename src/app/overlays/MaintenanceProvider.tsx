/*
 * Keeps the app's children mounted and lays a blocking notice over them while useMaintenance
 * reports the server as down. The notice's one button starts the hook's retry and also shows its
 * state: checking, then the seconds left to wait.
 */
import type { ReactNode } from 'react';

import { useTranslation } from '@/i18n/translator';

import { BlockingNotice } from './BlockingNotice';
import { SolidButton } from './SolidButton';
import { useMaintenance } from './useMaintenance';

/** Covers the app while the server is down for maintenance. */
export function MaintenanceProvider({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  const { isDown, isStillDown, isRetrying, countdown, handleRetry } = useMaintenance();

  // A countdown of 15 adds " (15)" to the retry label. At 0 the number goes and the button can be
  // pressed again.
  const retryTitle = countdown > 0 ? `${t('common.retry')} (${countdown})` : t('common.retry');
  return (
    <>
      {children}
      {isDown && (
        <BlockingNotice
          emoji="🛠️"
          title={t('errors.maintenanceTitle')}
          message={t(isStillDown ? 'errors.maintenanceStillDown' : 'errors.maintenanceMessage')}
          zIndex={9998}
        >
          <SolidButton
            title={isRetrying ? t('errors.maintenanceChecking') : retryTitle}
            onPress={handleRetry}
            disabled={isRetrying || countdown > 0}
            accessibilityLabel={t('common.retry')}
            testID="maintenance-retry-button"
          />
        </BlockingNotice>
      )}
    </>
  );
}
