const QUOTATION_MARKS = /["“”]/g;
const SENTENCE_END = /[.!?]$/;
/** Joined, its matches are the text again: what follows the last full stop is one too. */
const SENTENCE = /[^.!?]+[.!?]*|[.!?]+/g;

/** Cuts a narration into what is read at one tap. Only the white space at the cuts is left out. */
export function splitParagraphs(narrative: string | null | undefined): string[] {
  const text = narrative?.trim() ?? '';
  if (text === '') return [];
  for (const separator of ['\n\n', '\n']) {
    const paragraphs = trimmed(text.split(separator));
    if (paragraphs.length > 1) return paragraphs;
  }
  const sentences = text.match(SENTENCE) ?? [];
  const finished = sentences.filter((sentence) => SENTENCE_END.test(sentence));
  return finished.length > 2 ? trimmed(inPairs(sentences)) : [text];
}

const trimmed = (pieces: string[]) => pieces.map((piece) => piece.trim()).filter(Boolean);

/** A paragraph ends neither inside a quotation nor where no blank follows, as in "3.5" or "so.)". */
function inPairs(sentences: string[]): string[] {
  const paragraphs: string[] = [];
  let open: string[] = [];
  for (const sentence of sentences) {
    const text = open.join('');
    const isInQuotation = (text.match(QUOTATION_MARKS)?.length ?? 0) % 2 === 1;
    if (open.length >= 2 && !isInQuotation && /^\s/.test(sentence)) {
      paragraphs.push(text);
      open = [];
    }
    open.push(sentence);
  }
  return [...paragraphs, open.join('')];
}
