import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { useNotificationPrimerTrigger } from '@/notifications/NotificationPrimerProvider';

import { useDateVisit } from './DateVisit';
import { useActiveDate, usePendingDate } from './selections';

/** A component of its own, so that what it watches draws nobody else again. */
export function DateEffects() {
  const { matchId, characterName, characterAvatar } = useDateVisit().match;
  const { triggerPrimer } = useNotificationPrimerTrigger();
  const active = useActiveDate(matchId);
  const isPlanning = !!usePendingDate(matchId) && !active;
  const offeredId = active && !active.has_entered ? active.date_instance_id : null;
  const [primedIds] = useState(() => new Set<number>());

  useEffect(() => {
    if (isPlanning) Keyboard.dismiss();
  }, [isPlanning]);

  useEffect(() => {
    if (offeredId === null || primedIds.has(offeredId)) return;
    primedIds.add(offeredId);
    void triggerPrimer('date_invite', characterName, characterAvatar);
  }, [offeredId, primedIds, triggerPrimer, characterName, characterAvatar]);

  return null;
}
