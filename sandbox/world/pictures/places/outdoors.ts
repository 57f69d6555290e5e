/*
 * Paints skies, land, water and weather. Land, water and buildings reach down to the foot of the
 * canvas, so scenes call them from far to near and the nearer hides the base of the one behind.
 * Hills and mountains start from the same kind of random outline and differ in how it is filled.
 * Small things such as birds and leaves are scattered over a box with random variation.
 */
import type { Box, Canvas } from '../Canvas';
import { HEIGHT, WIDTH } from '../Canvas';
import { brighter, mix } from '../colours';
import type { Curve } from '../curves';
import { along, pointsOf } from '../curves';

/** A sky or a wall, from the top down to about the shoulders. */
export function backdrop(c: Canvas, ...colours: string[]): void {
  c.rect([0, 0, WIDTH, HEIGHT], c.fade('0,0 0,780', ...colours));
}

export function ground(c: Canvas, y: number, ...colours: string[]): void {
  c.rect([0, y, WIDTH, HEIGHT - y], c.fade(`0,${y} 0,${HEIGHT}`, ...colours));
}

export function stars(c: Canvas, count: number, box: Box = [0, 0, WIDTH, 620]): void {
  c.scatter(count, box, (x, y) => c.dot(x, y, c.random(0.8, 2.4), '#fff8ea', c.random(0.3, 1)));
}

export function sparkle(c: Canvas, x: number, y: number, size: number, colour: string): void {
  c.glow(x, y, size * 1.3, size * 1.3, colour, 0.45);
  c.brush(`${x - size},${y} ${x + size},${y}`, colour, size / 5);
  c.brush(`${x},${y - size} ${x},${y + size}`, colour, size / 5);
}

/** The sun, the moon or a bulb. */
export function orb(c: Canvas, x: number, y: number, radius: number, halo: string): void {
  c.glow(x, y, radius * 6, radius * 6, halo, 0.5);
  c.glow(x, y, radius * 2.2, radius * 2.2, halo, 0.8);
  c.dot(x, y, radius, mix(halo, '#ffffff', 0.75));
}

export function clouds(c: Canvas, count: number, box: Box, colour: string, alpha = 0.5): void {
  c.scatter(count, box, (x, y) => {
    const reach = c.random(110, 240);
    c.glow(x, y, reach * 1.2, reach * 0.24, colour, alpha);
    c.brush(
      `${x - reach},${y + 12} ${x},${y + 4} ${x + reach},${y + 8}`,
      colour,
      reach * 0.1,
      alpha * 0.7,
    );
  });
}

function skyline(c: Canvas, y: number, height: number, step: number) {
  // Low and high points alternate: odd ones reach 0.55 to 1 of the height, even ones at most 0.35.
  // Shifts of a quarter step keep x rising, and the first and last points lie off the canvas, so
  // no gap shows at the sides.
  const peaks = Array.from({ length: Math.ceil(WIDTH / step) + 2 }, (_, index) => ({
    x: (index - 0.5 + c.random(-0.25, 0.25)) * step,
    y: y - height * (index % 2 ? c.random(0.55, 1) : c.random(0, 0.35)),
  }));
  // `mountains` cuts off exactly these two closing corners, so their number must stay in step with
  // its slice.
  return [...peaks, ...pointsOf('1100,1200! -200,1200!')];
}

export function hills(c: Canvas, y: number, height: number, colour: string, haze: string): void {
  c.shape(skyline(c, y, height, 230), c.fade(`0,${y - height} 0,${y + 160}`, colour, haze));
}

export function mountains(
  c: Canvas,
  y: number,
  height: number,
  colour: string,
  haze: string,
): void {
  const ridge = skyline(c, y, height, 135);
  c.polygon(ridge, c.fade(`0,${y - height} 0,${y + 140}`, colour, haze));
  const sunlit = c.fade(`0,${y - height} 0,${y + 30}`, [brighter(colour, 0.5), 0.8], [haze, 0]);
  ridge.slice(0, -2).forEach((peak, index, all) => {
    // Odd points are the summits from `skyline`. Each gets a lit face from the low point on its
    // left, which index - 1 always finds.
    if (index % 2) {
      const foot = pointsOf(
        `${peak.x - 22},${peak.y + 60} ${peak.x + 10},${peak.y + 100} ${peak.x - 50},${y + 70}`,
      );
      c.polygon([all[index - 1]!, peak, ...foot], sunlit);
    }
  });
}

