/*
 * Seven workplaces painted as scenery for portraits, each with the three light colours that go
 * with it. A scene is laid down from back to front: backdrop and wall first, then furniture and
 * lights, since later strokes cover earlier ones. The figure is painted after behind and before
 * the optional before, so a counter, sparks or leaves drawn there end up in front of the person.
 * Coordinates are those of the whole picture, 900 wide and 1200 high, while the small drawing
 * functions at the top work around an origin that c.at puts in place.
 */
import type { Canvas } from '../Canvas';
import { symmetric } from '../curves';
import type { Place } from '../types';

import { bottles, bricks, picture, planks, shelf, windowOn } from './indoors';
import { beam, bokeh, fire, lamp, lantern, neon, sparks, steam } from './lights';
import { backdrop, frond, ground, hills, orb, rain } from './outdoors';

/**
 * Drawn around a point in the upper part of the body: the neck reaches 390 up and the body 150
 * down. The body has to come first, as the neck, sound hole, bridge and strings all lie on it.
 */
function guitar(c: Canvas, wood: string): void {
  c.shape(
    symmetric('0,-110 56,-96 68,-50 54,0 86,60 76,124 0,150'),
    c.radial([wood, wood, '#7a3a16']),
  );
  c.rect([-12, -330, 24, 290], '#3a2014');
  c.rect([-18, -390, 36, 66], '#56301a', 1, 6);
  c.dot(0, -22, 27, '#24120c');
  c.ring(0, -22, 33, '#56301a', 5);
  c.rect([-36, 66, 72, 14], '#3a2014', 1, 3);
  // The strings spread towards the bridge: the outermost start at -7 and 8 and arrive at -9.8 and
  // 11.2, ending at 72, within the bridge that spans 66 to 80.
  [-7, -2, 3, 8].forEach((x) => c.line(`${x},-340 ${x * 1.4},72`, '#f4e4c4', 1, 0.7));
}

function loaves(c: Canvas, left: number, y: number): void {
  shelf(c, [left, y, 290], '#8a5630', (x) => {
    c.at(x + 44, y, () => {
      c.shape(
        '-42,0! -38,-30 0,-52 38,-30 42,0!',
        c.fade('0,-52 0,0', c.pick(['#e8a854', '#d08a3c']), '#9a5422'),
      );
      [-20, 0, 20].forEach((cut) =>
        c.brush(`${cut - 8},-20 ${cut},-33 ${cut + 10},-40`, '#fbe6b8', 7),
      );
    });
    // A loaf covers 84, from x + 2 to x + 86, so the number handed back to shelf is 8 more than
    // that.
    return 92;
  });
}

/**
 * The origin lies on the line between the two axles, halfway along. Wheels come first, so that
 * fork, frame, engine and tank overlap them.
 */
function motorcycle(c: Canvas): void {
  for (const x of [-150, 150]) {
    c.ring(x, 0, 70, '#131216', 26);
    c.ring(x, 0, 52, '#9aa0ac', 5);
    c.dot(x, 0, 14, '#9aa0ac');
  }
  c.line('-150,0! -84,-176! -40,-196', '#c4c9d4', 10);
  c.line('-70,-110! -30,20! 150,0! 70,-100', '#2a2830', 16);
  c.rect([-44, -76, 100, 80], '#6a6e7a', 1, 16);
  c.shape('-84,-120 -40,-152 30,-134 50,-100! -70,-92!', '#d9342c');
  c.line('50,-112 170,-118', '#1a181c', 24);
  orb(c, -122, -140, 20, '#ffe2a0');
}

