export interface Point {
  x: number;
  y: number;
  corner?: boolean;
}

/** Points that a smooth line passes through. In writing: "0,0 40,10 80,0!", where "!" is a corner. */
export type Curve = string | Point[];

export const lerp = (from: number, to: number, share: number) => from + (to - from) * share;

export function pointsOf(curve: Curve): Point[] {
  if (typeof curve !== 'string') {
    return curve;
  }
  return curve.split(' ').map((word) => {
    const [x = 0, y = 0] = word.split(',').map(parseFloat);
    return { x, y, corner: word.endsWith('!') };
  });
}

export const reversed = (curve: Curve) => [...pointsOf(curve)].reverse();

export const shifted = (curve: Curve, dx: number, dy: number) =>
  pointsOf(curve).map((point) => ({ ...point, x: point.x + dx, y: point.y + dy }));

export const widened = (curve: Curve, factor: number) =>
  pointsOf(curve).map((point) => ({ ...point, x: point.x * factor }));

/** A whole shape from its right half, which runs from the top to the bottom. */
export const symmetric = (half: Curve) => [
  ...pointsOf(half),
  ...reversed(widened(half, -1)).filter(({ x }) => x !== 0),
];

const sharpEnds = (points: Point[]) =>
  points.map((point, index) =>
    index === 0 || index === points.length - 1 ? { ...point, corner: true } : point,
  );

/** The area between two lines that run the same way. */
export const between = (one: Curve, other: Curve) => [
  ...sharpEnds(pointsOf(one)),
  ...sharpEnds(reversed(other)),
];

/** A curve on its way to another with as many points. */
export function blend(from: Curve, to: Curve, share: number): Point[] {
  const targets = pointsOf(to);
  return pointsOf(from).map((point, index) => {
    const { x, y } = targets[index]!;
    return { ...point, x: lerp(point.x, x, share), y: lerp(point.y, y, share) };
  });
}

const distance = (a: Point, b: Point) => Math.hypot(b.x - a.x, b.y - a.y);

/** A step of some length from a point, the way that the line through it runs. */
function step(point: Point, before: Point, after: Point, length: number): Point {
  const scale = length / (distance(before, after) || 1);
  return { x: point.x + (after.x - before.x) * scale, y: point.y + (after.y - before.y) * scale };
}

type Bezier = [Point, Point, Point, Point];

function beziers(points: Point[], closed: boolean): Bezier[] {
  const count = points.length;
  const at = (index: number) =>
    points[closed ? (index + count) % count : Math.max(0, Math.min(count - 1, index))]!;
  return points.slice(closed ? 0 : 1).map((_, index) => {
    const [from, to] = [at(index), at(index + 1)];
    const reach = distance(from, to) * 0.35;
    return [
      from,
      step(from, from.corner ? from : at(index - 1), to, reach),
      step(to, from, to.corner ? to : at(index + 2), -reach),
      to,
    ];
  });
}

export const rounded = (value: number) => Math.round(value * 10) / 10;

/** Steps are shorter to write than places. They lead between rounded places, so no error adds up. */
const stepsFrom = (from: Point, ...targets: Point[]) =>
  targets
    .flatMap(({ x, y }) => [rounded(x) - rounded(from.x), rounded(y) - rounded(from.y)])
    .map(rounded)
    .join(' ')
    .replaceAll(' -', '-');

export function pathData(points: Point[], closed: boolean): string {
  const parts = beziers(points, closed).map(([from, ...rest]) =>
    from.corner && rest[2].corner ? `l${stepsFrom(from, rest[2])}` : `c${stepsFrom(from, ...rest)}`,
  );
  return `M${stepsFrom({ x: 0, y: 0 }, points[0]!)}${parts.join('')}${closed ? 'z' : ''}`;
}

/** So many points along a curve, or along the stretch between two shares of it. */
export function along(curve: Curve, count: number, from = 0, to = 1): Point[] {
  const parts = beziers(pointsOf(curve), false);
  return Array.from({ length: count }, (_, index) => {
    const place = lerp(from, to, index / (count - 1)) * parts.length;
    const part = Math.min(parts.length - 1, Math.floor(place));
    const [a, b, c, d] = parts[part]!;
    const t = place - part;
    const u = 1 - t;
    const on = (axis: 'x' | 'y') =>
      u ** 3 * a[axis] + 3 * u * t * (u * b[axis] + t * c[axis]) + t ** 3 * d[axis];
    return { x: on('x'), y: on('y') };
  });
}

/** The outline of a brush stroke: pointed at both ends, and widest at `peak` of its way. */
export function stroke(curve: Curve, width: number, peak: number): Point[] {
  const spine = along(curve, Math.max(5, pointsOf(curve).length));
  const edge = (side: number) =>
    spine.map((point, index) => {
      const share = index / (spine.length - 1);
      const swell = Math.sin(Math.PI * share ** (Math.log(0.5) / Math.log(peak)));
      const [before = point, after = point] = [spine[index - 1], spine[index + 1]];
      const ahead = step({ x: 0, y: 0 }, before, after, (side * swell * width) / 2);
      return { x: point.x - ahead.y, y: point.y + ahead.x };
    });
  return [...sharpEnds(edge(1)), ...reversed(edge(-1)).slice(1, -1)];
}
