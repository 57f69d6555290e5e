import type { ReactNode } from 'react';

import { NotificationPrimerProvider } from '@/notifications/NotificationPrimerProvider';
import { NotificationProvider } from '@/notifications/NotificationProvider';
import { DeveloperSettingsProvider } from '@/personas/DeveloperSettingsProvider';
import { AdProvider } from '@/store/AdProvider';
import { CelebrationProvider } from '@/wallet/CelebrationProvider';

import { MessagesProvider } from './MessagesProvider';

/** For tests: the providers that an open chat stands on, as `providers({ inner: ChatSession })`. */
export const ChatSession = ({ children }: { children: ReactNode }) => (
  <DeveloperSettingsProvider>
    <NotificationProvider>
      <MessagesProvider>
        <AdProvider>
          <CelebrationProvider>
            <NotificationPrimerProvider>{children}</NotificationPrimerProvider>
          </CelebrationProvider>
        </AdProvider>
      </MessagesProvider>
    </NotificationProvider>
  </DeveloperSettingsProvider>
);
