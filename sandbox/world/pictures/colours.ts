import { lerp } from './curves';

const channels = (colour: string) =>
  [1, 3, 5].map((start) => parseInt(colour.slice(start, start + 2), 16));

function combine(one: string, other: string, rule: (a: number, b: number) => number): string {
  const others = channels(other);
  const digits = channels(one).map((value, index) =>
    Math.round(Math.min(255, rule(value, others[index]!)))
      .toString(16)
      .padStart(2, '0'),
  );
  return `#${digits.join('')}`;
}

export const mix = (one: string, other: string, share: number) =>
  combine(one, other, (a, b) => lerp(a, b, share));

/** A colour as seen in a light of another. */
export const under = (colour: string, light: string) =>
  combine(colour, light, (a, b) => (a * b) / 255);

/** Brighter without turning grey, which mixing with white would do to dark skin and hair. */
export const brighter = (colour: string, amount: number) =>
  combine(colour, colour, (value) => value + amount * (value * 0.6 + 50));
