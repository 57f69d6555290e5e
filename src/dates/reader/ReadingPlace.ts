/*
 * Tracks the current paragraph of a scene and whether its dialogue has been reached, and publishes
 * both as a store. open() starts an asynchronous read of the saved position, and advance() steps
 * on. Both end in moveTo, which limits the position, publishes it and then saves it after a delay
 * or removes the saved entry.
 */
import type { Id } from '@/api/types';
import { OneShotTimer } from '@/core/oneShotTimer';
import { Store } from '@/core/Store';
import { keyValueStore } from '@/platform/keyValueStore';

import { readingPlaceKey } from '../keys';

interface StoredPlace {
  revealedParagraphs: number;
  showDialogueAndChoices: boolean;
}

/** Fast tapping makes one write. */
const SAVE_DELAY_MS = 300;

/** How far one scene has been read. The device keeps it until the dialogue is reached. */
export class ReadingPlace extends Store<{ paragraph: number; isAtDialogue: boolean }> {
  private readonly key: string;
  private readonly saving = new OneShotTimer();
  /** The reader has tapped on or left: the stored place comes too late. */
  private hasMovedOn = false;

  constructor(
    sceneId: Id,
    private readonly paragraphCount: number,
  ) {
    // Paragraphs count from 1. A scene without any starts at its dialogue.
    super({ paragraph: 1, isAtDialogue: paragraphCount === 0 });
    this.key = readingPlaceKey(sceneId);
  }

  open(): () => void {
    this.hasMovedOn = false;
    void this.restore();
    return () => {
      this.hasMovedOn = true;
      this.saving.stop();
    };
  }

  advance(): void {
    this.hasMovedOn = true;
    const { paragraph } = this.get();
    // With 3 paragraphs, a step from 2 leads to 3. A step from 3 asks for 4, which moveTo cuts
    // back to 3, and opens the dialogue.
    this.moveTo(paragraph + 1, paragraph >= this.paragraphCount);
  }

  private async restore(): Promise<void> {
    const stored: Partial<StoredPlace> | null = await keyValueStore
      .get(this.key)
      .then((text) => JSON.parse(text ?? 'null'))
      .catch(() => null);
    // Has to come after the await: a tap during the read would otherwise be undone by the older
    // stored position.
    if (this.hasMovedOn) return;
    this.moveTo(
      Math.floor(Number(stored?.revealedParagraphs)) || 1,
      Boolean(stored?.showDialogueAndChoices) || this.paragraphCount === 0,
    );
  }

  private moveTo(wanted: number, isAtDialogue: boolean): void {
    const paragraph = Math.max(1, Math.min(wanted, this.paragraphCount));
    this.set({ paragraph, isAtDialogue });
    if (isAtDialogue) {
      // The pending save is stopped before the entry is removed, or it would write the entry again
      // afterwards.
      this.saving.stop();
      keyValueStore.remove(this.key).catch(() => {});
      return;
    }
    const place: StoredPlace = { revealedParagraphs: paragraph, showDialogueAndChoices: false };
    this.saving.start(SAVE_DELAY_MS, () => {
      keyValueStore.set(this.key, JSON.stringify(place)).catch(() => {});
    });
  }
}
