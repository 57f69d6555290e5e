/*
 * Holds indoor and night scenes, each with light colours, a `behind` painter and an optional
 * `before`, all written for a canvas 900 wide. Rooms are painted from the back wall forward, and
 * what lies outside a framed window comes from the callback given to `windowOn`, in canvas
 * coordinates. Objects that tilt are drawn upright around (0, 0), and `at` then places and turns
 * them.
 */
import { symmetric } from '../curves';
import type { Place } from '../types';

import { books, bottles, bricks, chandelier, curtain, picture, planks, windowOn } from './indoors';
import { beam, bokeh, candle, garland, lamp, neon, sparks } from './lights';
import {
  backdrop,
  city,
  clouds,
  flakes,
  frond,
  ground,
  orb,
  rain,
  sparkle,
  stars,
} from './outdoors';

/** Rooms of music, books and the night. */
export const STAGES = {
  studio: {
    light: { key: '#ffe8e4', shade: '#9080c8', rim: '#ff9ac0' },
    behind(c) {
      backdrop(c, '#1a1640', '#3f2f78', '#b0588f');
      city(c, 640, 300, '#3a2c6c', '#ffc8e0');
      c.polygon('726,640 734,270 740,150 746,270 754,640', '#2a2058');
      c.rect([718, 262, 44, 34], '#ffc8e0', 0.9, 10);
      city(c, 760, 240, '#241c50', '#ffe0a0');
      bokeh(c, 36, [0, 380, 900, 440], 30, ['#ff8fb8', '#ffd08a', '#8fb8ff']);
      // Drops start by 800 and fall at most 50, so the floor from 850 lies just below them.
      rain(c, 80, [0, 0, 900, 800], '#dcd4ff');
      ground(c, 850, '#1c1634', '#0e0a1c');
      c.rect([0, 0, 900, 60], '#120e28');
      c.glow(190, 150, 220, 170, '#ff3a4a', 0.55);
      c.rect([110, 60, 160, 124], '#1a1024', 1, 14);
      c.rect([122, 114, 136, 58], '#f0384a', 1, 9);
      // Bars are centred on 143 whatever their level: 38 runs from 124 to 162, inside the red
      // panel from 114 to 172.
      [10, 24, 38, 20, 32, 14, 26].forEach((level, bar) =>
        c.rect([138 + bar * 16, 143 - level / 2, 8, level], '#fff0ea', 1, 4),
      );
    },
    before(c) {
      // The arm comes first, so the body painted next can cover its end.
      c.line('-10,1130! 120,1010! 170,870', '#5a5470', 16);
      c.at(
        200,
        800,
        () => {
          c.rect(
            [-46, -100, 92, 200],
            c.fade('-46,0 46,0', '#5a5668', '#d8d4e4', '#3a3648'),
            1,
            46,
          );
          [-70, -52, -34, -16].forEach((y) => c.line(`-34,${y} 34,${y}`, '#1c1826', 5, 0.6));
          c.rect([-52, 6, 104, 22], '#1c1826', 1, 6);
        },
        { angle: 24 },
      );
    },
  },
  saleroom: {
    light: { key: '#fff0d8', shade: '#a07880', rim: '#ffdc98' },
    behind(c) {
      backdrop(c, '#3a0e1a', '#7a1f2e', '#4a121e');
      planks(c, '#1c040a');
      c.glow(450, 380, 520, 520, '#e8905a', 0.4);
      // Drawn around the centre of the frame, (160, 430). The ground inside reaches 98 to each
      // side, which the beam's last point just touches.
      picture(c, [50, 290, 220, 280], '#c99a3c', '#1c2c4a', () => {
        beam(c, '-36,46', '40,-116 98,-50', '#ffe8b8', 0.9);
        sparkle(c, -36, 46, 26, '#fff4d8');
      });
      c.rect([670, 600, 140, 600], c.fade('670,0 810,0', '#e8dcc8', '#9a8478'));
      c.rect([654, 584, 172, 24], '#f0e6d4');
      c.glow(740, 520, 150, 130, '#ffd070', 0.5);
      c.polygon('690,584 674,490 710,530 740,466 770,530 806,490 790,584', '#eec04f');
      [712, 740, 768].forEach((x) => c.dot(x, 562, 7, '#b3162c'));
      sparkle(c, 742, 466, 22, '#fff4d8');
      // `chandelier` hands over the tips: for x 190 these are 90, 142, 238 and 290, each at 124,
      // where the candles stand.
      [190, 720].forEach((x) => chandelier(c, x, 110, (cx, cy) => candle(c, cx, cy, 34)));
    },
  },
  ballroom: {
    light: { key: '#fcece4', shade: '#7888b8', rim: '#b8d8ff' },
    behind(c) {
      backdrop(c, '#161e30', '#2c3c58', '#1c2438');
      // Three windows 230 wide with 65 between them leave 40 at either side.
      for (const x of [40, 335, 630]) {
        windowOn(c, [x, 90, 230, 680], '#121828', 'round', () => {
          backdrop(c, '#34507c', '#7f9fc4', '#4a668f');
          // Each view paints this moon at the same canvas position, so only the third window, from
          // 630 to 860, shows it. Its glow reaches left to 610, short of the second window's edge
          // at 565.
          orb(c, 790, 280, 30, '#dcecff');
          rain(c, 40, [x, 90, 230, 660], '#eaf4ff');
        });
      }
      beam(c, '800,260', '0,900 560,1200', '#bcd8ff', 0.25);
      ground(c, 830, '#2c3850', '#10141f');
      chandelier(c, 170, 190, (x, y) => candle(c, x, y, 40));
    },
    before(c) {
      c.at(
        720,
        1120,
        () => {
          // Written as half an outline from top to bottom; `symmetric` adds the other half.
          c.shape(
            symmetric('0,-170 66,-150 80,-90 74,-56! 52,-20 62,24! 92,40 100,110 0,176'),
            c.radial(['#e0903c', '#b85c20', '#5a240e']),
          );
          c.polygon('-11,-370 11,-370 19,-40 -19,-40', '#1a1214');
          c.line('0,-370 0,-420', '#7a3814', 22);
          c.dot(0, -432, 19, '#9a4c1c');
          c.twice(() => {
            c.line('34,-14 30,20 42,60', '#2a1208', 5);
            c.line('12,-390 30,-392', '#1a1214', 9);
            c.line('4,-370 9,90', '#e8e0d0', 1.4);
          });
        },
        { angle: 10 },
      );
    },
  },
  library: {
    light: { key: '#f0ecff', shade: '#8478c8', rim: '#c8dcff' },
    behind(c) {
      backdrop(c, '#12103a', '#2a2468', '#1a1648');
      // Seven rows from 130 to 1030. With 150 between them, books of up to 112 fit beneath the
      // board above, which is 14 thick.
      for (let y = 130; y < 1100; y += 150) {
        [-20, 670].forEach((left) =>
          books(c, [left, y, 260], '#0e0c2a', [
            '#3f3488',
            '#2a4a8a',
            '#5f3a80',
            '#24285f',
            '#7a64b0',
          ]),
        );
      }
      // Follows the shelves, whose left row ends at 240, so the frame at 235 lies over them.
      windowOn(c, [235, 40, 430, 900], '#0e0c2a', 'round', () => {
        backdrop(c, '#24348a', '#5f6fd0', '#3a3a94');
        stars(c, 60);
        orb(c, 560, 190, 84, '#c8d4ff');
      });
      for (const [x, y, angle] of [
        [170, 330, -18],
        [740, 480, 16],
        [130, 640, 10],
      ] as const) {
        c.glow(x, y - 10, 130, 110, '#ffe2a0', 0.6);
        c.at(
          x,
          y,
          () =>
            c.twice(() =>
              c.shape(
                '0,-20! 26,-36 62,-32! 62,20! 26,16 0,32!',
                c.fade('-62,0 62,0', '#fff8e4', '#d9c49a', '#fff8e4'),
              ),
            ),
          { angle },
        );
      }
    },
    before: (c) => [40, 690].forEach((x) => sparks(c, 14, [x, 100, 170, 1000], '#ffe2a0')),
  },
  study: {
    light: { key: '#ffe4c0', shade: '#80889c', rim: '#9fd0dc' },
    behind(c) {
      backdrop(c, '#1c1a18', '#3f3426', '#241c16');
      [160, 310, 460].forEach((y) =>
        books(c, [-10, y, 400], '#17110c', ['#6a2a22', '#2f4038', '#7a5a2c', '#2a2c3a']),
      );
      windowOn(c, [520, 70, 390, 680], '#14100c', 'flat', () => {
        backdrop(c, '#16303c', '#3f6f7c', '#24444f');
        city(c, 620, 330, '#1a343f', '#ffd48a', [500, 900]);
        rain(c, 70, [520, 60, 380, 680], '#d8f0f8');
        // Seven slats of 17 with gaps of 13, from 80 down to 277. Inside the view and after the
        // rain, they hang in front of the weather yet behind the window's frame.
        for (let y = 80; y < 290; y += 30) {
          c.rect([520, y, 390, 17], '#14100c', 0.85);
        }
      });
      ground(c, 800, '#5a3a20', '#1c120a');
      c.glow(150, 680, 300, 240, '#ffc060', 0.65);
      // The foot stands at 800, where the ground begins, and the shade, painted next, covers the
      // stem's upper end.
      c.line('150,620 150,800', '#c9a050', 10);
      c.shape(
        '60,640! 76,590 150,576 224,590 240,640!',
        c.fade('0,576 0,640', '#14603f', '#4fc080'),
      );
      c.line('62,641 238,641', '#ffeab8', 5);
    },
  },
  jazzClub: {
    light: { key: '#ffe8cc', shade: '#8080c0', rim: '#8fc8ff' },
    behind(c) {
      backdrop(c, '#101840', '#24408a', '#141c48');
      // Tall, narrow dark glows every 62 read as folds in a curtain.
      for (let x = 20; x < 900; x += 62) {
        c.glow(x, 400, 22, 900, '#060a24', 0.7);
      }
      c.glow(450, 420, 400, 440, '#5f9aff', 0.6);
      beam(c, '60,-40', '240,1000 760,760', '#ffd898', 0.45);
      beam(c, '860,-40', '160,760 640,1000', '#8fc8ff', 0.4);
      neon(
        c,
        '690,350 662,344 660,368 690,364 696,340! 696,230! 790,206! 790,316! 760,316 758,342 786,338 790,316',
        '#ffb84a',
      );
      bottles(c, [0, 560, 250], '#080c24', ['#d9902c', '#8a4a1c', '#3f8a7a']);
      bokeh(c, 18, [0, 560, 900, 260], 28, ['#ffc46a', '#7ab0ff']);
    },
    before(c) {
      c.at(
        0,
        1130,
        () => {
          // The slab runs from -40 to 1000, beyond the canvas, so that the tilt bares no corner at
          // the sides.
          c.rect([-40, -44, 1040, 260], '#0a0a14');
          c.rect([-40, -44, 1040, 4], '#8fc8ff', 0.6);
          for (let key = 0; key < 20; key++) {
            c.rect([key * 48 - 20, 0, 45, 200], '#ece6dc', 1, 3);
            // A black key straddles the gap to the left of `key`. For key 1 it covers 13 to 40,
            // centred on 26.5, the middle of the gap from 25 to 28. In every seven white keys the
            // first and the fourth have none on their left.
            if (key % 7 !== 0 && key % 7 !== 3) {
              c.rect([key * 48 - 35, -2, 27, 72], '#14121c', 1, 3);
            }
          }
        },
        { angle: -5 },
      );
    },
  },
  danceHall: {
    light: { key: '#ffe8c8', shade: '#b07890', rim: '#ffd070' },
    behind(c) {
      backdrop(c, '#0f5a64', '#1c8a88', '#14585f');
      bricks(c, '#bff0d8');
      for (const x of [-70, 290, 650]) {
        windowOn(c, [x, 150, 320, 800], '#f4dcae', 'round', () => {
          backdrop(c, '#8a2a78', '#f0605a', '#ffc060');
          clouds(c, 3, [x, 250, 320, 300], '#ffd0a0');
          // Starts 10 outside the right side of its window and leans in, so the cut end stays
          // hidden.
          frond(c, `${x + 330},620 ${x + 230},430 ${x + 70},400`, 90, '#5a1c4a');
        });
      }
      ground(c, 940, '#a8502c', '#4a1c14');
      garland(c, '-20,60 220,170 480,130 920,20', 11, ['#ffd060', '#ff7a6a']);
      garland(c, '-20,250 400,90 700,200 920,190', 11, ['#ffd060', '#fff0c0']);
    },
  },
  street: {
    light: { key: '#ffe8d4', shade: '#9878c0', rim: '#ffc46a' },
    behind(c) {
      backdrop(c, '#241458', '#8a3490', '#f08a5a');
      city(c, 660, 340, '#56246e', '#ffd48a');
      curtain(c, '#b8243f');
      curtain(c, '#b8243f', true);
      garland(c, '-20,40 450,130 920,40', 12, ['#ffd060']);
      flakes(c, 50, [60, 100, 780, 700], 14, ['#ffd060', '#6fe8e0', '#ff8fb8']);
      for (const [x, y, angle] of [
        [190, 300, -24],
        [130, 470, -50],
        [200, 630, 14],
        [720, 260, 20],
        [770, 430, 48],
        [700, 600, -12],
      ] as const) {
        c.at(
          x,
          y,
          () => {
            c.rect([-36, -52, 72, 104], '#fdf6ec', 1, 8);
            // The sign of the angle also picks the suit: -24 gives a heart, 14 a diamond.
            c.shape(
              symmetric(angle < 0 ? '0,-10! 12,-19 20,-5 0,22!' : '0,-24! 17,0! 0,24!'),
              '#d9283c',
            );
          },
          { angle },
        );
        // Outside `at`, so it keeps its place up and to the right whatever the tilt: the card at
        // 190, 300 gets it at 238, 240.
        sparkle(c, x + 48, y - 60, 16, '#ffe8a8');
      }
    },
  },
  bar: {
    light: { key: '#ffe0bc', shade: '#987080', rim: '#ffc070' },
    behind(c) {
      backdrop(c, '#14201e', '#2a4038', '#1a1c18');
      // Goes before the bottles, whose cover of 0.9 lets a little of it through.
      c.glow(450, 480, 640, 420, '#f0a040', 0.55);
      // A row of 920 takes 20 bottles, the last starting at 882, and the board's end lies past the
      // canvas.
      [380, 540, 700].forEach((y) =>
        bottles(c, [0, y, 920], '#1c120c', ['#c9782c', '#7a3a1c', '#3f7a54', '#d9b86a']),
      );
      ground(c, 860, '#4a2a18', '#160c08');
      [170, 730].forEach((x) => lamp(c, x, 160, '#b8903c', '#ffd890'));
      bokeh(c, 22, [0, 200, 900, 640], 34, ['#ffc46a']);
    },
  },
} satisfies Record<string, Place>;
