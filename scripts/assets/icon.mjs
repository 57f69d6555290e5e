/*
 * Draws the app's icon pictures as SVG text and has savePicture turn each one into a PNG. The
 * pictures are put together by joining strings: gradients, a background of three stacked fills,
 * and the mark. A fill finds its gradient by id, so the definition has to be in the same string.
 * Everything is drawn on a square of 512 units, so the pixel size given to savePicture changes
 * only the resolution.
 */
import { BRAND, savePicture } from './studio.mjs';

export const HEART =
  'M0 40C-10 30-46 8-46-16C-46-32-34-42-22-42C-12-42-4-36 0-28C4-36 12-42 22-42C34-42 46-32 46-16C46 8 10 30 0 40Z';

/** The wordmark's first letter, signed with a heart. `scale` 1 fills two thirds of the width. */
const mark = (letter, heart, scale) => `
  <g transform="translate(256 256) scale(${scale}) translate(-190 129)">
    <text font-family="Wordmark" font-size="520" fill="${letter}">z</text>
    <path d="${HEART}" transform="translate(314 -46) scale(1.12)" fill="${heart}" />
  </g>`;

/**
 * The numbers are fractions of the filled shape: x 0.12 of a 512 wide square lies about 61 units
 * from the left. The outer stop repeats the colour at opacity 0, so the layers below show through.
 */
const glow = (id, x, y, radius, color) => `
  <radialGradient id="${id}" cx="${x}" cy="${y}" r="${radius}">
    <stop offset="0" stop-color="${color}" />
    <stop offset="1" stop-color="${color}" stop-opacity="0" />
  </radialGradient>`;

export const gradient = (id, from, to) => `
  <linearGradient id="${id}" x1="0" y1="0" x2="1" y2="1">
    <stop offset="0" stop-color="${from}" />
    <stop offset="1" stop-color="${to}" />
  </linearGradient>`;

const fill = (id) => `<rect width="512" height="512" fill="url(#${id})" />`;

const background = `
  <defs>
    ${gradient('brand', BRAND.magenta, BRAND.violet)}
    ${glow('dawn', 0.12, 0.08, 0.75, BRAND.blush)}
    ${glow('dusk', 0.95, 1, 0.8, '#2a1aa8')}
  </defs>
  ${fill('brand')}${fill('dawn')}${fill('dusk')}`;

const inks = gradient('paper', '#ffffff', '#f3e6ff') + gradient('rose', '#ffe3d6', '#ffa6cf');
const whiteMark = (scale) => inks + mark('url(#paper)', 'url(#rose)', scale);

export async function makeIcons(page) {
  // Android cuts the layers to a circle of 61 % and shifts them against each other.
  const LAYER = 0.72;
  await savePicture(page, 'icon/icon.png', 1024, background + whiteMark(1));
  await savePicture(page, 'icon/favicon.png', 64, background + whiteMark(1.12));
  await savePicture(page, 'icon/background.png', 512, background);
  await savePicture(page, 'icon/foreground.png', 512, whiteMark(LAYER));
  await savePicture(page, 'icon/monochrome.png', 512, mark('#fff', '#fff', LAYER));
  await savePicture(page, 'icon/notification.png', 96, mark('#fff', '#fff', 1.25));
  // The ids brand and rose get other colours here than above. That works because each picture
  // replaces the whole svg element of the one before.
  await savePicture(
    page,
    'icon/splash.png',
    1024,
    gradient('brand', '#c41ae8', '#6a4dff') +
      gradient('rose', BRAND.peach, BRAND.blush) +
      mark('url(#brand)', 'url(#rose)', LAYER),
  );
}
