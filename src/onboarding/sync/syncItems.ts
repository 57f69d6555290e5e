import type { Persona } from '@/personas/types';
import { uuid } from '@/platform/uuid';

import { MAX_SYNC_RETRIES } from '../constants';
import { isOnboardingName } from '../steps/name';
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

/**
 * What the edit leaves out stays, and what the report doesn't tell of is none of its business. A name
 * that the onboarding refuses follows the report.
 */
export function inWordsOf(
  { persona_id: personaId, name, ...edit }: Partial<Persona>,
  item: OnboardingSyncItem,
): OnboardingSyncItem {
  const isTaken = name !== undefined && isOnboardingName(name);
  const words = Object.entries({ ...edit, ...(isTaken && { name }) }).filter(
    ([field, value]) => value !== undefined && field in item.data,
  );
  const data = { ...item.data, ...Object.fromEntries(words) };
  const edited = { ...item, data } as OnboardingSyncItem;
  if (name === undefined || !('name' in data)) return edited;
  return { ...edited, newerName: isTaken || !personaId ? undefined : { personaId, name } };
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
