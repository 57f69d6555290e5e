import { perSession } from '@/account/perSession';
import { hasElapsed } from '@/core/hasElapsed';
import { ListenerList } from '@/core/ListenerList';

type Tell = () => void;

/** How long after the chat list a push may still bring the same message. */
const PUSH_LAG_MS = 15_000;
/** The reveal follows on the answer to the like, and the chat on the reveal: nobody speaks in between. */
const HANDOVER_MS = 500;

/**
 * When the player hears of their characters. A push and a look at the chat list know of the same
 * messages, so both ask here: each is told once, and none before the reveal of its match.
 */
class CharacterNews {
  private readonly concealed = new Set<readonly string[]>();
  private readonly heldBack = new Map<string, Tell>();
  /** Whose chat the player has come upon before the reveal. */
  private readonly found = new Set<string>();
  private readonly named = new ListenerList('Failed to list the news of a character:');
  /** Whose messages come by push, since the player has last read them. */
  private readonly pushed = new Set<string>();
  /** When the chat list was quicker than the push. */
  private readonly listedAt = new Map<string, number>();

  /** Until the returned function is called, nobody names these characters. */
  readonly conceal = (characterIds: readonly string[]): (() => void) => {
    const held = [...characterIds];
    this.concealed.add(held);
    return () =>
      void setTimeout(() => {
        this.concealed.delete(held);
        held.filter((id) => !this.isConcealed(id)).forEach((id) => this.found.delete(id));
        this.named.emit();
        this.catchUp();
      }, HANDOVER_MS);
  };

  readonly isConcealed = (characterId: string): boolean =>
    [...this.concealed].some((held) => held.includes(characterId));

  /** What lists the news looks again then. */
  readonly onNamed = this.named.subscribe;

  /** No list may name them. A player who has found their chat knows, though toasts still wait. */
  readonly isSecret = (characterId: string): boolean =>
    this.isConcealed(characterId) && !this.found.has(characterId);

  get hasSecrets(): boolean {
    return [...this.concealed].flat().some(this.isSecret);
  }

  find(characterId: string): void {
    if (!this.isSecret(characterId)) return;
    this.found.add(characterId);
    this.named.emit();
  }

  /** Each push is a message of its own. */
  tellOfPush(characterId: string, tell: Tell): void {
    const isKnown = !hasElapsed(PUSH_LAG_MS, this.listedAt.get(characterId) ?? 0);
    this.listedAt.delete(characterId);
    this.pushed.add(characterId);
    if (this.isConcealed(characterId)) this.heldBack.set(characterId, tell);
    else if (!isKnown) tell();
  }

  tellOfUnread(characterId: string, tell: Tell): void {
    if (this.pushed.has(characterId)) return;
    this.listedAt.set(characterId, Date.now());
    if (this.isConcealed(characterId)) this.heldBack.set(characterId, tell);
    else tell();
  }

  /** The player has read all that the character wrote. */
  forget(characterId: string): void {
    this.pushed.delete(characterId);
    this.listedAt.delete(characterId);
    this.heldBack.delete(characterId);
  }

  close(): void {
    this.concealed.clear();
    this.heldBack.clear();
  }

  private catchUp(): void {
    for (const [characterId, tell] of this.heldBack) {
      if (this.isConcealed(characterId)) continue;
      this.heldBack.delete(characterId);
      tell();
    }
  }
}

export const characterNews = perSession(() => new CharacterNews());
