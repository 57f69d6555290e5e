import { perSession } from '@/account/perSession';
import { hasElapsed } from '@/core/hasElapsed';

import { secretMatches } from './secretMatches';

type Tell = () => void;

/** How long after the chat list a push may still bring the same message. */
const PUSH_LAG_MS = 15_000;

/**
 * Tells of what characters write. A push and a look at the chat list know of the same messages, so both
 * ask here: each is told once, and none before the reveal of its match.
 */
class CharacterNews {
  private readonly secrets = secretMatches();
  private readonly heldBack = new Map<string, Tell>();
  /** Whose messages come by push, since the player has last read them. */
  private readonly pushed = new Set<string>();
  /** When the chat list was quicker than the push. */
  private readonly listedAt = new Map<string, number>();

  constructor() {
    this.secrets.onNamed(() => this.catchUp());
  }

  /** Each push is a message of its own. */
  tellOfPush(characterId: string, tell: Tell): void {
    const isKnown = !hasElapsed(PUSH_LAG_MS, this.listedAt.get(characterId) ?? 0);
    this.listedAt.delete(characterId);
    this.pushed.add(characterId);
    if (this.secrets.isConcealed(characterId)) this.heldBack.set(characterId, tell);
    else if (!isKnown) tell();
  }

  tellOfUnread(characterId: string, tell: Tell): void {
    if (this.pushed.has(characterId)) return;
    this.listedAt.set(characterId, Date.now());
    if (this.secrets.isConcealed(characterId)) this.heldBack.set(characterId, tell);
    else tell();
  }

  /** The player has read all that the character wrote. */
  forget(characterId: string): void {
    this.pushed.delete(characterId);
    this.listedAt.delete(characterId);
    this.heldBack.delete(characterId);
  }

  close(): void {
    this.heldBack.clear();
  }

  private catchUp(): void {
    for (const [characterId, tell] of this.heldBack) {
      if (this.secrets.isConcealed(characterId)) continue;
      this.heldBack.delete(characterId);
      tell();
    }
  }
}

export const characterNews = perSession(() => new CharacterNews());
