/*
 * Paints the head without its hair: ears, face, features, beard and skin marks, with x 0 on the
 * middle line and y growing downwards. The jaw setting shapes one outline, which serves as fill,
 * clip, rim and the beard's lower edge, so these stay together. Broad shading goes inside the
 * clip, and the features are laid on top afterwards. The hair's shadow comes in as a callback,
 * because it has to fall inside that clip too.
 */
import type { Canvas } from '../Canvas';
import { mix, under } from '../colours';
import type { Point } from '../curves';
import { along, blend, lerp, pointsOf, reversed, shifted, symmetric } from '../curves';
import type { Sitter } from '../types';

import { paintEyes } from './eyes';
import { paintMouth } from './mouth';
import type { Tones } from './tones';
import { tonesOf } from './tones';

/**
 * Both strings hold ten points, from crown to chin down the right side, so that blend can pair
 * them. Other methods slice the result by index, where 4 is the cheek at y 20 and 9 the chin, so
 * adding a point means moving those slices.
 */
const faceOutline = ({ jaw }: Sitter) =>
  symmetric(
    blend(
      '0,-138 60,-126 92,-80 97,-25 97,20 88,62 70,98 43,127 19,142 0,145',
      '0,-138 62,-126 94,-80 99,-25 99,20 93,66 83,106 54,138 27,155 0,157',
      jaw,
    ),
  );

export function paintEars(c: Canvas, sitter: Sitter, skin: Tones): void {
  c.twice((side) => {
    // The ear on the side the head turns to slides in by 14 for a full turn, the other out by 1.
    // With turn 0.5 and jaw 0 that is -7 against +0.5.
    const dx = -sitter.turn * side * (sitter.turn * side > 0 ? 14 : 1) + sitter.jaw * 3;
    const ear = shifted('90,2 102,-12 112,-5 113,18 106,42 98,57 88,52', dx, 0);
    c.shape(ear, mix(skin.base, skin.shadow, side > 0 ? 0.75 : 0.3));
    c.brush(shifted('97,6 104,-4 108,10 102,34', dx, 0), skin.deep, 3.5, 0.45);
  });
}

function paintNose(c: Canvas, { turn, jaw, noseWidth = 1, build }: Sitter, skin: Tones): void {
  // The nose moves sideways most at x 0, y 50, and not at all from |x| 26 outwards or beyond y 0
  // and 100, so its edges stay joined to the cheeks. At turn 0.5 the middle goes 5.5 across, a
  // point at 13,25 only about 1.4.
  const standOut = ({ x, y }: Point) => ({
    x:
      x * noseWidth * lerp(0.94, 1.1, build) +
      turn * 11 * Math.max(0, Math.min(y, 100 - y) / 50) * Math.max(0, 1 - Math.abs(x) / 26),
    y: y * lerp(0.95, 1.03, jaw),
  });
  c.warped(standOut, () => {
    c.shape('16,-16! 8,2 8,26 11,44 8,54 19,55 20,42 15,24 14,2', skin.shadow, 0.42);
    c.glow(-12, 18, 8, 30, skin.shadow, 0.3);
    c.glow(0, 47, 19, 14, under(skin.base, '#f5b4ac'), 0.55);
    c.shape('-17,54! -8,53 1,55 10,52 19,53! 13,61 3,66 -8,62', skin.shadow, 0.7);
    c.brush('-2,2 -2,22 -2,40', skin.lit, 5, 0.5, 0.7);
    c.glow(-2, 45, 7, 6, skin.lit, 0.95);
    c.twice((side) => {
      c.brush('15,42 20,49 19.5,55 15,58', skin.deep, 2.2, side > 0 ? 0.7 : 0.5);
      c.brush('4,58.5 9,55.5 15,57', under(skin.deep, '#b09090'), 3.6, 0.85);
    });
  });
}

function paintStubble(c: Canvas, colour: string): void {
  c.glow(0, 152, 96, 46, colour, 0.4);
  c.glow(0, 76, 46, 13, colour, 0.34);
  c.twice(() => {
    c.glow(76, 104, 40, 54, colour, 0.3);
    c.glow(96, 50, 18, 50, colour, 0.25);
  });
}