/** Where things are made by hand. */
export const TRADES = {
  workshop: {
    light: { key: '#ffe2b8', shade: '#b07a68', rim: '#ffd28a' },
    behind(c) {
      backdrop(c, '#7a4022', '#c47c3c', '#8a4a26');
      planks(c, '#3a1a0c');
      windowOn(c, [600, 90, 280, 560], '#4a2412', 'round', () => {
        backdrop(c, '#f9c27a', '#ffe8b4', '#ffd08a');
        hills(c, 520, 110, '#d98a5c', '#f4b878');
        // Roofs in scene coordinates, like the window itself: they end at 880 and 650, which are
        // its right edge (600 + 280) and its lower edge (90 + 560).
        c.polygon(
          '700,650 700,440 712,440 712,424 730,424 730,440 748,440 748,424 766,424 766,490 880,490 880,650',
          '#b8643c',
        );
      });
      beam(c, '860,160', '-60,560 300,1200', '#ffe6b0', 0.4);
      c.at(170, 440, () => guitar(c, '#f2b862'), { angle: -3 });
      // At 0.85 the body reaches about 73 to each side of 10, so the left edge of the picture cuts
      // it and it stops just short of the first guitar, which begins near 84.
      c.at(10, 380, () => guitar(c, '#d9803a'), { scale: 0.85 });
      sparks(c, 22, [200, 60, 600, 700], '#ffd890');
    },
  },
  bakery: {
    light: { key: '#fff0d4', shade: '#c09a88', rim: '#fff0c0' },
    behind(c) {
      backdrop(c, '#5f9a94', '#a8cfbc', '#f0dcb4');
      bricks(c, '#ffffff');
      // Six shelves of 290: the left ones end at 280 and the right ones start at 630, which leaves
      // the middle free for the figure. Both columns run past the edges of the picture, to -10 and
      // 920.
      [330, 490, 650].forEach((y) => [-10, 630].forEach((left) => loaves(c, left, y)));
      ground(c, 860, '#b87c48', '#6a3e22');
      lamp(c, 190, 150, '#c9642c', '#ffe2a0');
      lamp(c, 710, 150, '#c9642c', '#ffe2a0');
      bokeh(c, 30, [0, 100, 900, 700], 7, ['#ffffff']);
    },
  },
  noodleBar: {
    light: { key: '#ffdcbc', shade: '#9a7088', rim: '#ff9a6a' },
    behind(c) {
      backdrop(c, '#24141c', '#5a2a24', '#3a1c1c');
      planks(c, '#0c0608');
      c.rect([600, 150, 300, 640], c.fade('0,150 0,790', '#14284a', '#2a5f7c'));
      bokeh(c, 26, [640, 360, 260, 380], 26, ['#5fe0e8', '#ff7ab0', '#ffd27a']);
      rain(c, 36, [610, 150, 290, 580], '#cfe8ff');
      // Six panels, 150 apart and 144 wide, so a gap of 6 shows between neighbours. The ring sits
      // at x + 75, the middle of a panel.
      for (let x = 0; x < 900; x += 150) {
        c.rect([x + 3, 0, 144, 140], '#1f2c54');
        c.ring(x + 75, 76, 26, '#e8e0d0', 5, 0.7);
      }
      bottles(c, [0, 640, 280], '#8a5630', ['#3f7a4a', '#8a4a1c', '#d9cfb4']);
      lantern(c, 175, 300, 68, '#f0402a');
      lantern(c, 735, 235, 50, '#f0402a');
    },
    before(c) {
      ground(c, 1130, '#a8703c', '#5a3418');
      c.oval(720, 1176, 110, 16, '#000000', 0.3);
      c.oval(720, 1040, 150, 34, '#f0d8a0');
      c.line('640,1040 850,930', '#5a2c18', 7);
      c.line('660,1046 868,952', '#5a2c18', 7);
      // The front of the bowl goes on after the oval of its contents. That oval reaches down to
      // 1074, and the rim dips only to 1068 in the middle, so the bowl covers its lower edge.
      c.shape(
        '566,1040! 720,1068 874,1040! 836,1130 770,1178! 670,1178! 604,1130',
        c.fade('570,0 870,0', '#c9342c', '#6a1818'),
      );
      steam(c, 720, 1020);
    },
  },
  garage: {
    light: { key: '#ffe6d4', shade: '#7a84b0', rim: '#6fe8f0' },
    behind(c) {
      backdrop(c, '#14242c', '#24505a', '#1a2c34');
      bricks(c, '#8fd0d0');
      c.rect([20, 260, 250, 300], '#0e1a20', 0.55, 8);
      // Each tool is 24 shorter than the one to its left, so the shafts end at 500, 476, 452 and
      // 428, with the ring always 14 below. The dark rectangle must come last: it cuts the notch
      // into the round head.
      [70, 120, 170, 220].forEach((x, index) => {
        c.line(`${x},330 ${x},${500 - index * 24}`, '#a8b4c0', 11);
        c.ring(x, 514 - index * 24, 11, '#a8b4c0', 8);
        c.dot(x, 318, 20, '#a8b4c0');
        c.rect([x - 7, 296, 14, 24], '#16303a');
      });
      c.glow(730, 250, 300, 300, '#30d0e0', 0.35);
      neon(c, '770,110! 676,260! 736,256! 700,380! 806,216! 744,220! 770,110', '#3fe0ee');
      ground(c, 830, '#2a3238', '#101418');
      // At 1.45 the wheels stand at 682.5 and 1117.5, so the second is beyond the right edge and
      // only the front half is seen. The wheel's radius of 70 becomes 101.5, which puts its foot
      // at 831.5, just where the floor begins.
      c.at(900, 730, () => motorcycle(c), { scale: 1.45 });
      lamp(c, 160, 140, '#b8302c', '#ffd9a0');
    },
  },
  parlour: {
    light: { key: '#ffe0cc', shade: '#8a6898', rim: '#ff6a8a' },
    behind(c) {
      backdrop(c, '#1a101e', '#42203a', '#24121e');
      bricks(c, '#c0607a');
      // Unlike the view in windowOn, which uses scene coordinates, what hangs in a picture is laid
      // out around 0,0.
      picture(c, [90, 130, 170, 210], '#b8903c', '#e6d6b4', () =>
        c.twice(() => c.shape('0,-34 9,-20! 34,-34 60,-6! 30,-12 9,6! 18,58! 0,26!', '#22304a')),
      );
      picture(c, [70, 380, 170, 210], '#b8903c', '#e6d6b4', () => {
        frond(c, '0,76 4,30 0,-10', 34, '#2f5a3c');
        c.dot(0, -30, 32, '#b8242f');
        c.line('0,-30 8,-36 0,-44 -14,-32 0,-16 20,-28 14,-50', '#4a1018', 3);
      });
      c.glow(720, 290, 340, 360, '#ff3a6a', 0.4);
      neon(c, '720,370! 640,280 660,212 720,244! 780,212 800,280 720,370', '#ff4a78');
      bottles(c, [640, 640, 260], '#120a10', ['#d9342c', '#2f8f96', '#e8b42c', '#5a4ab8']);
    },
  },
  forge: {
    light: { key: '#ffd8b4', shade: '#8a6a80', rim: '#ffa040' },
    behind(c) {
      backdrop(c, '#14121c', '#3a2426', '#4a241a');
      planks(c, '#000000');
      c.glow(480, 170, 360, 240, '#c8602c', 0.5);
      c.rect([0, 40, 900, 40], '#1a1012');
      c.rect([30, 220, 230, 400], c.fade('0,220 0,620', '#56688f', '#2c3452'));
      // Bars at 30, 105, 180 and 255 divide the window into three panes. The blades below hang at
      // 70, 145 and 220, about the middle of each pane.
      [0, 1, 2, 3].forEach((bar) => c.rect([30 + bar * 75, 220, 6, 400], '#1a1012'));
      for (const x of [70, 145, 220]) {
        c.brush(`${x},300 ${x + 4},450 ${x - 8},610`, '#e4eaf4', 13, 1, 0.2);
        c.line(`${x - 3},250 ${x},322`, '#8a2a24', 15);
        c.oval(x, 326, 17, 5, '#d9a848');
      }
      c.shape('610,1200! 610,470 680,340 800,320 900,380! 900,1200!', '#241614');
      c.shape(
        '650,780! 654,520 760,420 866,520 870,780!',
        c.fade('0,420 0,780', '#5a1408', '#ff7a20'),
      );
      // The flames stand on the lower edge of the opening, at 780, and halfway between its sides,
      // 650 and 870.
      fire(c, 760, 780, 1.3);
      sparks(c, 40, [520, 80, 380, 620], '#ff9a3a');
    },
    // These begin at 700, where the area of the sparks behind ends (80 + 620), and are fewer, so
    // that they don't hide the figure.
    before: (c) => sparks(c, 12, [560, 700, 340, 480], '#ff9a3a'),
  },
  glasshouse: {
    light: { key: '#fffbe0', shade: '#8fa890', rim: '#f8ffc8' },
    behind(c) {
      backdrop(c, '#bfe4d4', '#eef4cc', '#8fbf8a');
      orb(c, 720, 130, 40, '#fffbd0');
      [230, 400, 570].forEach((radius) => c.ring(450, 520, radius, '#ffffff', 8, 0.7));
      // The ribs start from the centre of the rings, 450,520. The ground comes after both and
      // covers the lower part of the two larger rings.
      [-100, 170, 450, 730, 1000].forEach((x) => c.line(`450,520 ${x},0`, '#ffffff', 7, 0.7));
      ground(c, 760, '#4f8a5c', '#1c4a34');
      for (const flip of [false, true]) {
        // The second pass mirrors the plants from the right edge and sets them 50 lower, so the
        // two sides don't match exactly: a tip at 260,300 comes back at 640,350.
        c.at(
          flip ? 900 : 0,
          flip ? 50 : 0,
          () => {
            frond(c, '120,900 130,560 260,300', 110, '#8fc48a');
            frond(c, '-20,700 40,400 170,180', 110, '#5fa46e');
            frond(c, '-40,900 80,620 290,540', 110, '#2f7a50');
            frond(c, '60,-90 130,40 150,200', 60, '#3f8a58');
          },
          { flip },
        );
      }
    },
    // Both stems start below the lower edge and outside the sides, so no cut end shows.
    before(c) {
      frond(c, '-40,1260 30,1040 190,920', 120, '#1c5238');
      frond(c, '940,1300 860,1100 700,1030', 110, '#24603f');
    },
  },
} satisfies Record<string, Place>;
