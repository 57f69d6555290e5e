/*
 * Pins how a message becomes the text of a report, and how that text shrinks until the JSON body
 * fits its limit. The emoji cases check that a cut never leaves half a character.
 */
import { buildContentReportBody, extractReportedText } from './contentReport';

test.each([
  [{ type: 'text', contents: { text: '  hi\n', content: 'no' } }, 'hi'],
  [{ type: 'text', contents: { text: '', content: 'other' } }, 'other'],
  [{ type: 'text', contents: null }, ''],
  [{ type: 'text', contents: { text: 'a'.repeat(200) } }, 'a'.repeat(150)],
  [{ type: 'text', contents: { text: `${'a'.repeat(149)}😀` } }, 'a'.repeat(149)],
  [{ type: 'text', contents: { text: `${'a'.repeat(148)}😀` } }, `${'a'.repeat(148)}😀`],
  [{ type: 'image' }, '[image]'],
  [{ type: 'date_request' }, '[date_request]'],
])('%j is reported as %j', (message, text) => {
  expect(extractReportedText(message)).toBe(text);
});

test('the text gives way to the limit, and no more than it must', () => {
  const body = (text: string, matchId = 'm1') =>
    buildContentReportBody(matchId, 7, 'other', text, 'text');
  // The whole string is compared, so the order of the keys is pinned too.
  expect(body('short')).toBe(
    '{"reason":"other","message_id":7,"match_id":"m1","message_type":"text","reported_text":"short"}',
  );

  // A control character takes six characters of JSON.
  expect(body('\u0001'.repeat(150)).length).toBeGreaterThan(494);
  // Dropping one control character saves six characters, so the first body that fits has 495 to
  // 500.
  expect(body('\u0001'.repeat(150)).length).toBeLessThanOrEqual(500);

  // With room - 1 letters the emoji's two code units end one past the limit, so it must go whole.
  const room = 500 - body('').length;
  expect(body(`${'a'.repeat(room - 1)}😀`)).toBe(body('a'.repeat(room - 1)));
  expect(JSON.parse(body('text', 'm'.repeat(500))).reported_text).toBe('');
});
