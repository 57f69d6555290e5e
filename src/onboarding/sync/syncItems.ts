import { uuid } from '@/platform/uuid';

import { MAX_SYNC_RETRIES } from '../constants';
import type { OnboardingReport, OnboardingSyncItem } from '../types';

export const newItem = (report: OnboardingReport): OnboardingSyncItem => ({
  ...report,
  id: uuid.random(),
  platform: 'android',
  timestamp: new Date().toISOString(),
  retryCount: 0,
  failed: false,
});

/** Two reports on one subject: the newer one counts. */
export const subjectOf = (item: OnboardingSyncItem) =>
  item.type === 'step' ? item.step : 'complete';

export const afterFailedAttempt = ({ retryCount }: OnboardingSyncItem) => ({
  retryCount: retryCount + 1,
  failed: retryCount + 1 >= MAX_SYNC_RETRIES,
});

export const summaryOf = (items: OnboardingSyncItem[]) => ({
  pendingSync: items.some(({ refused }) => !refused),
  /** These wait for the user to ask for another try. */
  failedItems: items.filter(({ failed }) => failed),
  isCompletionRefused: items.some(({ refused }) => refused),
});
