import { PERSONALITY_TRAITS } from '../traits';

export interface Point {
  x: number;
  y: number;
}

/** In a square of side `size`, this far from the centre. Axis 0 points up. */
export function pointOn(size: number, axis: number, distance: number): Point {
  const angle = (2 * Math.PI * axis) / PERSONALITY_TRAITS.length - Math.PI / 2;
  return { x: size / 2 + distance * Math.cos(angle), y: size / 2 + distance * Math.sin(angle) };
}

export const ring = (size: number, distance: number): Point[] =>
  PERSONALITY_TRAITS.map((_, axis) => pointOn(size, axis, distance));

export const outline = (points: Point[]): string => points.map(({ x, y }) => `${x},${y}`).join(' ');

/** The place of a square box that is centred on the point. */
export const boxAround = ({ x, y }: Point, side: number) =>
  ({
    position: 'absolute',
    start: x - side / 2,
    top: y - side / 2,
    width: side,
    height: side,
    alignItems: 'center',
    justifyContent: 'center',
  }) as const;
