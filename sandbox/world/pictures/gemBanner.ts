/*
 * Draws a wide banner and returns it as SVG text. Background, dots, small gems, the large gem,
 * sparkles and lettering are laid in that order on one canvas, and WHOLE gives the same frame to
 * the background, the dots and the result.
 */
import type { Box } from './Canvas';
import { Canvas } from './Canvas';

const WHOLE: Box = [0, 0, 1280, 480];

const FACETS: [outline: string, colour: string][] = [
  ['-100,-20 -58,-72 -44,-20', '#8fe3ff'],
  ['-58,-72 0,-72 -44,-20', '#d9f7ff'],
  ['0,-72 44,-20 -44,-20', '#aeecff'],
  ['0,-72 58,-72 44,-20', '#f2fdff'],
  ['58,-72 100,-20 44,-20', '#6fd0ff'],
  ['-100,-20 -44,-20 0,96', '#45b4f7'],
  ['-44,-20 44,-20 0,96', '#7ad8ff'],
  ['44,-20 100,-20 0,96', '#2f8ce8'],
];

function gem(c: Canvas, x: number, y: number, scale: number, angle: number): void {
  // The glow is painted outside the scaled block, so the scale is applied by hand: 1.2 makes 228
  // of 190.
  c.glow(x, y, 190 * scale, 190 * scale, '#bfe9ff', 0.45);
  c.at(x, y, () => FACETS.forEach(([outline, colour]) => c.polygon(outline, colour)), {
    scale,
    angle,
  });
}

function sparkle(c: Canvas, x: number, y: number, scale: number): void {
  c.at(x, y, () => c.polygon('0,-30 5,-5 30,0 5,5 0,30 -5,5 -30,0 -5,-5', '#ffffff'), { scale });
}

/** A small phone cuts off its sides and a tablet its top and foot: what matters is in the middle. */
export function drawGemBanner(): string {
  const c = new Canvas();
  // Has to come before the first random number, so that the dots fall the same way on each run.
  c.seed('gem week');
  c.rect(WHOLE, c.fade('0,0 1280,480', '#1d1052', '#5838fa', '#b800e0'));
  c.glow(1000, 420, 520, 300, '#ff8fd0', 0.5);
  c.scatter(70, WHOLE, (x, y) => c.dot(x, y, c.random(1, 3), '#ffffff', c.random(0.2, 0.7)));
  gem(c, 1130, 110, 0.42, 22);
  gem(c, 800, 372, 0.46, -24);
  gem(c, 1105, 372, 0.6, 16);
  gem(c, 84, 390, 0.5, -14);
  gem(c, 935, 225, 1.2, 10);
  sparkle(c, 1015, 150, 1.2);
  sparkle(c, 790, 110, 0.7);
  sparkle(c, 985, 375, 0.5);
  c.lettering(264, 245, 'Gem Week', '#ffffff', 88, 'serif');
  c.lettering(268, 308, 'Free gems every day', '#e4deff', 38, 'sans-serif');
  return c.toSvg(WHOLE);
}
