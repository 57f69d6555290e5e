/*
 * Paints the open-air scenes that stand behind a sitter. Each entry pairs a light, made of three
 * colours, with a painter that works on the canvas it is given. The painters go from the sky
 * through the distance to the foreground; later paint covers earlier, so the order of calls is the
 * depth of the picture. They build on shared helpers for sky, land and lights and add objects of
 * their own. Positions run to about 900 across and 1200 down, and some shapes go past the edge.
 */
import type { Canvas } from '../Canvas';
import type { Place } from '../types';

import { beam, bokeh, fire, sparks } from './lights';
import {
  backdrop,
  birds,
  city,
  clouds,
  forest,
  ground,
  hills,
  mountains,
  orb,
  pine,
  sparkle,
  stars,
  water,
} from './outdoors';

function floodlight(c: Canvas, x: number, y: number): void {
  c.line(`${x},${y} ${x},800`, '#141c34', 9);
  c.glow(x, y, 260, 240, '#e8f4ff', 0.6);
  c.rect([x - 58, y - 38, 116, 76], '#8f9cc0', 1, 6);
  for (let bulb = 0; bulb < 6; bulb++) {
    // Three columns and two rows, 36 and 34 apart: bulb 4 falls in column 1 of row 1, so it sits
    // at x, y + 17.
    c.dot(x - 36 + (bulb % 3) * 36, y - 17 + Math.floor(bulb / 3) * 34, 14, '#ffffff');
  }
  sparkle(c, x - 36, y - 17, 44, '#ffffff');
}

/**
 * Drawn around 0,0, so that the caller can place, shrink and tilt it as one.
 */
function helicopter(c: Canvas): void {
  c.brush('-210,-74 210,-82', '#2a2c40', 8, 0.7);
  c.line('0,-76 0,-40', '#2a2c40', 9);
  c.shape(
    '-104,14 -70,-34 10,-46 74,-22! 200,-20! 222,-62! 234,-60! 222,2! 80,20! 20,46 -70,44',
    '#d9342c',
  );
  c.shape('-98,6! -68,-28 -26,-36! -28,6!', '#cfe8f8');
  c.rect([-12, -28, 42, 34], '#cfe8f8', 1, 6);
  c.line('-92,24 60,20', '#fff4e8', 8);
  c.line('-90,62 -70,70! 56,70', '#2a2c40', 6);
  [-44, 22].forEach((x) => c.line(`${x},46 ${x},70`, '#2a2c40', 5));
}

