/*
 * Paints clothes as layers of shapes and gradients on a Canvas. TOPS and LAYERS map a garment to
 * the function that paints it; each goes through drape for the cloth and its shading, then adds
 * its own details. Later strokes cover earlier ones, so the order of calls matters. Most outlines
 * are right halves with x = 0 in the middle of the body, mirrored by symmetric or twice, and y
 * grows downwards to the hem at 800. Light falls from the left, so that side is painted lighter.
 */
import type { Canvas } from '../Canvas';
import { mix } from '../colours';
import type { Curve } from '../curves';
import { along, pointsOf, shifted, symmetric } from '../curves';
import type { Layer, Sitter, Top } from '../types';

import type { Tones } from './tones';
import { tonesOf } from './tones';

/** From the shoulder down the arm. Everything below the head is drawn for a slight build. */
export const ARM = '112,226 160,250 186,296 198,376 208,520 218,800! 0,800!';
/**
 * Lies 2 to 8 units outside ARM. It stops at the hem without returning to the middle, because what
 * follows differs: fronts adds an opening edge, uniform adds 0,800.
 */
const SLEEVE = '114,221 164,245 191,292 204,376 215,520 226,800!';

type Tailor = (c: Canvas, cloth: Tones, sitter: Sitter) => void;

/** Cloth with the shape of a body under it. */
function drape(
  c: Canvas,
  outline: Curve,
  cloth: Tones,
  { light, build }: Sitter,
  pattern?: () => void,
): void {
  // Only the part that sticks out below the cloth stays visible, as a thin shadow.
  c.shape(shifted(outline, 1, 5), '#1a0e14', 0.2);
  c.shape(outline, cloth.base);
  // The pattern goes first so that light and folds fall on it too, and the clip cuts off whatever
  // overshoots the outline.
  c.within(outline, () => {
    pattern?.();
    c.glow(-120, 290, 130, 90, cloth.lit, 0.55);
    c.glow(215, 470, 150, 330, cloth.shadow, 0.9);
    c.glow(26, 220, 95, 70, cloth.shadow, 0.6);
    c.glow(0, 760, 330, 300, cloth.deep, 0.7);
    c.twice((side) => {
      c.glow(136, 500, 46, 150, cloth.deep, 0.6 - build * 0.3);
      c.glow(50, 350, 110, 80, cloth.lit, 0.18);
      c.brush('144,350 140,420 134,560 144,800', cloth.deep, 9, 0.5, 0.4);
      c.brush('140,420 124,390 98,370', cloth.deep, 6, 0.25);
      c.brush('144,406 164,376 172,336', cloth.deep, 5, 0.25);
      c.brush('158,250 149,294 144,356', cloth.deep, 2.4, 0.4);
      c.brush('142,500 110,478 70,474', side > 0 ? cloth.deep : cloth.lit, 8, 0.2);
    });
    // Drawn outside the clip and on the right arm only, along a fixed course close to ARM.
    c.brush('70,200 114,222 163,246 190,293 203,376 212,520', light.rim, 13, 0.6, 0.45);
  });
}

/** A top from its neckline, which runs from the middle to the right shoulder. */
function pullover(neckline: string, band: number, pattern?: Tailor): Tailor {
  // The added "!" makes the shoulder a corner. The band is centred a third of its width below the
  // neckline: for knit, 15 wide and 5 lower, it reaches from 2.5 above to 12.5 below where the
  // line runs level.
  return (c, cloth, sitter) => {
    drape(c, symmetric(`${neckline}! ${ARM}`), cloth, sitter, () => pattern?.(c, cloth, sitter));
    c.twice(() =>
      c.line(shifted(neckline, 0, band / 3), mix(cloth.base, cloth.shadow, 0.55), band),
    );
  };
}

function collar(c: Canvas, cloth: Tones, outline: string): void {
  c.twice((side) => {
    c.shape(shifted(outline, 1, 6), cloth.deep, 0.45);
    c.shape(
      outline,
      side < 0 ? mix(cloth.base, cloth.lit, 0.6) : mix(cloth.base, cloth.shadow, 0.2),
    );
    c.loop(outline, cloth.deep, 1.3, 0.45);
  });
}

const CREW = '0,240 34,228 54,194';

