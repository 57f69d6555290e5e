/*
 * Draws real characters and inspects the SVG text, without rendering it. The shared check wants
 * pictures that all differ, use only the listed elements, hold no broken numbers and refer only to
 * what they define; the other tests cover repeatability and size.
 */
import { ALBUM, PROFILE_PICTURES } from './album';
import { CHARACTERS } from './characters';
import { drawCoupleSelfie, drawPortrait, drawSelfie, drawVeiled } from './portraits';

const MARA = CHARACTERS[0]!;

const SHOWN_ON_ANDROID =
  'svg defs g path rect ellipse image clipPath linearGradient radialGradient stop'.split(' ');

const found = (svg: string, pattern: RegExp) => [...new Set(svg.match(pattern))];

function expectSound(pictures: string[]) {
  expect(new Set(pictures).size).toBe(pictures.length);
  for (const svg of pictures) {
    expect(SHOWN_ON_ANDROID).toEqual(
      expect.arrayContaining(found(svg, /<\w+/g).map((tag) => tag.slice(1))),
    );
    expect(found(svg, /NaN|undefined|Infinity| (?:style|opacity)=|opacity="-/g)).toEqual([]);
    // Both prefixes, the one of a reference and the one of an id, are five characters long, so one
    // slice bares either name. Equal lists mean that no reference dangles and no definition is
    // left over.
    const names = (pattern: RegExp) =>
      found(svg, pattern)
        .map((text) => text.slice(5))
        .sort();
    expect(names(/url\(#\w+/g)).toEqual(names(/ id="\w+/g));
  }
}

test('everybody has a picture of their own that Android can show', () => {
  expectSound(CHARACTERS.map((character) => drawPortrait(character, 0, {})));
});

test("a character's further pictures are as sound, and no two are alike", () => {
  const numbers = Array.from({ length: PROFILE_PICTURES + ALBUM.length }, (_, index) => index);
  expectSound([
    ...numbers.map((picture) => drawPortrait(MARA, picture, {})),
    drawSelfie(MARA, 4, true, {}),
    drawSelfie(MARA, 4, false, {}),
    drawCoupleSelfie(MARA, 4, { type: 'image/png', bytes: Buffer.from('photo') }, {}),
    drawVeiled(MARA, 4, {}),
  ]);
});

test('a picture is the same whatever was drawn before it', () => {
  const first = drawPortrait(MARA, 2, {});
  drawPortrait(CHARACTERS[1]!, 0, {});
  // Compared beforehand, so that a failure doesn't print two whole pictures.
  expect(drawPortrait(MARA, 2, {}) === first).toBe(true);
});

// The tighter side decides: 512 by 256 gives 256 * 3 / 4 = 192 wide. The avatar follows the face's
// box instead: 64 * 867 / 650 is 85.
test.each([
  [{}, 'width="900" height="1200" viewBox="0 0'],
  [{ width: 1024 }, 'width="1024" height="1365" viewBox="0 0'],
  [{ width: 512, height: 256 }, 'width="192" height="256" viewBox="0 0'],
  [{ width: 64 }, 'width="64" height="85" viewBox="125 150'],
])('asked for at %j it has that size, and as an avatar shows the face', (size, expected) => {
  expect(drawPortrait(MARA, 0, size).slice(0, 200)).toContain(expected);
});
