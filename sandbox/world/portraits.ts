import { category } from './categories';
import type { Character, Look } from './characters';

const WIDTH = 900;
const HEIGHT = 1200;

/** Every character has a picture in each mood: another face, light and shirt. */
const MOODS = [
  { mouth: 'happy01', light: { x: 640, y: 430, r: 360 }, shirt: '#2d2a3e' },
  { mouth: 'happy05', light: { x: 230, y: 330, r: 270 }, shirt: '#f6f0e6' },
  { mouth: 'happy02', light: { x: 450, y: 900, r: 560 }, shirt: '#9c3f52' },
] as const;

export const PICTURES_EACH = MOODS.length;

const variant = (number: number) => [`variant${String(number).padStart(2, '0')}`] as never[];

/** A feature that the look leaves out stays away instead of being drawn by chance. */
const optional = (name: string, number?: number) => ({
  [`${name}Probability`]: number ? 100 : 0,
  ...(number && { [name]: variant(number) }),
});

async function drawHead(look: Look, mouth: (typeof MOODS)[number]['mouth']): Promise<string> {
  // Loaded with the first picture: drawing needs a while to start.
  const [{ createAvatar }, { lorelei }] = await Promise.all([
    import('@dicebear/core'),
    import('@dicebear/collection'),
  ]);
  return createAvatar(lorelei, {
    size: 980,
    skinColor: [look.skin],
    hairColor: [look.hairColor],
    mouth: [mouth],
    hair: variant(look.hair),
    eyes: variant(look.eyes),
    eyebrows: variant(look.brows),
    head: variant(look.head ?? 1),
    nose: variant(look.nose ?? 1),
    ...optional('glasses', look.glasses),
    ...optional('beard', look.beard),
    ...optional('earrings', look.earrings),
    ...optional('freckles'),
    ...optional('hairAccessories'),
  }).toString();
}

export async function drawPortrait(
  { look, categories }: Character,
  picture: number,
  size: { width?: number; height?: number },
): Promise<string> {
  const mood = MOODS[picture % MOODS.length] ?? MOODS[0];
  const { colors } = category(categories[picture % categories.length] ?? categories[0]);
  const { x, y, r } = mood.light;
  const scale = Math.min((size.width ?? WIDTH) / WIDTH, (size.height ?? HEIGHT) / HEIGHT);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${Math.round(WIDTH * scale)}" height="${Math.round(HEIGHT * scale)}" viewBox="0 0 ${WIDTH} ${HEIGHT}">
  <linearGradient id="sky" x2="0.3" y2="1">
    <stop stop-color="${colors[0]}"/><stop offset="1" stop-color="${colors[1]}"/>
  </linearGradient>
  <rect width="${WIDTH}" height="${HEIGHT}" fill="url(#sky)"/>
  <circle cx="${x}" cy="${y}" r="${r}" fill="#fff" opacity="0.22"/>
  <circle cx="${x}" cy="${y}" r="${r * 0.72}" fill="#fff" opacity="0.16"/>
  <path d="M70 1200C60 900 200 830 345 795L605 795C750 830 870 900 860 1200Z" fill="${mood.shirt}"/>
  <g transform="translate(9 55) scale(0.9)">${await drawHead(look, mood.mouth)}</g>
</svg>`;
}

/** The picture without its face. */
export const drawVeiled: typeof drawPortrait = async (...wanted) =>
  (await drawPortrait(...wanted)).replace(
    /<g transform="translate\(9 55\)[^]*$/,
    '<circle cx="460" cy="520" r="250" opacity="0.3"/></svg>',
  );
