import { splitParagraphs } from './paragraphs';

test.each([
  ['nothing', ' \n ', []],
  ['blank lines', 'One.\nStill one.\n\n Two. ', ['One.\nStill one.', 'Two.']],
  ['lines, where none is blank', 'One.\r\n\r\nTwo.\n \nThree.', ['One.', 'Two.', 'Three.']],
  ['two sentences', 'One. Two! And a rest', ['One. Two! And a rest']],
  ['pairs of sentences', 'A. B... C?! D. E.', ['A. B...', 'C?! D.', 'E.']],
  ['an open quotation', '“A. B. C,” she says. D. E.', ['“A. B. C,” she says.', 'D. E.']],
  ['a quotation that never closes', 'A. B. "C. D. E. F.', ['A. B.', '"C. D. E. F.']],
  ['a quotation and its speaker', 'A. "B?" Mara asks. C.', ['A. "B?" Mara asks.', 'C.']],
  ['a closing mark at the very end', 'A. B. C. "D."', ['A. B.', 'C. "D."']],
  ['a last sentence without an end', 'A. B. C. D. And then', ['A. B.', 'C. D.', 'And then']],
  ['stops inside a word', '...A costs 3.50 (or so.) B. C.', ['...A costs 3.50 (or so.) B.', 'C.']],
])('%s', (_, narrative, paragraphs) => {
  expect(splitParagraphs(narrative)).toEqual(paragraphs);
});

test('no text is ever lost', () => {
  const signs = ['a', ' ', '.', '?', '"', '\n'];
  const texts = (length: number): string[] =>
    length === 0 ? [''] : texts(length - 1).flatMap((text) => signs.map((sign) => text + sign));
  const visible = (text: string) => text.replace(/\s/g, '');

  const damaged = texts(4)
    .flatMap((text) => [`A. B. C.${text}`, `${text}A. B. C.`])
    .filter((text) => visible(splitParagraphs(text).join('')) !== visible(text));
  expect(damaged).toEqual([]);
});
