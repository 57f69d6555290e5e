import { useState } from 'react';

import { useStore } from '@/core/Store';

import { useChatContext } from './ChatContext';

/**
 * For what an answer leads to: it isn't shown before the answer's last words are. What shows already
 * stays through a later answer.
 */
export function useOnceAnswered(isSo: boolean): boolean {
  const isAnswering = useStore(useChatContext().conversation, (state) => state.isDelivering);
  const [wasShown, setWasShown] = useState(false);
  const shows = isSo && (wasShown || !isAnswering);
  if (shows !== wasShown) setWasShown(shows);
  return shows;
}
