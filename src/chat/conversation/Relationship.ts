import type { QueryClient } from '@tanstack/react-query';

import { logger } from '@/core/logger';
import { staminaRegenManager } from '@/wallet/staminaRegenManager';

import { getMatchState, patchMatchState, refreshMatchState, watchMatchState } from '../matchState';
import type { MatchRef } from '../types';

import type { Conversation } from './Conversation';
import type { ChatServer } from './seams';
import { Waking } from './Waking';

/** Keeps the match state current during a visit, and the stamina counting between the server's records. */
export class Relationship {
  readonly waking = new Waking(() => {
    this.conversation.awaitReply();
    void this.conversation.load();
  });
  private isOpen = false;

  constructor(
    private readonly match: MatchRef,
    private readonly conversation: Conversation,
    private readonly server: ChatServer,
    private readonly cache: QueryClient,
  ) {}

  open(): () => void {
    const { matchId, characterId } = this.match;
    const clock = staminaRegenManager();
    const see = () => {
      if (!this.stamina) return;
      clock.setAnchor(characterId, this.stamina);
      this.waking.see(this.stamina);
    };
    this.isOpen = true;
    const subscriptions = [
      watchMatchState(this.cache, matchId, see),
      clock.subscribe(characterId, {
        onTick: (counted) => {
          // The clock keeps the minutes of its first record, from which the banner would count anew.
          const { minutes_to_threshold } = this.stamina ?? counted;
          patchMatchState(this.cache, matchId, { stamina: { ...counted, minutes_to_threshold } });
        },
        onWakeUp: () => {
          void this.loadMatchState();
          this.conversation.awaitFirstWords();
        },
      }),
    ];
    see();
    return () => {
      this.isOpen = false;
      subscriptions.forEach((end) => end());
    };
  }

  loadMatchState(): Promise<void> {
    return refreshMatchState(this.cache, this.match.matchId);
  }

  async loadStamina(): Promise<void> {
    if (!this.isOpen) return;
    const held = this.stamina;
    try {
      const stamina = await this.server.getMatchStamina(this.match.matchId);
      // What came meanwhile is newer: a paid wake-up must not be put back to sleep.
      if (this.isOpen && this.stamina === held) {
        patchMatchState(this.cache, this.match.matchId, { stamina });
      }
    } catch (error) {
      logger.warn('Failed to load stamina (may not have match):', error);
    }
  }

  private get stamina() {
    return getMatchState(this.cache, this.match.matchId)?.stamina;
  }
}
