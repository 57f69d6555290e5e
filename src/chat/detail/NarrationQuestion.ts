import type { QueryClient } from '@tanstack/react-query';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { OneShotTimer } from '@/core/oneShotTimer';
import { translator } from '@/i18n/translator';
import { showConfirm } from '@/ui/alerts';

import { getMatchState, patchMatchState } from '../matchState';
import type { ChatMessage, MatchRef } from '../types';

/** The message is seen before the question about it. */
const PAUSE_MS = 300;

export const shouldOfferNarration = (
  { sender_type, contents: { narration_format } }: ChatMessage,
  alwaysNarrate: boolean | null | undefined,
): boolean =>
  typeof alwaysNarrate !== 'boolean' &&
  sender_type === 'character' &&
  (narration_format === 'wrap_narration' || narration_format === 'quote_spoken');

/** Asks, once in a visit, whether a character who has narrated should always do so. */
export class NarrationQuestion {
  private readonly timer = new OneShotTimer();
  private wasAsked = false;
  private isOpen = false;

  constructor(
    private readonly match: MatchRef,
    private readonly cache: QueryClient,
  ) {}

  open(): () => void {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      this.timer.stop();
    };
  }

  readonly offerNarrationIfNeeded = (messages: ChatMessage[]): void => {
    const chosen = getMatchState(this.cache, this.match.matchId)?.always_narrate;
    if (this.wasAsked || !messages.some((message) => shouldOfferNarration(message, chosen))) return;
    this.wasAsked = true;
    this.timer.start(PAUSE_MS, () => void this.ask());
  };

  private async ask(): Promise<void> {
    const { matchId, characterName: name } = this.match;
    const answer = await showConfirm(
      translator.t('chat.narrationPromptTitle'),
      translator.t('chat.narrationPromptMessage', { name }),
      translator.t('chat.narrationPromptYes'),
      translator.t('chat.narrationPromptNo'),
    );
    if (!this.isOpen) return;
    try {
      const { always_narrate } = await APIService.setAlwaysNarrate(matchId, answer);
      patchMatchState(this.cache, matchId, { always_narrate });
    } catch (error) {
      this.wasAsked = false;
      logger.warn('[ChatDetail] setAlwaysNarrate failed', error);
    }
  }
}
