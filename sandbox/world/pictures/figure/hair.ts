/*
 * Paints hair in layers around the head. A cut from CUTS lists pieces of three kinds, sheets of
 * strands, clouds of curls and plaits, and each goes to its own painter. The hair behind belongs
 * under the body and face, the shadow on the face, and the front hair over both. Sheets work on
 * guides, lines from root to tip, and blend neighbours to get the locks between them. Strands and
 * curls draw on the canvas's random numbers, so they vary within the limits set here.
 */
import type { Canvas } from '../Canvas';
import { brighter, mix, under } from '../colours';
import type { Curve, Point } from '../curves';
import { along, between, blend, pointsOf, shifted, symmetric } from '../curves';
import type { Sitter } from '../types';

import type { Cloud, Piece, Plait, Sheet } from './hairstyles';
import { CUTS } from './hairstyles';
import { tonesOf } from './tones';

const CAP = symmetric(
  '0,-149 54,-140 92,-108 104,-54 102,-10 99,22! 95,24! 91,-20 81,-48 76,-76 48,-88 0,-90',
);

function hairTones({ hair, light }: Sitter) {
  const { base } = tonesOf(hair[1], light);
  const shadow = under(base, mix('#b8a498', light.shade, 0.25));
  return {
    base,
    shadow,
    deep: under(shadow, '#b0a0a0'),
    lit: brighter(base, 0.13),
    shine: mix(brighter(base, 0.6), light.key, 0.1),
    rim: mix(light.rim, base, 0.25),
  };
}

type HairTones = ReturnType<typeof hairTones>;

function guidesOf({ guides, wave }: Sheet): Point[][] {
  // Waves need extra points to bend. The swing is nil above y -110 and full from y 30, so hair
  // lies flat on the crown. With wave 6, a point at y 30 goes about 5.7 outwards, away from x 0 on
  // either side.
  return guides.map((guide) =>
    wave
      ? along(guide, pointsOf(guide).length + 5).map(({ x, y }) => ({
          x: x + Math.sign(x) * wave * Math.sin(y / 24) * Math.min(1, Math.max(0, y + 110) / 140),
          y,
        }))
      : pointsOf(guide),
  );
}

/** The lock that runs at a share of the way from a sheet's first guide to its last. */
function lockAt(guides: Point[][], share: number): Point[] {
  // With four guides, a share of 0.5 gives place 1.5, halfway between guides 1 and 2. The cap of
  // 0.999 keeps the next guide in range, and there must be at least two guides.
  const place = Math.max(0, Math.min(0.999, share)) * (guides.length - 1);
  return blend(guides[Math.floor(place)]!, guides[Math.floor(place) + 1]!, place % 1);
}

function massOf(sheet: Sheet): Point[] {
  // The solid mass stops short of the tips, at 86 per cent by default, and the loose locks reach
  // on past it. It uses no random numbers, so paintHairShadow gets the same outline that
  // paintSheet fills.
  const solid = 1 - (sheet.ragged ?? 0.14);
  const guides = guidesOf(sheet).map((guide) => along(guide, guide.length, 0, solid));
  const ends = (index: number) => guides.slice(1, -1).map((guide) => guide.at(index)!);
  const outline = between(guides[0]!, guides.at(-1)!);
  outline.splice(guides[0]!.length, 0, ...ends(-1));
  return [...outline, ...ends(0).reverse()];
}

function paintSheet(c: Canvas, sheet: Sheet, hair: HairTones): void {
  const { ragged = 0.14 } = sheet;
  const guides = guidesOf(sheet);
  // Locks are blended from any two neighbours but measured by the first guide, so all guides of a
  // sheet need the same number of points.
  const detail = guides[0]!.length;
  const [first, last] = [guides[0]!, guides.at(-1)!].map((guide) => along(guide, 5)[3]!);
  const breadth = Math.hypot(first!.x - last!.x, first!.y - last!.y);
  // A breadth of 90 makes 10 locks and one of 40 makes 8; a wisp of 10 gets 2, each 6.5 thick.
  const count = Math.ceil(Math.max(breadth / 9, breadth > 16 ? 8 : 2));
  const thickness = Math.min(24, breadth * 0.45 + 2);
  const body = c.fade('-90,-150 130,190', hair.lit, hair.base, hair.base, hair.shadow);

  c.shape(massOf(sheet), hair.shadow);
  for (let index = 0; index < count; index++) {
    const lock = lockAt(guides, (index + c.random(0.3, 0.7)) / count);
    const tip = lock.at(-1)!;
    lock[detail - 1] = { x: tip.x + c.random(-40, 40) * ragged, y: tip.y };
    const spine = along(lock, detail, 0, 1 - c.random(0, ragged * 0.7));
    c.brush(spine, body, thickness, 1, 0.55);
    c.brush(shifted(spine, 2, 1), hair.deep, c.random(1.5, 4), 0.6, c.random(0.3, 0.8));
  }
  for (let index = 0; index < count * 2; index++) {
    const lock = lockAt(guides, c.random(0.1, 0.92));
    // The sheen lies in a band across the crown, and again on the lengths.
    const middle =
      (index % 3 === 2 && detail > 5 ? c.random(0.5, 0.75) : Math.min(0.42, 1.9 / detail)) +
      c.random(-0.04, 0.04);
    const reach = c.random(0.5, 1.1) / Math.max(detail, 5);
    const sheen = along(lock, 4, Math.max(0, middle - reach), middle + reach);
    c.brush(sheen, hair.shine, c.random(1.5, 5), c.random(0.2, 0.55));
  }
  const edge = guides.at(-1)!;
  if (edge.some(({ x }) => x > 104) && breadth > 16) {
    c.brush(along(edge, detail + 3, 0.1, 0.85), hair.rim, 3.4, 0.7, 0.4);
  }
}

