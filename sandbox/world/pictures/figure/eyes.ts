/*
 * Paints the eyes and brows of a sitter in the expression of their mood. For each side, paintEyes
 * sizes, slants and places a local eye, picks the open or the shut version, then adds the brow.
 * The brow stands outside that inner warp, so eye size, gap and slant leave it in place. What must
 * point the same way in both eyes, such as gaze and highlights, is multiplied by side to cancel
 * the mirroring.
 */
import type { Canvas } from '../Canvas';
import { brighter, mix } from '../colours';
import { along, between, blend, lerp, shifted } from '../curves';
import type { Sitter } from '../types';

import { EXPRESSIONS } from './moods';
import type { Tones } from './tones';

const INK = '#1d1014';

export const EYE_X = 45;

function paintShutEye(c: Canvas, { lipstick }: Sitter, skin: Tones): void {
  c.brush('-22,4 -10,-3 4,-4.5 16,-1 26,4', INK, lipstick ? 5 : 3.8, 0.95, 0.6);
  c.brush('-15,10 2,7 20,10', skin.shadow, 2.4, 0.7);
  c.brush('-18,-8 2,-14 21,-8', skin.shadow, 2, 0.6);
}

function paintOpenEye(c: Canvas, sitter: Sitter, skin: Tones, lid: number, side: number): void {
  const { build, eyeHeight = 1, lipstick, monolid, iris, turn, mood } = sitter;
  const { smile, gaze } = EXPRESSIONS[mood];
  // The lid value scales the upper edge alone, while a smile lifts the lower one. With lid and
  // eyeHeight 1, build and smile 0, the top is at -11.3 and the bottom at 8.
  const h = lid * eyeHeight * lerp(1.08, 0.88, build);
  const low = 8 * eyeHeight - smile * 0.3 - build;
  const upper = `-22,3.5 -13,${-7 * h} 0,${-10.5 * h} 13,${-8 * h} 23,0`;
  const lower = `-22,3.5 -12,${low - 1.5} 1,${low} 14,${low - 2.5} 23,0`;

  if (lipstick) {
    c.glow(8, -10, 27, 14, mix(lipstick, skin.deep, 0.6), 0.6);
  }
  const white = between(upper, lower);
  c.shape(white, mix('#fbf4ee', skin.base, 0.2));
  c.within(white, () => {
    // With turn 1 and no gaze, x is -4.5 in the right eye and 3.5 in the left, which mirrored is
    // -3.5: both look left.
    const x = side * (gaze ? gaze * Math.sign(turn) : -turn * 4) - 0.5;
    c.dot(x, -2, 11.6, mix(iris, INK, 0.7));
    c.dot(x, -2, 10.1, iris);
    c.glow(x + side, 4, 8.5, 6, brighter(iris, 0.8), 0.9);
    c.dot(x, -2, 5, INK);
    // The clip hides the outer half of this line, which leaves a shadow of the lid on the eyeball.
    c.line(upper, skin.deep, 9, 0.35);
    c.glow(-22, 3, 6, 6, '#c9656a', 0.7);
    c.dot(x - 4 * side, -3.6, 2.3, '#ffffff', 0.95);
    c.dot(x + 4 * side, 2, 1.1, '#ffffff', 0.6);
  });
  c.brush(lower, skin.deep, 1.7, 0.7, 0.7);
  c.line(upper, INK, 1.6, 0.9);
  if (lipstick) {
    c.brush(shifted([...along(upper, 6, 0, 0.92), { x: 32, y: -4 }], 0, -1), INK, 5, 1, 0.72);
    for (const { x, y } of along(upper, 3, 0.58, 0.84)) {
      c.brush(`${x - 2},${y} ${x + 3},${y - 2.5} ${x + 7},${y - 6.5}`, INK, 2, 1, 0.3);
    }
  } else {
    c.brush(shifted([...along(upper, 6, 0, 0.92), { x: 27, y: 2 }], 0, -0.6), INK, 3.6, 1, 0.6);
  }
  const crease = `-21,-3 -11,${-6 - 7 * h} 2,${-6 - 10.5 * h} 16,${-5.5 - 8 * h} 26,-5`;
  c.brush(crease, skin.deep, 1.8, monolid ? 0.18 : 0.6);
  c.brush(`-14,${low + 5} 3,${low + 7} 21,${low + 1}`, skin.shadow, 2.6, 0.2 + smile * 0.035);
}

/** Each eye is drawn as the right one, around its own middle. */
export function paintEyes(c: Canvas, sitter: Sitter, skin: Tones, browColour: string): void {
  const { build, eyeSlant = 0, eyeGap = 0, browArch = 0, age, mood } = sitter;
  const { lids, brows } = EXPRESSIONS[mood];
  c.twice((side) => {
    const which = side < 0 ? 0 : 1;
    const size = lerp(1.1, 1.02, build);
    // 23 is the x of the outer corner, so the sum is the height that corner gains before scaling:
    // 1.5 for build 0 and no eyeSlant.
    const slant = (eyeSlant + 1.5 - build) / 23;
    c.warped(
      ({ x, y }) => ({ x: x * size + EYE_X + eyeGap, y: (y - x * slant) * size }),
      () => {
        // A lid of 0 is a shut eye, and each side has its own value, so one can be shut alone.
        if (lids[which]) {
          paintOpenEye(c, sitter, skin, lids[which], side);
        } else {
          paintShutEye(c, sitter, skin);
        }
        if (age > 34 || !lids[which]) {
          c.brush('28,4 34,6 39,10', skin.deep, 1.4, 0.4);
          c.brush('25,9 30,13 33,18', skin.deep, 1.3, 0.3);
          c.brush('-17,11 -6,18 9,20', skin.deep, 1.4, 0.25);
        }
      },
    );
    const up = brows[which];
    // Raising moves the two ends half as far as the middle. Both curves need five points, as blend
    // pairs them by index.
    const brow = blend(
      `17,${-25 - up / 2} 32,${-30 - up} 55,${-34 - up - browArch} 67,${-31 - up - browArch} 78,${-23 - up / 2}`,
      `14,${-21 - up / 2} 30,${-24.5 - up} 54,${-28 - up - browArch} 68,${-26 - up - browArch} 80,${-19 - up / 2}`,
      build,
    );
    const thickness = lerp(7, 11.5, build);
    c.brush(brow, browColour, thickness, 0.92, 0.3);
    for (const { x, y } of along(brow, 4, 0.05, 0.3)) {
      c.line(`${x - 1},${y + thickness / 3} ${x + 3},${y - thickness / 3}`, browColour, 1.5, 0.5);
    }
  });
}
