/*
 * Holds a table of scenes, each with three light colours, a `behind` painter and in some cases a
 * `before` painter for things nearer the viewer. `behind` starts with the sky or wall and works
 * forward, because later strokes cover earlier ones. Coordinates are written out for a canvas 900
 * wide. `satisfies` checks every entry against Place and types `c`, yet keeps the exact keys, from
 * which the type of place names is built.
 */
import type { Canvas } from '../Canvas';
import type { Place } from '../types';

import { books, bricks, cup, curtain, windowOn } from './indoors';
import { beam, bokeh, candle, garland, lamp, lantern, sparks, steam } from './lights';
import {
  backdrop,
  birds,
  city,
  clouds,
  flakes,
  forest,
  frond,
  ground,
  hills,
  mountains,
  orb,
  rain,
  stars,
  water,
} from './outdoors';

/** A tree at either edge, whose crowns meet overhead. */
function avenue(c: Canvas, bark: string, leaves: string[]): void {
  // One blur spans both trees and fills the gap between their crowns: the leaves below are
  // scattered over 0 to 420 and, mirrored, 480 to 900.
  bokeh(c, 44, [0, 0, 900, 520], 70, leaves);
  for (const flip of [false, true]) {
    c.at(
      flip ? 900 : 0,
      0,
      () => {
        c.line('190,760 184,500 200,300', bark, 16, 0.35);
        c.brush('50,1300 66,600 40,200 70,-200', bark, 70, 1, 0.3);
        c.brush('50,400 150,220 360,90', bark, 24, 1, 0.2);
        flakes(c, 70, [0, 0, 420, 190], 50, leaves);
        flakes(c, 34, [0, 170, 220, 190], 44, leaves);
      },
      { flip },
    );
  }
}

/**
 * Shared by the trees and by the leaves drifting in front, so the two match.
 */
const AUTUMN = ['#e0642a', '#f0a030', '#b83c24', '#f8c850'];
const BLOSSOM = ['#ffc4d8', '#ff9fc0', '#fff0f4', '#f488b0'];

