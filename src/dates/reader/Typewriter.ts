/*
 * Splits a text into words and blanks and publishes it piece by piece, each piece scheduling the
 * next on a single timer. start() runs the sequence and reports words and the end, while finish()
 * jumps to the whole text.
 */
import { OneShotTimer } from '@/core/oneShotTimer';
import { Store } from '@/core/Store';

/** In milliseconds. The pauses come on top of `speed`, which follows every word and every blank. */
export interface TypingPace {
  speed: number;
  pauseAfterPeriod: number;
  pauseAfterComma: number;
  pauseAfterQuestion: number;
}

const PAUSE_AFTER: Record<string, keyof TypingPace> = {
  '.': 'pauseAfterPeriod',
  ',': 'pauseAfterComma',
  '?': 'pauseAfterQuestion',
  '!': 'pauseAfterQuestion',
};

/** Brings one text out word by word. */
export class Typewriter extends Store<{ shown: string; isComplete: boolean }> {
  private readonly nextPiece = new OneShotTimer();

  constructor(
    private readonly text: string,
    private readonly pace: TypingPace,
  ) {
    super({ shown: '', isComplete: text.trim() === '' });
  }

  /** Returns the function that stops it. */
  start(onWord: () => void, onEnd: () => void): () => void {
    // Blanks are pieces of their own, so joining the pieces restores the text exactly. A blank
    // text has none and ends at once.
    const pieces = this.text.trim() === '' ? [] : (this.text.match(/\s+|\S+/g) ?? []);
    const type = (index: number, before: string) => {
      const piece = pieces[index];
      if (piece === undefined) {
        this.set({ isComplete: true });
        onEnd();
        return;
      }
      const shown = before + piece;
      this.set({ shown });
      if (piece.trim() !== '') onWord();
      // Just the last character counts. `Oh.` waits 330 ms at a speed of 30 and a period pause of
      // 300, but `"Yes."` ends in a quotation mark and waits 30.
      const pause = PAUSE_AFTER[piece.slice(-1)];
      const delay = this.pace.speed + (pause ? this.pace[pause] : 0);
      this.nextPiece.start(delay, () => type(index + 1, shown));
    };
    type(0, '');
    return () => this.nextPiece.stop();
  }

  /**
   * Doesn't call start()'s `onEnd`, so the caller has to report the end itself.
   */
  finish(): void {
    this.nextPiece.stop();
    this.set({ shown: this.text, isComplete: true });
  }
}
