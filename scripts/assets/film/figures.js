/*
 * Draws a man or a woman in profile against the sun. The outlines are points that become smooth
 * paths once, when the module loads, and later frames reuse them. A figure is painted in layers
 * inside its own outline: dark skin, light along the edge, fine inner lines, perhaps an earring,
 * and last a shade over the shoulders. The order matters, since the light is added to what lies
 * beneath and the shade has to cover it.
 */
import { alpha, BLUSH, glow, MAGENTA, NIGHT, PEACH, placed } from './stage.js';

/* Two people in profile, looking to the right, in units of a thousandth of their height. */
// prettier-ignore
const PEOPLE = {
  men: {
    body: [
      [600, 206], [622, 246], [634, 298], [641, 344], [647, 376], [633, 408], [652, 448], [677, 488],
      [700, 518], [690, 536], [664, 544], [667, 564], [679, 579], [666, 594], [676, 610], [669, 630],
      [657, 648], [667, 674], [667, 704], [645, 731], [604, 745], [552, 757], [514, 782], [498, 822],
      [503, 858], [500, 900], [530, 948], [620, 990], [730, 1044], [806, 1150], [860, 1500],
      [860, 2400], [-140, 2400], [-140, 1500], [-70, 1150], [20, 1030], [130, 965], [206, 905],
      [240, 825], [244, 745], [226, 670], [196, 585], [176, 490], [170, 385], [186, 285], [228, 196],
      [300, 126], [392, 84], [486, 66], [566, 74], [624, 104], [630, 140], [604, 164],
    ],
    lines: [
      [[602, 200], [540, 182], [456, 196], [380, 244], [330, 320]],
      [[614, 160], [540, 140], [440, 146], [344, 190], [276, 272]],
      [[604, 122], [510, 106], [400, 120], [300, 168]],
      [[572, 214], [524, 250], [494, 310], [476, 376], [446, 430]],
      [[362, 440], [352, 396], [384, 378], [410, 404], [402, 452], [382, 488], [366, 512], [356, 486]],
      [[404, 560], [416, 640], [462, 704], [540, 744]],
    ],
  },
  women: {
    body: [
      [560, 214], [592, 252], [611, 304], [619, 350], [620, 384], [609, 414], [627, 450], [652, 482],
      [676, 503], [669, 521], [646, 531], [650, 551], [664, 567], [652, 583], [663, 599], [656, 619],
      [642, 636], [649, 660], [648, 688], [627, 713], [586, 725], [532, 736], [488, 764], [464, 816],
      [458, 876], [466, 936], [512, 984], [600, 1020], [680, 1084], [722, 1200], [750, 1500],
      [750, 2400], [-60, 2400], [-60, 1500], [-40, 1230], [30, 1090], [130, 1010], [216, 950],
      [256, 870], [262, 780], [244, 706], [206, 668], [140, 678], [74, 644], [46, 574], [66, 500],
      [128, 456], [150, 420], [148, 340], [176, 248], [240, 168], [332, 118], [430, 108], [512, 142],
    ],
    lines: [
      [[560, 216], [500, 236], [420, 300], [330, 400], [240, 480], [160, 520]],
      [[552, 190], [450, 200], [340, 270], [250, 380], [170, 470]],
      [[516, 150], [400, 160], [290, 220], [210, 320], [160, 430]],
      [[470, 262], [462, 340], [444, 410], [380, 470], [280, 530], [190, 580]],
      [[196, 520], [130, 500], [84, 550], [104, 620], [166, 630], [190, 580], [150, 550]],
      [[392, 470], [414, 500], [398, 540], [376, 556]],
    ],
    earring: [384, 574],
  },
};