export const TOPS: Record<Top, Tailor> = {
  crew: pullover(CREW, 8),
  scoop: pullover('0,304 54,284 88,213', 3),
  vee: pullover('0,322! 42,268 72,206', 4),
  stripes: pullover('0,262 50,248 80,210', 5, (c, cloth) => {
    // Sixteen stripes, from 268 to 778. They run out to 230, past the arms, and the clip trims
    // them.
    for (let y = 268; y < 780; y += 34) {
      c.line(
        `-230,${y - 8} -150,${y - 6} 0,${y + 14} 150,${y - 6} 230,${y - 8}`,
        mix(cloth.base, '#fff6e8', 0.85),
        15,
      );
    }
  }),
  knit: pullover(CREW, 15, (c, cloth) =>
    c.twice(() => {
      for (const x of [0, 62, 122, 184]) {
        c.line(`${x + 30},230 ${x + 31},800`, cloth.shadow, 3, 0.5);
        for (let y = 250; y < 700; y += 30) {
          // Mirrored by twice, the strokes of the column at 0 meet in a row of Vs down the middle.
          c.line(`${x + 15},${y} ${x + 2},${y + 20}`, cloth.shadow, 5, 0.42);
        }
      }
    }),
  ),
  singlet(c, cloth, sitter) {
    const outline = symmetric(
      '0,286 44,266 66,202! 102,220! 112,310 146,390! 144,560 152,800! 0,800!',
    );
    drape(c, outline, cloth, sitter);
    c.loop(outline, cloth.lit, 5);
  },
  'polo-neck'(c, cloth, sitter) {
    drape(c, symmetric(`0,200 54,194! ${ARM}`), cloth, sitter);
    const roll = symmetric('0,180 30,174 48,156! 54,184 58,208! 34,226 0,232');
    c.shape(shifted(roll, 1, 7), cloth.deep, 0.4);
    c.shape(roll, c.fade('-56,0 56,0', cloth.base, cloth.base, cloth.shadow));
    // Nine ribs from -44 to 44. The squares bend them with the roll: a rib starts at 184 in the
    // middle and at about 166 on either side.
    for (let x = -44; x < 50; x += 11) {
      c.line(
        `${x},${184 - (x * x) / 110} ${x * 1.08},${228 - (x * x) / 130}`,
        cloth.deep,
        1.5,
        0.3,
      );
    }
  },
  shirt(c, cloth, sitter) {
    // A tie or bow goes with a closed collar: the neckline then dips to 226 rather than 282, and
    // the buttons, counted from the dip, move up with it.
    const isButtoned = ['tie', 'bow'].includes(sitter.outfit.accent?.[0] ?? '');
    const dip = isButtoned ? 226 : 282;
    drape(c, symmetric(`0,${dip}! 30,${dip / 2 + 96} 50,186! ${ARM}`), cloth, sitter);
    c.line(`9,${dip} 10,800`, cloth.shadow, 2, 0.7);
    [30, 95, 160, 225, 290].forEach((y) => c.dot(0, dip + y, 4, cloth.deep, 0.6));
    collar(
      c,
      cloth,
      isButtoned
        ? '46,172! 60,196 62,222 40,262! 0,226! 32,204'
        : '46,172! 68,202 82,256! 44,246 26,262! 22,242! 40,210',
    );
  },
  wrap(c, cloth, sitter) {
    drape(c, symmetric(`0,286! 34,236 50,184! ${ARM}`), cloth, sitter);
    for (const edge of [
      '-52,186 -40,238 2,292',
      '52,186 40,238 -8,302 -100,470 -128,640 -132,820',
    ]) {
      c.line(edge, mix(cloth.base, '#f6eee0', 0.9), 12);
      // The sign of the first x tells on which side the edge starts, so the dark band falls
      // outside the pale one.
      c.line(shifted(edge, Math.sign(pointsOf(edge)[0]!.x) * 12, 6), cloth.deep, 19);
    }
  },
};

