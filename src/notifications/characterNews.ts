import { AppState } from 'react-native';

import { perSession } from '@/account/perSession';
import { hasElapsed } from '@/core/hasElapsed';
import { ListenerList } from '@/core/ListenerList';
import { OneShotTimer } from '@/core/oneShotTimer';

type Tell = () => void;

/** How long after the chat list a push may still bring the same message. */
const PUSH_LAG_MS = 15_000;
/** How long the push of a photo waits for the chat list, which is read every few seconds. */
const LIST_LAG_S = 10;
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
  private readonly photoListedAt = new Map<string, number>();
  /** The push of a photo that the list is to tell of: it waits, or has spoken. */
  private readonly photoPushes = new Map<string, OneShotTimer>();
  /** Whether the chat list is being watched for a photo of theirs. Whoever watches it sets this. */
  isPhotoAwaited = (_characterId: string): boolean => false;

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

  /** A list that is watched for the photo goes first: its toast leads to the chat. */
  tellOfPhotoPush(characterId: string, tell: Tell): void {
    const isKnown = !hasElapsed(PUSH_LAG_MS, this.photoListedAt.get(characterId) ?? 0);
    this.photoListedAt.delete(characterId);
    if (isKnown) return;
    if (!this.isPhotoAwaited(characterId)) return tell();
    const push = this.photoPushes.get(characterId) ?? new OneShotTimer();
    this.photoPushes.set(characterId, push);
    // Second by second, since those in another app don't count: the list isn't read then.
    const wait = (seconds: number) =>
      push.start(1000, () => {
        const left = AppState.currentState === 'background' ? seconds : seconds - 1;
        if (left > 0) wait(left);
        else tell();
      });
    wait(LIST_LAG_S);
  }

  tellOfListedPhoto(characterId: string, tell: Tell): void {
    const push = this.photoPushes.get(characterId);
    this.photoPushes.delete(characterId);
    // It has waited in vain and spoken.
    if (push && !push.isPending) return;
    if (push) push.stop();
    else this.photoListedAt.set(characterId, Date.now());
    tell();
  }

  /** The player has read all that the character wrote. */
  forget(characterId: string): void {
    this.photoPushes.get(characterId)?.stop();
    this.photoPushes.delete(characterId);
    this.pushed.delete(characterId);
    this.listedAt.delete(characterId);
    this.heldBack.delete(characterId);
  }

  close(): void {
    this.concealed.clear();
    this.heldBack.clear();
    this.photoPushes.forEach((push) => push.stop());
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