function isInside({ x, y }: Point, outline: Point[]): boolean {
  // Counts the edges that a line to the right of the point crosses; an odd number means inside.
  // Index -1 joins the first point to the last. Level edges drop out before the division, so it
  // never divides by zero.
  const crossings = outline.filter((a, index) => {
    const b = outline.at(index - 1)!;
    return a.y > y !== b.y > y && x < a.x + ((b.x - a.x) * (y - a.y)) / (b.y - a.y);
  });
  return crossings.length % 2 === 1;
}

function curlAt(c: Canvas, x: number, y: number, radius: number): Curve {
  const start = c.random(2.2, 4.2);
  return [0, 1, 2, 3].map((step) => {
    const [angle, reach] = [start + step * 0.95, radius * (1 - step * 0.1)];
    return { x: x + Math.cos(angle) * reach, y: y + Math.sin(angle) * reach };
  });
}

function paintCloud(c: Canvas, { outline, curl }: Cloud, hair: HairTones): void {
  const points = pointsOf(outline);
  const edge = along([...points, points[0]!], Math.round((points.length * 52) / curl)).map(
    (point) => ({ ...point, radius: curl * c.random(0.6, 1) }),
  );
  for (const { x, y, radius } of edge.filter(
    (point) => point.x > 60 && !isInside({ x: point.x + 12, y: point.y - 6 }, points),
  )) {
    c.dot(x + 2.5, y - 1.5, radius, hair.rim, 0.7);
  }
  c.shape(outline, hair.shadow);
  edge.forEach(({ x, y, radius }) =>
    c.dot(x, y, radius, mix(hair.shadow, hair.base, c.random(0, 0.8))),
  );
  const centres: Point[] = edge.filter((_, index) => index % 3 === 0);
  c.scatter(Math.round(140000 / curl ** 2), [-180, -270, 360, 500], (x, y) => {
    // Keeps curls off the middle, |x| up to 80 from y -80 down, where the face shows. A curl of 20
    // makes 350 tries.
    if (isInside({ x, y }, points) && (Math.abs(x) > 80 || y < -80)) {
      centres.push({ x, y });
    }
  });
  for (const { x, y } of centres) {
    const tone = c.pick(
      x < 30 ? [hair.lit, hair.shine, hair.deep] : [hair.base, hair.lit, hair.deep],
    );
    c.brush(curlAt(c, x, y, curl * 0.75), tone, curl * 0.26, 0.65);
  }
}

function paintPlait(c: Canvas, { spine }: Plait, hair: HairTones): void {
  const links = along(spine, 15, 0, 0.86);
  const end = links.at(-1)!;
  c.brush(shifted('0,-10 2,34 -8,78', end.x, end.y), hair.base, 28, 1, 0.55);
  // The lowest link goes first, so that each overlaps the one below. Reversing changes the array
  // itself, which is why the end is read before.
  links.reverse().forEach(({ x, y }, index) => {
    const reach = (index % 2 ? 1 : -1) * (14 + index * 0.8);
    const link = `${x + reach},${y - 34} ${x + reach * 0.65},${y - 6} ${x - reach * 0.35},${y + 16}`;
    c.brush(link, hair.deep, 23 + index);
    c.brush(link, hair.base, 18 + index);
    c.brush(along(link, 3, 0.2, 0.8), hair.shine, 4, 0.5);
  });
}

function paintPieces(c: Canvas, pieces: Piece[], hair: HairTones): void {
  for (const piece of pieces) {
    if ('guides' in piece) {
      paintSheet(c, piece, hair);
    } else if ('curl' in piece) {
      paintCloud(c, piece, hair);
    } else {
      paintPlait(c, piece, hair);
    }
  }
}

export function paintHairBehind(c: Canvas, sitter: Sitter): void {
  const { nape, behind = [] } = CUTS[sitter.hair[0]];
  const hair = hairTones(sitter);
  if (nape) {
    c.shape(nape, hair.deep);
  }
  paintPieces(c, behind, hair);
}

export function paintHairShadow(c: Canvas, sitter: Sitter, colour: string): void {
  for (const piece of CUTS[sitter.hair[0]].front) {
    if ('guides' in piece) {
      c.shape(shifted(massOf(piece), 1, 11), colour, 0.55);
    } else if ('curl' in piece) {
      c.shape(shifted(piece.outline, 1, piece.curl + 6), colour, 0.5);
    }
  }
}

export function paintHair(c: Canvas, sitter: Sitter): void {
  const { cap, front } = CUTS[sitter.hair[0]];
  const hair = hairTones(sitter);
  // A cap below 1 thins towards the ears: 0.3 gives an opacity of 0.5 at the third stop and 0.3 at
  // the last, so skin shows through.
  if (cap) {
    c.shape(
      CAP,
      c.fade(
        '0,-150 0,24',
        hair.base,
        hair.shadow,
        [hair.shadow, (0.4 + cap) / 1.4],
        [hair.shadow, cap],
      ),
    );
    c.glow(-30, -122, 52, 20, hair.shine, 0.35);
    c.within(CAP, () =>
      c.scatter(150, [-104, -150, 208, 90], (x, y) => c.dot(x, y, 1.3, hair.shine, 0.3)),
    );
    c.brush(CAP.slice(0, 5), hair.rim, 4.5, 0.8);
  }
  paintPieces(c, front, hair);
}