function paintBeard(c: Canvas, sitter: Sitter, hair: Tones): void {
  const isFull = sitter.beard === 'full';
  // Takes the right cheek down to the chin. A full beard hangs lower the further down it gets: at
  // jaw 0 the chin's 145 becomes about 161, against 147 otherwise.
  const jawline = faceOutline(sitter)
    .slice(4, 10)
    .map(({ x, y }) => ({ x: x * 1.015, y: y + (isFull ? y / 9 : 2) }));
  const colour = mix(hair.base, hair.shadow, 0.4);
  const density = isFull ? 1 : 0.92;
  const cheek = '0,121 12,117! 18,123 36,119 47,102 44,88 26,84 0,85';
  const upper = '0,73 14,70 36,75 54,84 72,72 87,46 93,8!';
  const paint = c.fade(
    '0,10 0,130',
    [colour, density * 0.6],
    [colour, density * 0.85],
    [colour, density],
  );
  // One outline, which runs in and around the mouth, so that no two shades overlap.
  const half = [...pointsOf(upper), { ...jawline[0]!, y: 8, corner: true }, ...jawline.slice(1)];
  // Goes round the outside first, crosses the seam from y 73 to 85 and circles the mouth in the
  // opposite direction, which leaves that area unfilled.
  c.shape(
    [
      ...symmetric(half),
      ...pointsOf('0,73!'),
      ...symmetric(reversed(cheek)).reverse(),
      ...pointsOf('0,85!'),
    ],
    paint,
  );
  c.twice(() => {
    for (const { x, y } of along(jawline, 40, 0.12)) {
      const inwards = c.random(0.78, 0.99);
      const [hx, hy] = [x * inwards, lerp(70, y, inwards) - 8];
      c.brush(
        `${hx},${hy} ${hx * 0.95},${hy + (isFull ? 15 : 8)}`,
        c.pick([hair.lit, hair.deep]),
        1.8,
        0.4,
      );
    }
    for (const { x, y } of along(upper, 26, 0.45, 0.95)) {
      c.line(`${x - c.random(0, 3)},${y - c.random(2, 7)} ${x},${y + 3}`, colour, 1.2, 0.4);
    }
  });
}

function paintMarks(c: Canvas, { marks = [] }: Sitter, skin: Tones): void {
  if (marks.includes('freckles')) {
    c.scatter(54, [-74, 16, 148, 26], (x, y) =>
      c.dot(
        x,
        y + Math.abs(x) * 0.14,
        c.random(0.8, 1.6),
        under(skin.shadow, '#e0b890'),
        c.random(0.3, 0.7),
      ),
    );
  }
  if (marks.includes('mole')) {
    c.dot(-50, 68, 2, skin.deep);
  }
  if (marks.includes('scar')) {
    c.brush('-62,-46 -63,-28 -66,-12', mix(skin.lit, '#d98a86', 0.4), 4);
    c.brush('-70,18 -68,36 -61,54', mix(skin.shadow, '#c9706e', 0.4), 3.4, 0.8);
  }
}

/** The light comes from the upper left. `hairline` throws the shadow of the hair. */
export function paintFace(c: Canvas, sitter: Sitter, skin: Tones, hairline: () => void): void {
  const { build, jaw, lipstick, light } = sitter;
  const outline = faceOutline(sitter);
  const hair = tonesOf(sitter.hair[1], light);
  // Has to match the last point of faceOutline, or the chin's light and shade slip off it.
  const chin = lerp(145, 157, jaw);
  c.shape(outline, skin.base);
  c.within(outline, () => {
    c.glow(-22, -58, 66, 40, skin.lit, 0.6);
    c.glow(-52, 28, 36, 24, skin.lit, 0.6);
    c.glow(-3, chin - 22, 20, 12, skin.lit, 0.55);
    c.glow(108, 30, 70, 190, skin.shadow, 0.6);
    c.glow(-112, 60, 36, 140, skin.shadow, 0.5);
    c.glow(0, chin + 12, 90, 28, skin.shadow, 0.55);
    c.shape(
      `70,-140! 80,-70 83,-30 80,0 85,26 ${lerp(76, 70, build)},58 ${lerp(60, 62, build)},${chin - 52} 36,${chin - 17} 0,${chin}! 130,190! 130,-140!`,
      skin.shadow,
      0.42,
    );
    c.twice(() => {
      c.glow(38, -9, 38, 22, skin.shadow, sitter.monolid ? 0.35 : 0.58);
      c.glow(60, 42, 44, 30, under(skin.base, '#ff9c9c'), lipstick ? 0.36 : 0.2);
      c.brush('96,36 78,62 60,80', skin.shadow, 14, 0.04 + build * 0.14);
    });
    if (sitter.beard) {
      paintStubble(c, mix(hair.deep, '#3a3034', 0.4));
    }
    hairline();
    c.brush(outline.slice(3, 8), light.rim, 7, 0.7);
  });
  c.brush(outline.slice(4, 15), skin.deep, 2, 0.45);
  // The beard lies over the stubble and outside the clip, since its lower edge hangs below the
  // chin. Nose and mouth come later, so that they stay on top of it.
  if (sitter.beard && sitter.beard !== 'stubble') {
    paintBeard(c, sitter, hair);
  }
  paintNose(c, sitter, skin);
  paintMouth(c, sitter, skin);
  paintEyes(c, sitter, skin, mix(hair.shadow, '#2a1812', 0.45));
  paintMarks(c, sitter, skin);
}
