import { isBlank, MAX_PARSED_LENGTH, plainSpan, type NarrationSpan } from './spans';

export const QUOTE_PAIRS: readonly (readonly [opening: string, closing: string])[] = [
  ['"', '"'],
  ['“', '”'],
  ['«', '»'],
  ['„', '“'],
  ['„', '”'],
  ['「', '」'],
  ['『', '』'],
  ['＂', '＂'],
];

const CLOSING_MARKS = new Map<string, string>();
for (const [opening, closing] of QUOTE_PAIRS) {
  CLOSING_MARKS.set(opening, (CLOSING_MARKS.get(opening) ?? '') + closing);
}

/**
 * What is quoted is spoken, all around it is narration. Without a quotation, or with one that never
 * ends, there is no telling which is which, and the whole text is plain.
 */
export function parseQuotedSpeech(text?: string | null): NarrationSpan[] {
  if (!text) return [];
  if (text.length > MAX_PARSED_LENGTH) return [plainSpan(text)];

  const spans: NarrationSpan[] = [];
  let start = 0;
  let closingMarks: string | undefined;
  for (let at = 0; at < text.length; at++) {
    const mark = text.charAt(at);
    if (closingMarks?.includes(mark)) {
      spans.push(plainSpan(text.slice(start, at + 1)));
      start = at + 1;
      closingMarks = undefined;
    } else if (!closingMarks && CLOSING_MARKS.has(mark)) {
      spans.push(outside(text.slice(start, at)));
      start = at;
      closingMarks = CLOSING_MARKS.get(mark);
    }
  }
  if (closingMarks || spans.length === 0) return [plainSpan(text)];
  return [...spans, outside(text.slice(start))].filter((span) => span.text !== '');
}

const outside = (text: string): NarrationSpan =>
  isBlank(text) ? plainSpan(text) : { text, em: true, strong: false, narration: true };
