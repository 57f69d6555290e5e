import { staminaRegenManager } from '@/wallet/staminaRegenManager';
import type { StaminaState } from '@/wallet/types';

import type { ChatSummary } from '../types';

interface Listener {
  onTick(characterId: string, stamina: StaminaState): void;
  onWakeUp(characterId: string): void;
}

/** Listens to the stamina clock of each character in a list, once. */
export class StaminaWatch {
  private readonly watched = new Map<string, { end(): void; anchor?: StaminaState }>();

  constructor(private readonly listener: Listener) {}

  /** In place of those followed so far. */
  follow(chats: ChatSummary[]): void {
    const gone = new Map(this.watched);
    for (const { character_id, stamina } of chats) {
      if (!stamina) continue;
      gone.delete(character_id);
      const watch = this.watched.get(character_id) ?? this.watch(character_id);
      // The chat beside the list shares the clock, and may have told it something newer.
      if (watch.anchor === stamina) continue;
      watch.anchor = stamina;
      staminaRegenManager().setAnchor(character_id, stamina);
    }
    for (const [characterId, { end }] of gone) {
      end();
      this.watched.delete(characterId);
    }
  }

  private watch(characterId: string) {
    const end = staminaRegenManager().subscribe(characterId, {
      onTick: (stamina) => this.listener.onTick(characterId, stamina),
      onWakeUp: () => this.listener.onWakeUp(characterId),
    });
    this.watched.set(characterId, { end });
    return this.watched.get(characterId)!;
  }
}
