import { isBlank, MAX_PARSED_LENGTH, plainSpan, type NarrationSpan } from './spans';
import { splitAtStars } from './stars';

/** These scripts set no spaces between words, or few, so words can't be counted. */
const UNSPACED_SCRIPT = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/u;

/** `*emphasis*`, `**strong**` and `***both***`. Nothing else is markup, and nothing escapes a star. */
export function parseNarrationMarkup(text?: string | null): NarrationSpan[] {
  if (!text) return [];
  if (text.length > MAX_PARSED_LENGTH || !text.includes('*')) return [plainSpan(text)];

  const stretches = splitAtStars(text);
  const isSoleEmphasis =
    stretches.filter(({ em }) => em > 0).length === 1 &&
    stretches.every((stretch) => stretch.em > 0 || isBlank(stretch.text));

  return stretches.map((stretch, at) => ({
    text: stretch.text,
    em: stretch.em > 0,
    strong: stretch.strong > 0,
    narration:
      stretch.em > 0 &&
      (isSoleEmphasis ||
        isPhrase(stretch.text) ||
        standsAtEdgeOfLine(stretches[at - 1]?.text, stretches[at + 1]?.text)),
  }));
}

export const stripNarrationMarkup = (text?: string | null): string =>
  parseNarrationMarkup(text)
    .map((span) => span.text)
    .join('');

export const hasNarrationMarkup = (text?: string | null): boolean =>
  parseNarrationMarkup(text).some(({ em, strong }) => em || strong);

const isPhrase = (text: string) => /\s/.test(text.trim()) || UNSPACED_SCRIPT.test(text);

/** The start and the end of the text count as line breaks. */
function standsAtEdgeOfLine(before = '\n', after = '\n'): boolean {
  const gaps = [
    before.slice(before.trimEnd().length),
    after.slice(0, after.length - after.trimStart().length),
  ];
  return gaps.every((gap) => gap !== '') && gaps.some((gap) => gap.includes('\n'));
}
