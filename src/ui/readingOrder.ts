import type { ReactNode } from 'react';

import { isLayoutRTL } from './layoutDirection';

// Arabic digits are not among the letters: like ours, they give a text no direction.
const ARABIC_LETTER = /[\u0621-\u064a]/;
const LATIN_LETTER = /[a-z]/i;
const RIGHT_TO_LEFT_MARK = '\u200f';

/** "+22", also within a sentence, and what is made of numbers alone: "1 / 3", "99+". */
const FORMULA = /^(?=.*[+/-])[\d +/-]+$|(?<!\d)[+-]\d+/g;
const FROM_LEFT_TO_RIGHT = '\u2066$&\u2069';
const ISOLATED = /\u2068.*?\u2069/g;

/** A value that may be in another script than the sentence around it, and would mix up its words. */
export const isolated = (value: string): string => (isLayoutRTL() ? `\u2068${value}\u2069` : value);

/**
 * A text runs as its first letter does: an Arabic sentence that opens with "Mara" would run backwards.
 * A phone reads what has no letters as the layout runs, so that "+22" would become "22+".
 */
export function inReadingOrder(text: string): string {
  if (!isLayoutRTL()) return text;
  const sentence = text.replace(ISOLATED, '');
  const opening = sentence.slice(0, Math.max(0, sentence.search(ARABIC_LETTER)));
  const mark = LATIN_LETTER.test(opening) ? RIGHT_TO_LEFT_MARK : '';
  return mark + text.replace(FORMULA, FROM_LEFT_TO_RIGHT);
}

/** The children of a text, which comes in pieces where a value stands between its words. */
export function childrenInReadingOrder(children: ReactNode): ReactNode {
  if (!isLayoutRTL()) return children;
  const pieces = [children].flat();
  const isPlain = pieces.every((piece) => typeof piece === 'string' || typeof piece === 'number');
  return isPlain ? inReadingOrder(pieces.join('')) : children;
}