export function pine(c: Canvas, x: number, y: number, height: number, colour: string): void {
  // Each tier gives a branch tip and, at the same height, a notch at 0.45 of its reach. For height
  // 160 the lowest tier spreads 38.4 to a side, 10 above y.
  const side = (way: number) =>
    [1, 2, 3, 4, 5, 6].flatMap((tier) =>
      [1, 0.45].map((reach) => ({
        x: x + way * tier * height * 0.04 * reach,
        y: y - height * (1 - tier / 6.4),
      })),
    );
  // The second side is reversed so the outline runs round the tree without crossing itself.
  c.polygon([{ x, y: y - height }, ...side(1), { x, y: y + 80 }, ...side(-1).reverse()], colour);
}

export function forest(c: Canvas, y: number, height: number, colour: string): void {
  // Trees are at least 0.33 of the height wide but 0.26 apart, so their lower branches overlap. A
  // height of 0 would never end the loop.
  for (let x = 0; x < WIDTH + 40; x += height * 0.26) {
    pine(c, x, y + 16, height * c.random(0.7, 1.15), colour);
  }
  c.rect([0, y, WIDTH, HEIGHT - y], colour);
}

export function water(
  c: Canvas,
  y: number,
  colours: string[],
  glintX: number,
  glint: string,
): void {
  ground(c, y, ...colours);
  c.glow(glintX, y + 70, 130, 90, glint, 0.5);
  c.scatter(26, [glintX - 60, y + 6, 120, 230], (x, at) => {
    // Glints widen towards the viewer: 1.2 extra at the top of the box, up to 47.2 at its foot.
    const reach = c.random(14, 30) + (at - y) * 0.2;
    c.brush(`${x - reach},${at} ${x + reach},${at}`, glint, 4, 0.75);
  });
  c.scatter(22, [0, y + 10, WIDTH, 420], (x, at) =>
    c.brush(`${x - 60},${at} ${x + 60},${at}`, glint, 3, 0.2),
  );
}

export function city(
  c: Canvas,
  y: number,
  height: number,
  colour: string,
  windows: string,
  [left, right] = [0, WIDTH],
): void {
  for (let x = left; x < right;) {
    const [width, top] = [c.random(54, 100), y - height * c.random(0.3, 1)];
    c.rect([x, top, width + 1, HEIGHT - top], colour);
    c.rect([x + width * 0.3, top - 14, width * 0.3, 15], colour);
    // Cells, not pixels: a width of 54 gives columns 0 and 1, at 10 and 26, so windows stay within
    // the wall.
    c.scatter(9, [0, 0, (width - 24) / 16, (y + 90 - top) / 26], (column, row) =>
      c.rect(
        [x + 10 + Math.floor(column) * 16, top + 14 + Math.floor(row) * 26, 8, 12],
        windows,
        c.random(0.35, 0.95),
      ),
    );
    x += width;
  }
}

export function birds(c: Canvas, count: number, box: Box, colour: string): void {
  c.scatter(count, box, (x, y) =>
    c.at(x, y, () => c.twice(() => c.brush('-1,1 10,-8 24,-5', colour, 4, 0.9, 0.3)), {
      scale: c.random(0.6, 1.1),
      angle: c.random(-20, 20),
    }),
  );
}

export function rain(c: Canvas, count: number, box: Box, colour: string): void {
  c.scatter(count, box, (x, y) =>
    c.line(`${x},${y} ${x - 6},${y + c.random(22, 50)}`, colour, 2, c.random(0.15, 0.5)),
  );
}

/** Leaves, petals or confetti. */
export function flakes(c: Canvas, count: number, box: Box, size: number, colours: string[]): void {
  // The leaf is 20 long before scaling, so size 42 gives 25 to 50.
  c.scatter(count, box, (x, y) =>
    c.at(x, y, () => c.shape('-10,0! 0,-5 10,0! 0,5', c.pick(colours), 0.9), {
      scale: (size / 20) * c.random(0.6, 1.2),
      angle: c.random(0, 180),
    }),
  );
}

export function frond(c: Canvas, stem: Curve, size: number, colour: string): void {
  c.brush(stem, colour, size / 12, 1, 0.2);
  const joints = along(stem, 13, 0.12, 1);
  // slice(1) makes `joints[index]` the joint before this one, and the step between them gives the
  // stem's heading.
  joints.slice(1).forEach(({ x, y }, index) => {
    const heading = Math.atan2(y - joints[index]!.y, x - joints[index]!.x);
    // Leaves grow from 0.64 of size to full near the sixth, then shrink to about 0.4 at the tip.
    const length = size * Math.sin(0.7 + index * 0.185);
    for (const angle of [heading - 0.95, heading + 0.95]) {
      const [dx, dy] = [Math.cos(angle) * length, Math.sin(angle) * length];
      c.shape(
        `${x},${y}! ${x + dx / 2 - dy / 8},${y + dy / 2 + dx / 8} ${x + dx},${y + dy + 6}! ${x + dx / 2 + dy / 8},${y + dy / 2 - dx / 8}`,
        colour,
      );
    }
  });
}