/** A smooth curve through all points. */
function curve(points, isClosed) {
  // Each piece runs between two neighbouring points and takes its direction from the points around
  // them, so pieces meet without a corner. Needs at least one point.
  const path = new Path2D();
  const last = points.length - 1;
  // A closed curve wraps around: index -1 is the last point. An open one repeats its end points,
  // so the first and last pieces have a neighbour to lean on.
  const at = (i) =>
    isClosed ? points[(i + points.length) % points.length] : points[Math.min(last, Math.max(0, i))];
  path.moveTo(...points[0]);
  // The array only sets the number of pieces; the points are read by index. Five points give five
  // pieces when closed, but four when open.
  (isClosed ? points : points.slice(1)).forEach((_, i) => {
    const from = points[i];
    const [before, to, after] = [at(i - 1), at(i + 1), at(i + 2)];
    // A sixth of the way between the neighbours: with x at 0, 60 and 120, the handle leaving 60
    // lies at 60 + 120 / 6 = 80, a third of the way to the next point.
    path.bezierCurveTo(
      from[0] + (to[0] - before[0]) / 6,
      from[1] + (to[1] - before[1]) / 6,
      to[0] - (after[0] - from[0]) / 6,
      to[1] - (after[1] - from[1]) / 6,
      ...to,
    );
  });
  return path;
}

/**
 * An earring stays undefined for someone without one, which is how the drawing knows to skip it.
 */
const FIGURES = Object.fromEntries(
  Object.entries(PEOPLE).map(([who, { body, lines, earring }]) => [
    who,
    { body: curve(body, true), lines: lines.map((line) => curve(line, false)), earring },
  ]),
);

/** Widths, blurs and strengths of the light along the outline, from its spill to its sharp edge. */
const EDGES = [
  [90, 40, 0.5],
  [26, 12, 0.6],
  [6, 1.5, 0.9],
];

/** Someone against the light: dark, with a warm edge where the sun reaches the face. */
export function figure(ctx, who, place) {
  const { body, lines, earring } = FIGURES[who];
  placed(ctx, place, () => {
    // A stroke lies half on either side of its path. The clip keeps the inner half, so the widest
    // one, 90, reaches 45 units into the body and none of it spills onto the sky. The clip ends
    // with `placed`.
    ctx.clip(body);
    const skin = ctx.createLinearGradient(150, 200, 700, 700);
    skin.addColorStop(0, '#170a36');
    skin.addColorStop(1, '#3a0f5c');
    ctx.fillStyle = skin;
    ctx.fill(body);

    // Runs from the back of the head to the face. Left of 330 the faint magenta carries on, right
    // of 690 the full peach.
    const light = ctx.createLinearGradient(330, 0, 690, 0);
    light.addColorStop(0, alpha(MAGENTA, 0.3));
    light.addColorStop(0.6, alpha(BLUSH, 0.7));
    light.addColorStop(1, PEACH);
    ctx.strokeStyle = light;
    ctx.lineCap = 'round';
    // Adds colours instead of covering them, so the three strokes build up to the brightest light
    // at the outline, where they overlap.
    ctx.globalCompositeOperation = 'lighter';
    for (const [width, blur, strength] of EDGES) {
      // Gives each stroke its own opacity and takes the filter back afterwards, so the inner lines
      // stay sharp. The scale is negative for a mirrored figure, hence the absolute value: at 0.5
      // on a canvas scaled by 4/3, a blur of 40 becomes about 26.7 pixels.
      placed(ctx, { opacity: strength }, () => {
        // A filter measures in pixels of the canvas, whatever the scale.
        ctx.filter = `blur(${blur * Math.abs(ctx.getTransform().a)}px)`;
        ctx.lineWidth = width;
        ctx.stroke(body);
      });
    }
    // Still uses the gradient and the adding mode from above, so the lines fade towards the back
    // too.
    placed(ctx, { opacity: 0.3 }, () => {
      ctx.lineWidth = 5;
      lines.forEach((line) => ctx.stroke(line));
    });
    if (earring) {
      glow(ctx, ...earring, 44, BLUSH, 0.5);
      glow(ctx, ...earring, 9, '#ffffff', 1);
    }

    // The light comes from the sun beside the face and doesn't reach the shoulders.
    ctx.globalCompositeOperation = 'source-over';
    // Clear at 800, nearly opaque from 1180 down. The mode had to be reset first: added as light,
    // this dark colour could not darken anything. The rectangle is wider than the body and the
    // clip trims it.
    const shade = ctx.createLinearGradient(0, 800, 0, 1180);
    shade.addColorStop(0, alpha(NIGHT, 0));
    shade.addColorStop(1, alpha(NIGHT, 0.92));
    ctx.fillStyle = shade;
    ctx.fillRect(-200, 800, 1200, 1700);
  });
}
