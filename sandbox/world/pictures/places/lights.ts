/*
 * Paints light sources and the glow around them. Halos go down before the smaller, brighter cores,
 * which they would otherwise veil. Garlands and lamps take their bulbs from `orb`, and a lamp its
 * cone of light from `beam`.
 */
import type { Box, Canvas } from '../Canvas';
import { brighter, mix, under } from '../colours';
import type { Curve } from '../curves';
import { along } from '../curves';

import { orb } from './outdoors';

/** Lights out of focus. */
export function bokeh(c: Canvas, count: number, box: Box, size: number, colours: string[]): void {
  c.scatter(count, box, (x, y) => {
    const colour = c.pick(colours);
    // Opacity climbs from 0.75 to 0.9 and then drops to 0, which leaves the disc strongest near
    // its rim.
    const disc = c.radial([
      [colour, 0.75],
      [colour, 0.75],
      [colour, 0.8],
      [colour, 0.85],
      [colour, 0.9],
      [colour, 0],
    ]);
    c.dot(x, y, size * c.random(0.45, 1.2), disc, c.random(0.18, 0.6));
  });
}

export function sparks(c: Canvas, count: number, box: Box, colour: string): void {
  c.scatter(count, box, (x, y) => {
    const size = c.random(1.5, 3.6);
    c.glow(x, y, size * 5, size * 5, colour, 0.55);
    c.dot(x, y, size, mix(colour, '#ffffff', 0.6));
  });
}

/** A shaft of light from a point to an edge, which is given by its two ends. */
export function beam(c: Canvas, from: string, edge: string, colour: string, alpha: number): void {
  // Only the first point is used; the fade ends there, so the light is spent at the edge.
  const [middle] = along(edge, 2, 0.5);
  c.polygon(
    `${from} ${edge}`,
    c.fade(`${from} ${middle!.x},${middle!.y}`, colour, [colour, 0.45], [colour, 0]),
    alpha,
  );
}

export function garland(c: Canvas, wire: Curve, count: number, colours: string[]): void {
  c.line(wire, '#1c1420', 2.5, 0.6);
  // Bulbs hang 10 below the wire and take the colours in turn, so `colours` must not be empty.
  along(wire, count).forEach(({ x, y }, index) =>
    orb(c, x, y + 10, 7.5, colours[index % colours.length]!),
  );
}

export function lamp(c: Canvas, x: number, y: number, shade: string, light: string): void {
  // Here y is the shade's lower rim. The cone starts 60 above it and is about 58 wide at the rim,
  // well inside the shade's 128.
  beam(c, `${x},${y - 60}`, `${x - 260},${y + 480} ${x + 260},${y + 480}`, light, 0.3);
  c.line(`${x},0 ${x},${y - 50}`, '#1c1416', 4);
  orb(c, x, y + 4, 19, light);
  c.at(x, y, () =>
    c.shape(
      '-64,0! -46,-38 -12,-54! -10,-68! 10,-68! 12,-54! 46,-38 64,0!',
      c.fade('-64,0 64,0', brighter(shade, 0.4), shade),
    ),
  );
}

export function lantern(c: Canvas, x: number, y: number, radius: number, paper: string): void {
  c.line(`${x},0 ${x},${y}`, '#1c1416', 2.5, 0.7);
  c.glow(x, y, radius * 3.2, radius * 3.4, paper, 0.5);
  c.oval(
    x,
    y,
    radius,
    radius * 1.2,
    c.radial(['#ffe9b0', brighter(paper, 0.4), under(paper, '#d8c0c0')]),
  );
  for (const share of [-0.75, -0.4, 0, 0.4, 0.75]) {
    // Half the width of the oval at that height: for radius 60 and share 0.4, about 55, at 28.8
    // below the centre.
    const [reach, at] = [radius * Math.sqrt(1 - share ** 2), y + share * radius * 1.2];
    c.line(`${x - reach},${at} ${x},${at + 5} ${x + reach},${at}`, '#5a1410', 1.5, 0.3);
  }
  [-1.28, 1.1].forEach((end) =>
    c.rect([x - radius * 0.4, y + end * radius, radius * 0.8, radius * 0.2], '#2a1614'),
  );
}

export function neon(c: Canvas, tube: Curve, colour: string): void {
  // Three faint strokes add up towards the middle, to a cover of about 0.25.
  [54, 38, 24].forEach((width) => c.line(tube, colour, width, 0.09));
  c.line(tube, colour, 11, 0.85);
  c.line(tube, mix(colour, '#ffffff', 0.8), 4.5);
}

export function fire(c: Canvas, x: number, y: number, scale: number): void {
  c.glow(x, y - 50 * scale, 380 * scale, 380 * scale, '#ff7a28', 0.6);
  // The layers share one foot and shrink to 0.73 and 0.46; the middle one is mirrored so the
  // outlines differ.
  ['#e8481c', '#ff9a2c', '#ffe28a'].forEach((colour, layer) =>
    c.at(
      x,
      y,
      () =>
        c.shape(
          '0,0 -56,-24 -62,-84 -44,-130! -30,-92 -16,-150 14,-206! 20,-140 38,-104 54,-140! 68,-70 52,-20',
          colour,
        ),
      {
        scale: scale * (1 - layer * 0.27),
        flip: layer === 1,
      },
    ),
  );
}

/**
 * Stands on y and burns `height` above it, so a caller passes the surface it rests on.
 */
export function candle(c: Canvas, x: number, y: number, height: number): void {
  c.rect([x - 7, y - height, 14, height], '#f4e6c8', 1, 3);
  c.glow(x, y - height - 14, 70, 80, '#ffbe64', 0.55);
  c.brush(`${x},${y - height} ${x + 1},${y - height - 32}`, '#fff0c0', 12, 1, 0.35);
}

export function steam(c: Canvas, x: number, y: number): void {
  for (const dx of [-26, 4, 30]) {
    c.at(x + dx, y - c.random(0, 30), () =>
      c.brush('0,0 -12,-40 10,-84 -8,-130 6,-170', '#ffffff', 12, 0.22),
    );
  }
}
