/*
 * Paints what a sitter wears besides clothes: an accent around the neck or on the chest, glasses,
 * earrings and a tattoo. The accents share one signature and are looked up by name, with their
 * colours already toned, while glasses and earrings take a plain colour. Paired things are drawn
 * for one side and repeated by twice. The caller sets the order, and with it what covers what.
 */
import type { Canvas } from '../Canvas';
import { along, shifted, symmetric } from '../curves';
import type { Accent, Sitter } from '../types';

import { EYE_X } from './eyes';
import type { Tones } from './tones';

export const ACCENTS: Record<Accent, (c: Canvas, tones: Tones) => void> = {
  scarf(c, wool) {
    const tail = '14,240! 84,232! 98,360 96,520! 30,526! 30,380';
    c.shape(shifted(tail, 5, 5), '#1a0e14', 0.25);
    c.shape(tail, c.fade('0,240 0,420', wool.deep, wool.base, wool.base));
    [452, 478].forEach((y) => c.line(`36,${y + 3} 92,${y}`, wool.lit, 9));
    // The wound part comes after the tail, to hide where the tail starts.
    const wound = symmetric('0,182 34,174 54,152! 80,180 92,224 58,266 0,282');
    c.shape(shifted(wound, 2, 9), '#1a0e14', 0.25);
    c.shape(wound, c.fade('-90,170 90,270', wool.lit, wool.base, wool.shadow));
    c.brush('-72,180 -30,214 30,214 76,184', wool.deep, 8, 0.5);
    c.brush('-86,220 -36,250 24,244 84,208', wool.deep, 7, 0.45);
  },
  pearls(c, pearl) {
    for (const { x, y } of along('-48,198 -40,244 0,268 40,244 48,198', 17)) {
      c.dot(x + 1, y + 2, 6.4, pearl.deep, 0.5);
      c.dot(x, y, 6, pearl.base);
      c.dot(x - 1.6, y - 1.8, 2, '#ffffff');
    }
  },
  pendant(c, metal) {
    c.line('-46,196 -32,244 0,274! 32,244 46,196', metal.base, 1.8);
    c.shape('0,272! 7,286 0,294 -7,286', metal.base);
    c.dot(-2, 285, 2, '#ffffff', 0.8);
  },
  tie(c, silk) {
    c.polygon('-7,250 7,250 20,440 0,470 -20,440', c.fade('-20,0 20,0', silk.base, silk.shadow));
    c.polygon('0,226 14,238 8,256 -8,256 -14,238', silk.base);
  },
  bow(c, silk) {
    c.twice(() => c.shape('0,232! 36,216! 39,236 36,256! 0,240!', silk.base));
    c.oval(0, 236, 9, 10, silk.shadow);
  },
  headphones(c, shell) {
    c.twice(() => {
      c.line('52,176 72,198 68,232', '#26222b', 11);
      c.shape('30,232 60,214 84,232 76,272 44,288 24,268', '#26222b');
      c.shape('42,240 64,226 82,240 74,270 50,282 38,266', shell.base);
      c.brush('46,244 62,233 76,240', shell.lit, 4);
    });
  },
  lanyard(c, cord) {
    c.line('-56,200 -38,300 0,392! 38,300 56,200', cord.base, 6);
    // The badge hangs from the lowest point of the cord, at y 392, and is centred on x 0.
    c.rect([-26, 392, 52, 70], '#efeae2', 1, 6);
    c.rect([-18, 404, 36, 24], cord.shadow, 1, 3);
  },
};

export function paintGlasses(c: Canvas, [kind, colour]: NonNullable<Sitter['glasses']>): void {
  const isRound = kind === 'round';
  const lens = shifted(
    isRound
      ? '0,-25 23,-17 32,4 22,25 0,32 -22,25 -31,4 -23,-17'
      : '0,-19 28,-18 34,-6 29,20 2,25 -24,21 -32,-4 -26,-17',
    EYE_X + 1,
    0,
  );
  const width = isRound ? 2.4 : 4.2;
  c.twice(() => {
    c.loop(shifted(lens, 0, 5), '#3a1c1c', width, 0.14);
    c.shape(lens, c.fade('0,-24 0,30', ['#ffffff', 0.18], ['#ffffff', 0.02]));
    c.loop(lens, colour, width);
    c.line('79,-6 100,-9', colour, width);
  });
  // The bridge spans the middle, so it stays outside twice, which would draw it double.
  c.line('-14,-4 0,-9 14,-4', colour, width);
}

export function paintEarrings(
  c: Canvas,
  [kind, colour]: NonNullable<Sitter['earrings']>,
  turn: number,
): void {
  // At turn 0.6 the earring on side 1 is left out, at -0.6 the one on side -1; from -0.45 to 0.45
  // both show.
  c.twice((side) => {
    // The far ear is behind the cheek.
    if (turn * side > 0.45) {
      return;
    }
    // Hoops finish here, without a stud. Any other kind gets the stud, and drops hang a second
    // shape below it.
    if (kind === 'hoops') {
      c.loop('99,52 109,68 107,90 99,96 92,86 92,66', colour, 3.2);
      return;
    }
    c.dot(99, 50, 3.8, colour);
    c.dot(98, 49, 1.3, '#ffffff');
    if (kind === 'drops') {
      c.shape('99,54! 106,78 99,87 92,78', colour);
      c.dot(97, 77, 2, '#ffffff', 0.8);
    }
  });
}

/** A sprig, up the side of the neck. */
export function paintTattoo(c: Canvas): void {
  const ink = '#232a38';
  c.line('-24,222 -31,196 -33,150', ink, 1.5, 0.7);
  // Five pairs of leaves follow the stem. They start at y 216 and stop at 158, short of its ends
  // at 222 and 150.
  for (const { x, y } of along('-26,216 -31,196 -33,158', 5)) {
    c.brush(`${x},${y} ${x + 8},${y - 5} ${x + 13},${y - 14}`, ink, 5.5, 0.65);
    c.brush(`${x},${y} ${x - 6},${y - 6} ${x - 8},${y - 15}`, ink, 4.5, 0.65);
  }
}
