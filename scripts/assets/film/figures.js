/* Two people in profile, looking to the right, in units of a thousandth of their height. */
const MAN = [
  [604, 196], [626, 240], [637, 296], [644, 344], [650, 378], [635, 410], [656, 450], [684, 492],
  [708, 520], [696, 539], [668, 546], [670, 566], [682, 580], [668, 594], [679, 610], [672, 630],
  [658, 648], [668, 672], [670, 702], [648, 730], [606, 744], [552, 756], [512, 782], [498, 822],
  [502, 856], [500, 900], [530, 948], [620, 990], [730, 1044], [806, 1150], [840, 1400],
  [-100, 1400], [-60, 1150], [30, 1030], [150, 960], [226, 900], [256, 820], [250, 740], [216, 670],
  [180, 590], [158, 490], [154, 380], [178, 270], [236, 178], [330, 116], [430, 78], [530, 62],
  [622, 84], [652, 122], [634, 158],
];
const WOMAN = [
  [574, 206], [604, 250], [620, 304], [627, 352], [627, 386], [615, 416], [634, 454], [660, 486],
  [684, 508], [676, 527], [652, 536], [656, 556], [670, 572], [657, 588], [668, 604], [660, 624],
  [645, 640], [651, 662], [651, 690], [630, 716], [588, 728], [536, 736], [494, 762], [470, 812],
  [464, 870], [470, 930], [510, 980], [600, 1018], [676, 1084], [712, 1200], [730, 1400],
  [60, 1400], [20, 1220], [70, 1110], [150, 1040], [120, 960], [150, 880], [108, 800], [130, 700],
  [96, 600], [118, 490], [112, 390], [140, 290], [200, 200], [290, 134], [390, 108], [480, 122],
  [540, 160],
];

/** A closed curve through all points. */
function outline(points) {
  const path = new Path2D();
  const at = (i) => points[(i + points.length) % points.length];
  path.moveTo(...points[0]);
  points.forEach((from, i) => {
    const [before, to, after] = [at(i - 1), at(i + 1), at(i + 2)];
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
const FIGURES = { men: outline(MAN), women: outline(WOMAN) };

/** Someone against the light: dark, with a warm edge where the sun reaches the face. */
function figure(ctx, who, place) {
  const body = FIGURES[who];
  placed(ctx, place, () => {
    const skin = ctx.createLinearGradient(150, 200, 700, 700);
    skin.addColorStop(0, '#170a36');
    skin.addColorStop(1, '#3a0f5c');
    ctx.fillStyle = skin;
    ctx.fill(body);

    ctx.clip(body);
    const edge = ctx.createLinearGradient(330, 0, 690, 0);
    edge.addColorStop(0, alpha(MAGENTA, 0.25));
    edge.addColorStop(0.6, alpha(BLUSH, 0.7));
    edge.addColorStop(1, alpha(PEACH, 1));
    ctx.strokeStyle = edge;
    ctx.globalCompositeOperation = 'lighter';
    for (const [width, blur, strength] of [[90, 40, 0.5], [26, 12, 0.6], [6, 1.5, 0.9]]) {
      ctx.save();
      ctx.globalAlpha *= strength;
      ctx.filter = `blur(${blur * place.scale}px)`;
      ctx.lineWidth = width;
      ctx.stroke(body);
      ctx.restore();
    }
  });
}
