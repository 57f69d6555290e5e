import { useEffect, useState } from 'react';

import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';
import { usePayment } from '@/wallet/PaymentProvider';

/** Of the device, whoever plays on it. */
const HINT_KEY = '@action_menu_hint_seen_v1';
const FROM_LEVEL = 2;

/** Whether to point at the menu, for a player who has got going and never opened it from the hint. */
export function useActionMenuAttention() {
  const globalLevel = usePayment((wallet) => wallet.globalLevel);
  const [showAttention, setShowAttention] = useState(false);

  useEffect(() => {
    if (globalLevel < FROM_LEVEL) return;
    let isCurrent = true;
    StorageService.get(HINT_KEY).then(
      (seen) => isCurrent && seen === null && setShowAttention(true),
      (error) => logger.warn('useActionMenuAttention: failed to read hint flag', error),
    );
    return () => void (isCurrent = false);
  }, [globalLevel]);

  return { showAttention, hideAttention: () => setShowAttention(false), markSeen };
}

function markSeen(): void {
  StorageService.set(HINT_KEY, '1').catch((error) =>
    logger.warn('useActionMenuAttention: failed to persist hint flag', error),
  );
}
