import { brighter, mix, under } from '../colours';
import type { Light } from '../types';

export type Tones = ReturnType<typeof tonesOf>;

/** What becomes of a colour in a light. Shadows stay warm, or skin would look ill in them. */
export function tonesOf(colour: string, { key, shade }: Light) {
  const base = mix(colour, under(colour, key), 0.62);
  const shadow = under(base, mix('#c98f88', shade, 0.3));
  return {
    base,
    shadow,
    deep: under(shadow, '#96747a'),
    lit: mix(brighter(base, 0.3), key, 0.1),
  };
}
