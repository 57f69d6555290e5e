/*
 * Paints the mouth for a mood. The lips are worked out around their own middle, with negative y
 * upwards, from the smile and opening in EXPRESSIONS; a warp then carries them to their place on
 * the face and lifts one corner for a smirk. The lower lip is laid first, the open mouth over it
 * and the upper lip after that.
 */
import type { Canvas } from '../Canvas';
import { brighter, mix, under } from '../colours';
import { between, lerp, shifted } from '../curves';
import type { Sitter } from '../types';

import { EXPRESSIONS } from './moods';
import type { Tones } from './tones';

const mouthY = ({ jaw }: Sitter) => lerp(89, 95, jaw);

function paintLips(c: Canvas, sitter: Sitter, skin: Tones): void {
  const { lipstick, lipFullness = 1, build, mood } = sitter;
  const { smile, open = 0 } = EXPRESSIONS[mood];
  const full = lipFullness * lerp(1.05, 0.78, build) * (1 - open / 90);
  // At build 0, beaming (smile 10, open 12) gives 38.8 against 32.8 for calm.
  const w = 31 + build * 3 + smile * 0.6 + open * 0.15;
  const colour = mix(
    under(skin.base, lipstick ? '#e8a3a6' : '#ecbab8'),
    lipstick ?? skin.shadow,
    lipstick ? 0.75 : 0.25,
  );
  const dark = under(colour, '#70404a');
  const across = (half: number, middle: number) =>
    `${-w},${-smile} ${-w / 2},${half} 0,${middle} ${w / 2},${half} ${w},${-smile}`;
  const top = -open * 0.16;
  const parting = across(top - 0.6 - smile * 0.08, top + 2);
  const inner = across(open * 0.68 - 0.6 - smile * 0.08, open * 0.88 + 2);
  const bow = top - 9.5 * full;
  const flank = lerp(-smile, bow, 0.62) + 1;
  const drop = open * 0.88 + 2 + 15 * full;

  c.glow(0, drop + 5, 25, 8, skin.shadow, 0.6);
  // Reaches up to the parting even when the mouth is open; the dark shape then covers the part
  // between the lips.
  c.shape(between(parting, across(drop * 0.8 - 1, drop)), colour);
  c.glow(-4, drop - 8 * full, 16, 4.5 * full, brighter(colour, 0.6), lipstick ? 0.8 : 0.5);
  if (open) {
    c.shape(between(parting, inner), '#47151e');
    c.within(between(parting, inner), () => {
      c.oval(0, open + 1, 19, 7, '#bd5a62');
      c.shape(between(shifted(parting, 0, -3), across(top + 9, top + 12)), '#fbf3ea');
      c.twice(() => c.glow(w, -smile / 2, 17, 15, '#47151e', 0.8));
    });
  }
  c.shape(
    between(
      `${-w},${-smile} ${-w * 0.58},${flank} -7,${bow} 0,${bow + 2.4} 7,${bow} ${w * 0.58},${flank} ${w},${-smile}`,
      parting,
    ),
    under(colour, '#dcc4c8'),
  );
  c.line(parting, dark, open ? 1.2 : 2, 0.9);
  c.twice(() => {
    c.glow(w + 1, -smile, 6, 6, skin.deep, 0.5);
    c.brush(
      `${w - 1},${-smile - 4} ${w + 2.5},${-smile - 1} ${w + 3.5},${-smile + 3}`,
      skin.deep,
      1.6,
      smile / 16,
    );
    c.brush(
      `26,-39 ${w + 3},${-22 - smile / 2} ${w + 10},${-smile + 5}`,
      skin.shadow,
      3.4,
      smile / 40 + (sitter.age - 22) / 120,
    );
  });
  c.glow(0, bow - 7, 5, 9, skin.shadow, 0.4);
}

export function paintMouth(c: Canvas, sitter: Sitter, skin: Tones): void {
  const { smirk = 0 } = EXPRESSIONS[sitter.mood];
  // The smirk grows with the square of the distance from x -8, so the left corner stays down. Wry,
  // at 6, lifts a point at x 34 by the full 6.
  c.warped(
    ({ x, y }) => ({
      x: x + sitter.turn * 2 + smirk / 3,
      y: y + mouthY(sitter) - smirk * (Math.max(0, x + 8) / 42) ** 2,
    }),
    () => paintLips(c, sitter, skin),
  );
}