/** Where anybody may go on a day off. */
export const OUTINGS = {
  shore: {
    light: { key: '#ffdcb8', shade: '#b078a0', rim: '#ffd090' },
    behind(c) {
      backdrop(c, '#5a4a9c', '#e0789a', '#ffb070', '#ffe0a0');
      // The disc ends at 636 and the water begins at 630, so the sun just dips. The glint in
      // `water` repeats its x, 730.
      orb(c, 730, 580, 56, '#ffd890');
      clouds(c, 9, [0, 100, 900, 400], '#ffd0b8');
      water(c, 630, ['#e8908a', '#4a5a9c', '#2a346c'], 730, '#fff0c0');
      birds(c, 4, [640, 220, 190, 160], '#6a3a6c');
      frond(c, '-40,60 120,60 290,170', 100, '#43285a');
      frond(c, '-50,100 70,190 150,390', 100, '#35204c');
    },
  },
  cafe: {
    light: { key: '#fff0d8', shade: '#a89088', rim: '#fff0d0' },
    behind(c) {
      backdrop(c, '#6a3c2c', '#a8684a', '#6a3c2c');
      bricks(c, '#f4c8a0');
      // The view uses canvas coordinates: the houses start at 500 to cover the window from 520.
      windowOn(c, [520, 80, 400, 680], '#24382f', 'flat', () => {
        backdrop(c, '#cfe4e8', '#fbf0d4');
        city(c, 600, 300, '#e0c8b0', '#ffffff', [500, 900]);
        bokeh(c, 24, [520, 100, 380, 600], 50, ['#9fc47a', '#e8e090']);
      });
      books(c, [0, 520, 260], '#3a2418', ['#24483f', '#d9a848', '#e8dcc4', '#8a3428']);
      frond(c, '30,520 70,600 60,730', 46, '#3f7a48');
      lamp(c, 180, 210, '#24483f', '#ffe0a0');
    },
    before(c) {
      ground(c, 1110, '#b87c4a', '#7a4a28');
      // The rim is at 1150 - 88 = 1062, and the steam starts from 1050 or a little higher.
      cup(c, 690, 1150, '#f8f0e4');
      steam(c, 690, 1050);
    },
  },
  rooftop: {
    light: { key: '#ffe4d4', shade: '#8880c0', rim: '#ffc890' },
    behind(c) {
      backdrop(c, '#10184a', '#34388a', '#a85a98', '#f8a078');
      stars(c, 40, [0, 0, 900, 300]);
      city(c, 660, 330, '#56448c', '#ffd8c0');
      // Must follow the paler city, whose buildings would otherwise cover these.
      city(c, 790, 260, '#24205a', '#ffd48a');
      bokeh(c, 24, [0, 560, 900, 300], 28, ['#ffc46a', '#ff8fa8']);
      garland(c, '-20,90 300,170 920,50', 10, ['#ffd488']);
      garland(c, '-20,270 260,200 600,-10', 7, ['#ffd488']);
    },
  },
  autumn: {
    light: { key: '#ffe8c0', shade: '#b08878', rim: '#ffe0a0' },
    behind(c) {
      backdrop(c, '#f4c070', '#fff0c4', '#e8a860');
      ground(c, 740, '#d98a40', '#7a3418');
      avenue(c, '#4a2a1c', AUTUMN);
      // Comes last, so the light falls across trunks and leaves.
      beam(c, '760,60', '0,700 360,1100', '#fff8d8', 0.4);
    },
    // Two strips, 20 to 200 and 700 to 880, leave the middle free.
    before: (c) => [20, 700].forEach((x) => flakes(c, 6, [x, 380, 180, 800], 42, AUTUMN)),
  },
  blossom: {
    light: { key: '#fff4ec', shade: '#b898c0', rim: '#fff0f4' },
    behind(c) {
      backdrop(c, '#8fc4ec', '#d8ecf8', '#ffe8ec');
      hills(c, 700, 120, '#a8c8b0', '#7fb078');
      avenue(c, '#5a3c40', BLOSSOM);
    },
    before: (c) => [20, 680].forEach((x) => flakes(c, 10, [x, 380, 200, 800], 26, BLOSSOM)),
  },
  snow: {
    light: { key: '#fcf0ec', shade: '#90a0d8', rim: '#d8fff0' },
    behind(c) {
      backdrop(c, '#0e1c48', '#1f4478', '#6a98c0');
      stars(c, 70);
      // Glows 30 apart and 50 in reach merge into one band. It waves by 80 and climbs slowly to
      // the right: 230 at x 0, about 297 at 210 and 114 at 600, where the last green one stands.
      for (let x = 0; x < 920; x += 30) {
        c.glow(
          x,
          230 + Math.sin(x / 130) * 80 - x * 0.06,
          50,
          c.random(130, 210),
          x < 620 ? '#4ff0b0' : '#a080f0',
          0.28,
        );
      }
      mountains(c, 640, 190, '#a8c4e8', '#5f84b8');
      forest(c, 760, 160, '#1c3860');
      // Snowy ground hides the foot of the forest, and the flakes then fall in front of both.
      hills(c, 860, 60, '#dce8fc', '#9fb4e0');
      bokeh(c, 70, [0, 0, 900, 900], 7, ['#ffffff']);
    },
    before: (c) => bokeh(c, 26, [0, 700, 900, 500], 9, ['#ffffff']),
  },
  meadow: {
    light: { key: '#fff6dc', shade: '#a0a0a8', rim: '#fff8d0' },
    behind(c) {
      backdrop(c, '#4f9ce0', '#a8d8f0', '#fff4d0');
      orb(c, 750, 150, 40, '#fff8d0');
      clouds(c, 8, [0, 100, 900, 380], '#ffffff', 0.75);
      hills(c, 600, 120, '#7fb0a8', '#c8dca0');
      hills(c, 700, 90, '#a8c45a', '#4f8a3c');
      bokeh(c, 90, [0, 680, 900, 420], 13, ['#f0402c', '#ffffff', '#ffd84a']);
    },
    before(c) {
      for (const left of [0, 700]) {
        c.scatter(6, [left, 960, 200, 200], (x, y) => {
          // Runs to 1240, so the stem's lower end stays out of the picture.
          c.line(`${x},${y} ${x + 8},${y + 120} ${x},1240`, '#3f7a34', 5);
          [-14, 14].forEach((dx) => c.oval(x + dx, y - 4, 21, 24, '#d9301f'));
          c.oval(x, y + 6, 26, 19, '#f4502f');
          c.dot(x, y - 8, 7, '#2a1418');
        });
      }
    },
  },
  lake: {
    light: { key: '#f8e8e8', shade: '#7888c0', rim: '#c8e4ff' },
    behind(c) {
      backdrop(c, '#0c1438', '#1f3870', '#4f74a8');
      stars(c, 100);
      orb(c, 730, 220, 56, '#d0e4ff');
      clouds(c, 4, [300, 220, 600, 180], '#9fb8e8', 0.3);
      mountains(c, 590, 170, '#2c4478', '#3f6094');
      forest(c, 640, 80, '#14244a');
      // The forest is filled from 640 and the water from 650, which leaves a dark bank of 10
      // between them.
      water(c, 650, ['#345890', '#0c1838'], 730, '#e4f0ff');
      [20, 660].forEach((x) => sparks(c, 12, [x, 460, 220, 440], '#e8f07a'));
    },
  },
  festival: {
    light: { key: '#ffdcb8', shade: '#a070a0', rim: '#ffb860' },
    behind(c) {
      backdrop(c, '#1c1240', '#54245f', '#b8485a');
      bokeh(c, 60, [0, 200, 900, 700], 26, ['#ffb84a', '#ff7a5a', '#ffe0a0']);
      // Small lanterns come first and the two largest last, so these hang in front.
      [
        [60, 420, 30],
        [290, 110, 30],
        [470, 70, 26],
        [630, 130, 34],
        [850, 480, 32],
        [160, 240, 56],
        [760, 300, 60],
      ].forEach(([x = 0, y = 0, radius = 0], index) =>
        lantern(c, x, y, radius, index % 2 ? '#f0502f' : '#f8a02c'),
      );
    },
  },
  rainyEvening: {
    light: { key: '#ffe0c0', shade: '#9080a0', rim: '#a8d0f0' },
    behind(c) {
      backdrop(c, '#3a2830', '#5a3c3c');
      windowOn(c, [130, 50, 640, 720], '#2a1c20', 'flat', () => {
        backdrop(c, '#1c3454', '#3f6488', '#6a88a4');
        forest(c, 720, 240, '#2a4868');
        bokeh(c, 20, [130, 420, 640, 340], 26, ['#ffd48a', '#a8d8ff']);
        rain(c, 110, [130, 40, 640, 720], '#e4f0ff');
      });
      // Curtains overlap the window, which starts at 130: the cloth is 190 wide at 260 and narrows
      // to 84 at the tie.
      curtain(c, '#b8783f');
      curtain(c, '#b8783f', true);
      garland(c, '120,40 300,110 450,60! 600,110 780,40', 11, ['#ffd488']);
      c.rect([0, 770, 900, 24], '#3a2418');
      // Both candles stand on 770, where the window ends and the sill begins.
      candle(c, 150, 770, 80);
      candle(c, 186, 770, 48);
    },
  },
} satisfies Record<string, Place>;
