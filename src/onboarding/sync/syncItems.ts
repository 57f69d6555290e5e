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

/** What the edit leaves out stays, and what the report doesn't tell of is none of its business. */
export function inWordsOf(edit: object, item: OnboardingSyncItem): OnboardingSyncItem {
  const words = Object.entries(edit).filter(
    ([field, value]) => value !== undefined && field in item.data,
  );
  return { ...item, data: { ...item.data, ...Object.fromEntries(words) } } as OnboardingSyncItem;
}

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
