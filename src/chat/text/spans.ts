export interface NarrationSpan {
  /** Never empty. */
  text: string;
  em: boolean;
  strong: boolean;
  /** Emphasis that is a stage direction, not a stressed word. */
  narration: boolean;
}

/** Pairing stars takes quadratic time at worst, so a longer text is shown as it is. */
export const MAX_PARSED_LENGTH = 4000;

export const plainSpan = (text: string): NarrationSpan => ({
  text,
  em: false,
  strong: false,
  narration: false,
});

export const isBlank = (text: string): boolean => text.trim() === '';
