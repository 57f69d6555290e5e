import { isLayoutRTL } from './layoutDirection';

// Arabic digits are not among the letters: like ours, they give a text no direction.
const ARABIC_LETTER = /[\u0621-\u064a]/;
const LATIN_LETTER = /[a-z]/i;
const RIGHT_TO_LEFT_MARK = '\u200f';

/** A text runs as its first letter does: an Arabic sentence that opens with "Mara" would run backwards. */
export function inReadingOrder(text: string): string {
  if (!isLayoutRTL()) return text;
  const opening = text.slice(0, Math.max(0, text.search(ARABIC_LETTER)));
  return LATIN_LETTER.test(opening) ? RIGHT_TO_LEFT_MARK + text : text;
}
