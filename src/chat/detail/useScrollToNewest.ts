import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, type RefObject } from 'react';
import type { VirtualizedList } from 'react-native';

import { isPending } from '../conversation/copies';
import { consumeScrollToNewest } from '../scrollToNewest';
import type { ChatMessage } from '../types';

/** The screen is back in view by then. */
const AFTER_FOCUS_MS = 100;

/** For what the player has just sent, and when another screen has asked for it. */
export function useScrollToNewest(
  list: RefObject<VirtualizedList<ChatMessage> | null>,
  newest: ChatMessage | undefined,
): void {
  const sendingId = newest && isPending(newest) ? newest.message_id : null;
  useEffect(() => {
    if (sendingId !== null) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [list, sendingId]);

  useFocusEffect(
    useCallback(() => {
      if (!consumeScrollToNewest()) return;
      const timer = setTimeout(
        () => list.current?.scrollToOffset({ offset: 0, animated: false }),
        AFTER_FOCUS_MS,
      );
      return () => clearTimeout(timer);
    }, [list]),
  );
}
