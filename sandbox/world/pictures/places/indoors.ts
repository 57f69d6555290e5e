/*
 * Paints the walls and fittings of rooms, with later strokes covering earlier ones. Books and
 * bottles share one loop that asks a callback to paint an item and report the room it took.
 * Windows, pictures and chandeliers leave content to a callback too, though the coordinates it
 * works in differ between them.
 */
import type { Box, Canvas } from '../Canvas';
import { WIDTH } from '../Canvas';
import { brighter, mix, under } from '../colours';
import { pointsOf } from '../curves';

export function bricks(c: Canvas, colour: string): void {
  c.scatter(90, [-1, 0, 11, 26], (column, place) => {
    const row = Math.floor(place);
    // Odd rows move right by half a brick: column 2.7 and place 3.4 give row 3, so the brick
    // starts at (2 + 0.5) * 96 = 240, 120 down.
    c.rect(
      [(Math.floor(column) + (row % 2) / 2) * 96, row * 40, 90, 34],
      colour,
      c.random(0.06, 0.2),
      3,
    );
  });
}

export function planks(c: Canvas, colour: string): void {
  for (let x = 0; x < WIDTH; x += 75) {
    c.rect([x, 0, 75, 1200], colour, c.random(0, 0.16));
    c.rect([x, 0, 3, 1200], colour, 0.35);
  }
}

/** A shelf, and what stands on it: `put` draws one thing and says how wide it was. */
export function shelf(
  c: Canvas,
  [left, y, width]: [number, number, number],
  wood: string,
  put: (x: number) => number,
): void {
  // Leaves 30 at the end, enough for the widest book. `put` must return more than 0, or the loop
  // never ends.
  for (let x = left + 8; x < left + width - 30;) {
    x += put(x);
  }
  c.rect([left, y, width, 14], wood);
  c.rect(
    [left, y + 14, width, 40],
    c.fade(`0,${y + 14} 0,${y + 54}`, '#000000', ['#000000', 0]),
    0.3,
  );
}

export function books(
  c: Canvas,
  place: [number, number, number],
  wood: string,
  colours: string[],
): void {
  shelf(c, place, wood, (x) => {
    const [width, height] = [c.random(16, 30), c.random(74, 112)];
    c.rect([x, place[1] - height, width, height], c.pick(colours), 1, 2);
    c.rect([x + 2, place[1] - height + 14, width - 4, 4], '#f0d596', 0.5);
    return width + 2;
  });
}

export function bottles(
  c: Canvas,
  place: [number, number, number],
  wood: string,
  colours: string[],
): void {
  shelf(c, place, wood, (x) => {
    // The origin is the bottle's foot, so any scale stands on the board.
    c.at(
      x + 20,
      place[1],
      () => {
        c.shape('-17,0! -17,-56 -6,-74 -6,-100! 6,-100! 6,-74 17,-56 17,0!', c.pick(colours), 0.9);
        c.rect([-12, -42, 24, 24], '#f4e8d0', 0.55);
      },
      { scale: c.random(0.7, 1.05) },
    );
    return 46;
  });
}

/** A window with a view, under a round arch or a straight lintel. */
export function windowOn(
  c: Canvas,
  [x, y, width, height]: Box,
  frame: string,
  top: 'round' | 'flat',
  view: () => void,
): void {
  const rise = top === 'round' ? width / 2 : 0;
  // A round window at [235, 40, 430, 900] rises 215: the arch runs from (235, 255) over (450, 40)
  // to (665, 255).
  const arch = Array.from({ length: 7 }, (_, step) => ({
    x: x + (width / 2) * (1 - Math.cos((step * Math.PI) / 6)),
    y: y + rise * (1 - Math.sin((step * Math.PI) / 6)),
    corner: step % 6 === 0,
  }));
  const opening = [...arch, ...pointsOf(`${x + width},${y + height}! ${x},${y + height}!`)];
  c.within(opening, view);
  c.line(`${x + width / 2},${y} ${x + width / 2},${y + height}`, frame, 8);
  // Without a rise the first bar drops 190, not onto the lintel.
  for (let bar = y + (rise || 190); bar < y + height - 60; bar += 190) {
    c.line(`${x},${bar} ${x + width},${bar}`, frame, 7);
  }
  c.loop(opening, frame, 18);
}

/** Hangs at the left edge, or with `flip` at the right. */
export function curtain(c: Canvas, colour: string, flip = false): void {
  const dark = under(colour, '#80707a');
  c.at(
    flip ? WIDTH : 0,
    0,
    () => {
      c.shape('0,0! 230,0! 190,260 84,540! 124,800 130,1200! 0,1200!', colour);
      for (const share of [0.2, 0.45, 0.7, 0.92]) {
        // Folds scale the cloth's own edge, so they gather at the tie: share 0.45 goes from about
        // 86 across at 260 to 38 at 540.
        c.brush(`${230 * share},-120 ${190 * share},260 ${84 * share},545`, dark, 22, 0.7, 0.3);
        c.brush(`${84 * share},540 ${124 * share},800 ${130 * share},1300`, dark, 16, 0.7);
      }
      c.line('0,556 50,554 88,536', '#d9b25c', 11);
    },
    { flip },
  );
}

export function picture(
  c: Canvas,
  [x, y, width, height]: Box,
  frame: string,
  ground: string,
  motif: () => void,
): void {
  c.rect([x + 5, y + 8, width, height], '#000000', 0.25);
  c.rect(
    [x, y, width, height],
    c.fade(`${x},${y} ${x + width},${y + height}`, brighter(frame, 0.3), frame),
  );
  c.rect([x + 12, y + 12, width - 24, height - 24], ground);
  // The motif draws around (0, 0) at the centre: a 220 by 280 frame leaves it 98 each way across
  // and 128 up and down.
  c.at(x + width / 2, y + height / 2, motif);
}

export function chandelier(
  c: Canvas,
  x: number,
  y: number,
  light: (x: number, y: number) => void,
): void {
  const brass = '#c9a050';
  c.line(`${x},0 ${x},${y + 70}`, brass, 5);
  for (const reach of [-100, -48, 48, 100]) {
    c.line(`${x},${y + 40} ${x + reach * 0.6},${y + 62} ${x + reach},${y + 14}`, brass, 5);
    c.brush(`${x + reach * 0.6},${y + 68} ${x + reach * 0.6},${y + 100}`, '#fff4dc', 9, 0.8, 0.7);
    // Unlike a picture's motif, `light` gets canvas coordinates, those of the arm's tip.
    light(x + reach, y + 14);
  }
}

export function cup(c: Canvas, x: number, y: number, colour: string): void {
  c.at(x, y, () => {
    c.oval(0, 2, 92, 16, mix(colour, '#40282c', 0.25));
    // The handle comes before the body, which hides the ring's inner side.
    c.ring(64, -52, 22, colour, 11);
    c.shape(
      '-60,-88! -54,-34 -28,-2! 28,-2! 54,-34 60,-88!',
      c.fade('-60,0 60,0', colour, colour, mix(colour, '#40282c', 0.3)),
    );
    c.oval(0, -88, 60, 14, brighter(colour, 0.2));
    c.oval(0, -86, 52, 10, '#6a3c20');
  });
}
