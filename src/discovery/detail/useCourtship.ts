/*
 * Finds out whether the player has a chat with a character, and carries out a like when asked. A
 * match ends in `matchResult` for the caller to show; other replies end in an alert and then in
 * `leave`, while a failure doesn't leave. `isOpen` is shared by the effect and `like`, and keeps
 * an answer that comes late from acting on a closed screen.
 */
import { useEffect, useRef, useState } from 'react';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { useBusy } from '@/ui/useBusy';

import { isAlreadySwiped, matchOf, useSwipes, wasSwipedBefore } from '../swipes';
import type { Character, SwipeResult } from '../types';

/** In doubt there is none: the server refuses a second like. */
async function checkMatchStatus(characterId: string): Promise<{ matchId?: string }> {
  const list = await APIService.getChats().catch(() => null);
  return { matchId: list?.chats.find((chat) => chat.character_id === characterId)?.match_id };
}

/** Whether the player has a match with the character, and their try for one. Lasts for one character. */
export function useCourtship({ character_id, name }: Character, leave: () => void) {
  const { t } = useTranslation();
  const swipes = useSwipes();
  const { isBusy, run } = useBusy();
  const [checked, setChecked] = useState<{ matchId?: string } | null>(null);
  const [matchResult, setMatchResult] = useState<SwipeResult | null>(null);
  // A ref and not state: `like` reads it after its waits, and state would still have the value
  // from the render that began the like.
  const isOpen = useRef(true);

  useEffect(() => {
    // Set here as well as at the start, since an earlier cleanup has left it false when the effect
    // runs again.
    isOpen.current = true;
    void checkMatchStatus(character_id).then(setChecked);
    return () => {
      isOpen.current = false;
    };
  }, [character_id]);

  const tellOfEarlierSwipe = () =>
    showAlert(t('character.alreadySwipedTitle'), t('character.alreadySwipedMessage', { name }));

  async function like(): Promise<void> {
    // Taken before the request. If this signal has been aborted by the time the like fails, the
    // failure is neither logged nor told.
    const session = APIService.sessionSignal;
    try {
      const reply = await swipes.swipe(character_id, 'right');
      if (!isOpen.current) return;
      if (matchOf(reply)) return setMatchResult(reply);
      if (wasSwipedBefore(reply)) await tellOfEarlierSwipe();
      else await showAlert(t('character.noMatchTitle'), t('character.noMatchMessage', { name }));
      // The alert was waited for, and the screen may have closed in the meantime.
      if (isOpen.current) leave();
    } catch (failure) {
      if (session.aborted) return;
      logger.error('Match error:', failure);
      if (!isOpen.current) return;
      if (isAlreadySwiped(failure)) await tellOfEarlierSwipe();
      else await showAlert(t('character.errorTitle'), t('errors.generic'));
    }
  }

  return {
    isChecking: checked === null,
    matchId: checked?.matchId,
    matchResult,
    isBusy,
    handleMatch: () => void run(like),
  };
}