/** The two fronts of something that is worn open. */
function fronts(c: Canvas, cloth: Tones, sitter: Sitter, edge: string): void {
  // The sleeve runs down to the hem and the edge back up to the neck, so an edge has to be written
  // from the bottom.
  const right = pointsOf(`${SLEEVE} ${edge}`);
  // Mirrored point by point, since twice would mirror the shading of drape as well. The right
  // front comes second and lies on top where the two overlap, as in the blazer.
  drape(
    c,
    right.map((point) => ({ ...point, x: -point.x })),
    cloth,
    sitter,
  );
  drape(c, right, cloth, sitter);
}

export const LAYERS: Record<Layer, Tailor> = {
  blazer(c, cloth, sitter) {
    fronts(c, cloth, sitter, '-2,800! -2,510! 44,340 56,190!');
    collar(c, cloth, '54,184! 82,206 108,264! 88,280! 116,294! 70,410 0,512! 42,350 54,260');
  },
  biker(c, cloth, sitter) {
    fronts(c, cloth, sitter, '44,800! 42,480 58,320 58,190!');
    // The lapel comes before the collar, which overlaps its top.
    collar(c, cloth, '58,262! 138,306! 92,380 42,470! 54,350');
    collar(c, cloth, '54,180! 92,204 138,262! 92,284! 60,262! 60,220');
    c.twice(() => {
      c.dot(118, 312, 4.5, '#d8d6dc');
      c.dot(118, 258, 4, '#d8d6dc');
      c.line('48,470 50,800', '#b8b6c0', 3, 0.8);
      c.brush('162,270 180,316 186,390', cloth.lit, 8, 0.6);
    });
  },
  cardigan(c, cloth, sitter) {
    fronts(c, cloth, sitter, '40,800! 50,480 70,310 68,198!');
    c.twice((side) =>
      c.line('74,206 78,310 58,480 48,800', side < 0 ? cloth.lit : cloth.shadow, 20),
    );
  },
  apron(c, cloth, sitter) {
    drape(c, symmetric('0,344 88,340! 102,460 146,560! 152,800! 0,800!'), cloth, sitter);
    c.loop('-48,410! 48,410! 44,486! -44,486!', cloth.lit, 2, 0.6);
    c.twice(() => {
      // Painted after the bib so that the straps lie over its top edge; they end at 350, where the
      // buttons begin.
      c.polygon('66,201 82,210 82,350 66,350', cloth.shadow);
      c.dot(74, 356, 6, '#d9b465');
    });
  },
  uniform(c, cloth, sitter) {
    drape(c, symmetric(`0,300! 40,244 54,188! ${SLEEVE} 0,800!`), cloth, sitter, () => {
      c.twice(() => c.polygon('141,414 230,402 230,422 139,434', '#e9edf0', 0.85));
    });
    c.line('0,300 0,800', cloth.deep, 5);
    c.twice(() => {
      c.line('98,226 152,248', cloth.deep, 15);
      c.line('130,233 125,245', '#e6c35c', 4);
      c.line('141,238 136,250', '#e6c35c', 4);
      c.loop('40,372! 120,368! 118,452! 42,456!', cloth.deep, 2.4, 0.6);
      c.polygon('38,366 122,362 121,388 80,398 39,392', cloth.shadow);
    });
    // This strip and the gold shape stand outside twice, so each appears on one side only.
    c.line('-108,344 -52,346', '#f0ead8', 11, 0.9);
    c.shape('62,316! 80,310! 98,316! 95,338 80,352! 65,338', '#e6c35c');
    collar(c, cloth, '50,174! 78,200 100,262! 56,262! 2,300! 40,230');
  },
  cloak(c, cloth, sitter) {
    fronts(c, cloth, sitter, '84,800! 62,460 22,300 58,196!');
    collar(c, cloth, '52,168! 104,186 150,232 112,276 8,300! 46,240');
    c.twice(() => {
      // Two points make a straight line, so the folds start at x 80, 115 and 150.
      for (const { x, y } of along('80,300 150,280', 3)) {
        c.brush(`${x},${y} ${x + 26},${y + 130} ${x + 36},${y + 400}`, cloth.deep, 12, 0.4);
      }
      c.brush('58,206 96,220 84,256 36,282', cloth.deep, 8, 0.5);
    });
    // Comes last, to cover the place where the halves of the collar meet.
    const clasp = tonesOf('#d9c07a', sitter.light);
    c.dot(0, 298, 17, clasp.base);
    c.ring(0, 298, 10, clasp.deep, 2.5);
  },
};