/** Work under the open sky. */
export const FIELDS = {
  lighthouse: {
    light: { key: '#ffe8d0', shade: '#8090b8', rim: '#ffe2a0' },
    // The satisfies at the end checks each entry as a Place and gives c its type here, while the
    // scene names stay known as keys.
    behind(c) {
      backdrop(c, '#14304f', '#2f6480', '#8fa8a8', '#f4c090');
      stars(c, 40, [0, 0, 900, 260]);
      clouds(c, 6, [0, 380, 900, 260], '#ffd8b8', 0.4);
      water(c, 690, ['#4a7f90', '#10283f'], 130, '#ffd8a8');
      // Starts at the lamp, 730,232, and is painted before the tower and the lamp so that both
      // stand in front of it.
      beam(c, '730,232', '-100,20 -100,330', '#fff0c0', 0.75);
      c.shape('540,1200! 580,740 660,668 800,650 900,620! 900,1200!', '#16283a');
      const tower = '694,270! 766,270! 790,680! 670,680!';
      c.shape(tower, c.fade('670,0 790,0', '#f4e8dc', '#8f94ac'));
      // The bands are wider than the tower, and the clip trims them to its sloping sides.
      c.within(tower, () => [350, 510].forEach((y) => c.rect([660, y, 140, 78], '#b03a34', 0.9)));
      orb(c, 730, 232, 27, '#ffe090');
      c.polygon('688,202 730,160 772,202', '#1c2438');
      [700, 760].forEach((x) => c.line(`${x},200 ${x},266`, '#1c2438', 5));
      c.rect([678, 260, 104, 14], '#1c2438');
      birds(c, 4, [90, 380, 170, 160], '#1c3048');
      clouds(c, 4, [0, 690, 900, 90], '#e8ecec', 0.35);
    },
  },
  ambulance: {
    light: { key: '#ffeedc', shade: '#8890c0', rim: '#8fc4ff' },
    behind(c) {
      backdrop(c, '#1c2c5c', '#5a6aa8', '#f0a890', '#ffd8a0');
      clouds(c, 5, [0, 160, 900, 260], '#ffc8b0', 0.4);
      orb(c, 170, 520, 36, '#ffd090');
      city(c, 640, 260, '#6a649c', '#ffe8c0');
      city(c, 760, 220, '#34386c', '#ffd48a');
      ground(c, 840, '#2a2c4c', '#12142a');
      // Runs to x 980, past the edge at 900, so the vehicle is cut off there.
      c.rect([600, 420, 380, 470], c.fade('600,0 900,0', '#e8ecf4', '#a0a8cc'), 1, 36);
      c.rect([600, 690, 300, 48], '#e0522c');
      c.rect([680, 480, 170, 170], '#24407c', 1, 18);
      // Both bars share the middle of the dark panel behind them, 765,565, so moving one means
      // moving all three.
      c.rect([749, 510, 32, 110], '#ffffff');
      c.rect([710, 549, 110, 32], '#ffffff');
      c.glow(700, 400, 240, 200, '#3f8aff', 0.7);
      c.rect([650, 390, 100, 30], '#b8dcff', 1, 10);
      c.rect([770, 390, 100, 30], '#ff6a5a', 1, 10);
      bokeh(c, 12, [0, 600, 300, 220], 26, ['#ffd48a', '#ff7a6a']);
    },
  },
  observatory: {
    light: { key: '#f8e8e4', shade: '#8078c0', rim: '#a8c4ff' },
    behind(c) {
      backdrop(c, '#0a0c2c', '#1f1f5f', '#4a3484', '#a85a8a');
      // The band of glow and stars is laid out level around 0,0 and then turned by -32 as one
      // piece.
      c.at(
        450,
        300,
        () => {
          c.glow(0, 0, 720, 190, '#7a6ae0', 0.65);
          c.glow(60, 0, 560, 80, '#ffc8e8', 0.5);
          stars(c, 120, [-600, -90, 1200, 180]);
        },
        { angle: -32 },
      );
      stars(c, 110);
      const constellation = '110,300! 160,220! 230,240! 262,150! 190,110!';
      // The sparkles that follow sit on three of these corners, so both have to change together.
      c.line(constellation, '#c8d4ff', 1.5, 0.5);
      sparkle(c, 160, 220, 18, '#ffffff');
      sparkle(c, 262, 150, 13, '#ffffff');
      sparkle(c, 110, 300, 11, '#ffffff');
      mountains(c, 740, 130, '#241c50', '#14102f');
      // A whole disc: the walls painted later, from y 600 down, hide its lower half.
      c.dot(770, 600, 140, c.fade('630,480 900,640', '#c8ccf0', '#4a4888'));
      c.polygon('716,470 770,460 790,600 724,600', '#ffc880');
      c.polygon('744,596 764,432 806,438 776,598', '#eceefc');
      c.polygon('756,440 760,408 816,416 812,448', '#34306c');
      c.rect([622, 600, 300, 600], c.fade('622,0 900,0', '#6a68a8', '#24224f'));
      c.rect([612, 592, 300, 16], '#1c1a40');
    },
  },
  pitch: {
    light: { key: '#fff4dc', shade: '#90a0b0', rim: '#fff0c0' },
    behind(c) {
      backdrop(c, '#5f8fb4', '#b8d0d4', '#f8e8c0');
      orb(c, 760, 170, 34, '#fff4d0');
      clouds(c, 8, [0, 60, 900, 320], '#ffffff', 0.6);
      hills(c, 520, 190, '#7a7fa4', '#c0c8c4');
      hills(c, 620, 140, '#6a7f5c', '#a8b484');
      forest(c, 690, 70, '#34543f');
      ground(c, 700, '#7fac4f', '#2f5f30');
      c.line('0,790 900,750', '#ffffff', 5, 0.7);
      // The posts come after the ground, as they end at y 770, within the grass that starts at
      // 700.
      [110, 230].forEach((x) => c.line(`${x},200 ${x},770`, '#fbfbf4', 11));
      c.line('110,570 230,570', '#fbfbf4', 10);
      birds(c, 3, [660, 280, 150, 100], '#4a5a70');
    },
  },
  stadium: {
    light: { key: '#fff4e0', shade: '#a088b0', rim: '#fff4d0' },
    behind(c) {
      backdrop(c, '#3a3c9c', '#c0609c', '#ffa868', '#ffd890');
      clouds(c, 5, [0, 200, 900, 220], '#ffd0b0', 0.4);
      // The poles run down to y 800 and rely on the stand and the ground, painted later, to hide
      // their feet.
      floodlight(c, 160, 190);
      floodlight(c, 750, 230);
      c.shape(
        '0,450! 450,530 900,470! 900,800! 0,800!',
        c.fade('0,450 0,760', '#2a2458', '#56387c'),
      );
      bokeh(c, 130, [0, 520, 900, 190], 9, ['#ffd060', '#ff8fb8', '#ffffff', '#6fe0d8']);
      ground(c, 730, '#e0603c', '#8a2c20');
      // The gaps widen from 40 to 130 and the strokes from 2 to about 12.7, which makes the lanes
      // seem to come nearer.
      [750, 790, 850, 940, 1070].forEach((y) =>
        c.line(`0,${y + 30} 450,${y} 900,${y + 14}`, '#fff4e8', (y - 690) / 30, 0.85),
      );
    },
  },
  helipad: {
    light: { key: '#fff2dc', shade: '#90a0c8', rim: '#fff0d0' },
    behind(c) {
      backdrop(c, '#2f6fb8', '#8fc0e4', '#ffe4c4');
      clouds(c, 6, [0, 120, 900, 320], '#ffffff', 0.55);
      mountains(c, 600, 270, '#c8d4f0', '#8fa4d0');
      mountains(c, 730, 170, '#4f689c', '#34487c');
      c.at(690, 150, () => helicopter(c), { scale: 0.72, angle: -8 });
      ground(c, 830, '#4a5468', '#1f2434');
      c.line('140,400 140,830', '#e8ecf0', 6);
      c.polygon('142,404 30,440 30,462 142,456', '#f0642c');
      // The corners lie on the tapering edges of the shape below: at x 104 those are at about y
      // 416 and 458.
      c.polygon('104,416 68,428 68,460 104,458', '#ffffff');
    },
  },
  valley: {
    light: { key: '#fff0c8', shade: '#90a098', rim: '#ffe8a0' },
    behind(c) {
      backdrop(c, '#7fb8b8', '#f4e8b8', '#ffd48a');
      orb(c, 720, 290, 44, '#fff0b8');
      mountains(c, 520, 190, '#8fb0a8', '#e4dcb0');
      forest(c, 610, 110, '#8fac84');
      forest(c, 730, 170, '#4f7f5c');
      // Shares its start with the orb at 720,290, so the two have to move together.
      beam(c, '720,290', '0,620 0,900', '#fff4c8', 0.4);
      pine(c, 890, 1200, 1000, '#24503c');
      c.rect([0, 0, 64, 1200], '#3f2c20');
      c.brush('0,430 130,396 290,400', '#3f2c20', 26, 1, 0.2);
      // The body's foot is at a local y of 56, so from 340 it reaches y 396, where the branch
      // passes.
      c.at(170, 340, () => {
        c.shape('0,-52 34,-66! 38,-20 34,26 0,56 -34,26 -38,-20 -34,-66!', '#7a5434');
        c.oval(0, 20, 20, 28, '#c9a678');
        c.twice(() => {
          c.dot(15, -28, 15, '#ecd8b0');
          c.dot(14, -28, 6.5, '#241408');
        });
        c.polygon('-4,-22 4,-22 0,-8', '#e8a030');
      });
      sparks(c, 14, [80, 420, 760, 380], '#fff0a8');
    },
  },
  cliff: {
    light: { key: '#ffecd8', shade: '#9098c0', rim: '#ffd8b0' },
    behind(c) {
      backdrop(c, '#3f74b0', '#a0b8dc', '#ffc8b0', '#ffe4c0');
      orb(c, 740, 400, 36, '#ffe0b0');
      mountains(c, 600, 220, '#8a88bc', '#f4d0c4');
      // Painted between the two ranges, so that the near one stands in front of the mist and the
      // far one behind it.
      clouds(c, 8, [200, 600, 700, 90], '#ffffff', 0.7);
      mountains(c, 820, 160, '#4f5a8c', '#2c3860');
      birds(c, 3, [640, 170, 180, 120], '#34406c');
      c.polygon(
        '0,0 250,0 214,130 246,230 190,380 222,520 170,700 230,1200 0,1200',
        c.fade('0,0 250,0', '#5a3f44', '#c98a64'),
      );
      // Each crack opens from a corner of the rock's edge, 214,130, 190,380 or 222,520, so
      // reshaping that edge means moving the cracks.
      for (const crack of [
        '214,130 120,190 60,170 130,214',
        '190,380 90,420 30,520 110,444',
        '222,520 140,560 100,680 160,580',
      ]) {
        c.polygon(crack, '#3a2430', 0.4);
      }
      c.line('150,0 136,290! 160,560 110,900 60,1220', '#3fd0c8', 7);
      c.loop('130,270 146,274 148,312 132,316', '#f4d04a', 5);
    },
  },
  camp: {
    light: { key: '#ffd8b0', shade: '#7880a8', rim: '#a8d0e8' },
    behind(c) {
      backdrop(c, '#0e1c30', '#1f4458', '#4a7f80');
      stars(c, 80);
      orb(c, 720, 210, 92, '#cfe8e4');
      // Needs the bright orb behind it to show as a silhouette, so it comes after it and almost
      // shares its centre.
      c.at(716, 220, () =>
        c.shape(
          '-112,-12! -88,-30! -80,-44! -72,-28! -44,-6 -22,-6! -34,-56! -6,-104! 20,-70 74,-70! 48,-46 58,-26! 30,-20 28,2! 70,22 128,4! 76,38 14,28 -4,44! -14,24! -52,12 -80,-10',
          '#12242f',
        ),
      );
      mountains(c, 620, 230, '#24485a', '#3f6f74');
      forest(c, 770, 190, '#10282f');
      c.polygon('620,860 790,590 980,860', '#8a6a48');
      c.polygon('750,860 790,620 840,860', '#2a1c14');
      fire(c, 90, 850, 1.2);
      sparks(c, 26, [20, 240, 260, 480], '#ff9a3a');
    },
  },
} satisfies Record<string, Place>;
