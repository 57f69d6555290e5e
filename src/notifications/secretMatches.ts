import { perSession } from '@/account/perSession';
import { ListenerList } from '@/core/ListenerList';

/** The reveal follows on the answer to the like, and the chat on the reveal: nobody speaks in between. */
const HANDOVER_MS = 500;

/** Who may not be named yet: a new match is a secret until its reveal is over. */
class SecretMatches {
  private readonly concealed = new Set<readonly string[]>();
  /** Whose chat the player has come upon before the reveal. */
  private readonly found = new Set<string>();
  private readonly named = new ListenerList('Failed to list the news of a character:');

  /** Until the returned function is called, nobody names these characters. */
  readonly conceal = (characterIds: readonly string[]): (() => void) => {
    const held = [...characterIds];
    this.concealed.add(held);
    return () =>
      void setTimeout(() => {
        this.concealed.delete(held);
        held.filter((id) => !this.isConcealed(id)).forEach((id) => this.found.delete(id));
        this.named.emit();
      }, HANDOVER_MS);
  };

  readonly isConcealed = (characterId: string): boolean =>
    [...this.concealed].some((held) => held.includes(characterId));

  /** Tells when somebody may be named. */
  readonly onNamed = this.named.subscribe;

  /** No list may name them. A player who has found their chat knows, though toasts still wait. */
  readonly isSecret = (characterId: string): boolean =>
    this.isConcealed(characterId) && !this.found.has(characterId);

  get hasSecrets(): boolean {
    return [...this.concealed].flat().some(this.isSecret);
  }

  discover(characterId: string): void {
    if (!this.isSecret(characterId)) return;
    this.found.add(characterId);
    this.named.emit();
  }

  close(): void {
    this.concealed.clear();
  }
}

export const secretMatches = perSession(() => new SecretMatches());
