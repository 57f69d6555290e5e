import { useCallback, useEffect, useState } from 'react';

import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

import { getFreeBalance } from './featureCredits';
import { lastSeenCreditsKey } from './keys';
import { usePayment } from './PaymentProvider';

interface Seen {
  key: string;
  balance: number;
}

/** The tab that shows the dot and the screen that clears it each use this hook. */
const looks = new ListenerList<[Seen]>('Error in feature credit listener:');

/**
 * Whether the server granted free uses of a feature since the user last looked at this surface. An
 * empty wallet that hasn't loaded yet says nothing about what the user has used up.
 */
export function useUnseenFeatureCreditGrant(surface: string, featureType: string) {
  const hasLoaded = usePayment((wallet) => wallet.hasLoaded);
  const balance = usePayment((wallet) => getFreeBalance(wallet.featureCredits, featureType));
  const key = lastSeenCreditsKey(surface, featureType);
  const [seen, setSeen] = useState<Seen | null>(null);
  const lastSeen = seen?.key === key ? seen.balance : null;

  useEffect(() => {
    let isCurrent = true;
    void readBalance(key).then((stored) => {
      if (isCurrent) setSeen((held) => (held?.key === key ? held : { key, balance: stored }));
    });
    return () => {
      isCurrent = false;
    };
  }, [key]);

  useEffect(() => looks.subscribe((look) => look.key === key && setSeen(look)), [key]);

  const remember = useCallback(
    (reason: string) => {
      if (!hasLoaded) return;
      looks.emit({ key, balance });
      keyValueStore
        .set(key, String(balance))
        .catch(() => logger.warn(`useUnseenFeatureCreditGrant: ${reason} ${key} failed`));
    },
    [key, balance, hasLoaded],
  );

  // Uses that are gone must not hide the next grant.
  const isUsedUp = lastSeen !== null && balance < lastSeen;
  useEffect(() => {
    if (isUsedUp) remember('sync-down');
  }, [isUsedUp, remember]);

  const markSeen = useCallback(() => remember('markSeen'), [remember]);
  return { hasUnseen: lastSeen !== null && balance > lastSeen, markSeen };
}

async function readBalance(key: string): Promise<number> {
  try {
    const balance = Number(await keyValueStore.get(key));
    return Number.isFinite(balance) ? balance : 0;
  } catch {
    logger.warn(`useUnseenFeatureCreditGrant: read ${key} failed`);
    return 0;
  }
}
