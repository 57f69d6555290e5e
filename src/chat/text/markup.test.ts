import { hasNarrationMarkup, parseNarrationMarkup, stripNarrationMarkup } from './narrationMarkup';
import { parseQuotedSpeech } from './quotedSpeech';
import type { NarrationSpan } from './spans';

/** A span as `[n:text]`: n for narration, e for other emphasis, b for strong, nothing for plain. */
const written = (spans: NarrationSpan[]) =>
  spans
    .map(({ text, em, strong, narration }) => {
      const marks = (em ? (narration ? 'n' : 'e') : narration ? '?' : '') + (strong ? 'b' : '');
      return marks ? `[${marks}:${text}]` : `[${text}]`;
    })
    .join('');

test.each([
  ['*smiles* Hello there', '[n:smiles][ Hello there]'],
  ['I *really* like it', '[I ][e:really][ like it]'],
  ['x *a b* y *c* z', '[x ][n:a b][ y ][e:c][ z]'],
  ['*sigh*', '[n:sigh]'],
  [' *sigh* ', '[ ][n:sigh][ ]'],
  ['*sigh*...', '[e:sigh][...]'],
  ['ok *fine*\nnext', '[ok ][n:fine][\nnext]'],
  ['ok *fine* ok', '[ok ][e:fine][ ok]'],
  ['ok\n *nods* yes', '[ok\n ][n:nods][ yes]'],
  ['**bold** move', '[b:bold][ move]'],
  ['***foo***', '[nb:foo]'],
  ['**foo*', '[*][e:foo]'],
  ['*foo**', '[e:foo][*]'],
  ['*a**b*', '[n:a**b]'],
  ['a***b***c', '[a][eb:b][c]'],
  ['2*3*4', '[2][e:3][4]'],
  ['a * b * c', '[a * b * c]'],
  ['*foo *bar* baz*', '[e:foo ][e:bar][e: baz]'],
  ['\\*hi\\*', '[\\][e:hi\\]'],
  ['*微笑*你好', '[n:微笑][你好]'],
  ['*hi!*', '[n:hi!]'],
  ['*hi!*😊', '[*hi!*😊]'],
  ['no stars', '[no stars]'],
  ['', ''],
])('the stars in %j give %j', (text, spans) => {
  expect(written(parseNarrationMarkup(text))).toBe(spans);
});

test.each([
  ['She smiles. "Hello there." She waves.', '[n:She smiles. ]["Hello there."][n: She waves.]'],
  ['„Hallo“, sagt sie.', '[„Hallo“][n:, sagt sie.]'],
  ['„Hallo”, sagt sie.', '[„Hallo”][n:, sagt sie.]'],
  ['笑う。「『はい』って"」', '[n:笑う。][「『はい』って"」]'],
  ['He said "unfinished', '[He said "unfinished]'],
  ['“Hi” and “bye', '[“Hi” and “bye]'],
  ['It is 5" long and "ok"', '[It is 5" long and "ok"]'],
  ['"a" "b"', '["a"][ ]["b"]'],
  ['*smiles* "Hi"', '[n:*smiles* ]["Hi"]'],
  ['no opening mark»', '[no opening mark»]'],
  ['', ''],
])('the quotation marks in %j give %j', (text, spans) => {
  expect(written(parseQuotedSpeech(text))).toBe(spans);
});

test.each([parseNarrationMarkup, parseQuotedSpeech])('%p stops at 4000 code units', (parse) => {
  const text = '*a* "b" '.padEnd(4000, 'x');
  expect(parse(text).length).toBeGreaterThan(1);
  expect(written(parse(`${text}x`))).toBe(`[${text}x]`);
});

test.each([
  ['*smiles* Hello there', 'smiles Hello there', true],
  ['**bold**', 'bold', true],
  ['**foo*', '*foo', true],
  ['a * b * c', 'a * b * c', false],
  [undefined, '', false],
])('%j without its markup is %j', (text, stripped, hasMarkup) => {
  expect(stripNarrationMarkup(text)).toBe(stripped);
  expect(hasNarrationMarkup(text)).toBe(hasMarkup);
});
