/*
 * Draws the two pictures for empty lists as SVG markup and has them saved as PNG files. The inks
 * are defined at the head of each picture, and the shapes refer to them by id, so a shape only
 * finds its colour inside a picture that starts with them.
 */
import { gradient, HEART } from './icon.mjs';
import { BRAND, savePicture } from './studio.mjs';

// Both stand on the light and on the dark background: mid tones only, no paper white, no ink.
const inks =
  gradient('brand', '#c93af0', '#7657ff') +
  gradient('soft', '#d98bf5', '#a594ff') +
  gradient('rose', BRAND.peach, BRAND.blush);

/**
 * The star reaches from -1 to 1, so `size` is half its width: 26 draws it 52 units wide around (x,
 * y).
 */
const sparkle = (x, y, size, ink = 'soft') =>
  `<path d="M0-1C.12-.3.3-.12 1 0C.3.12.12.3 0 1C-.12.3-.3.12-1 0C-.3-.12-.12-.3 0-1Z"
    transform="translate(${x} ${y}) scale(${size})" fill="url(#${ink})" />`;

/**
 * Transforms apply from the right: the card is lifted first, then turned, so the cards fan out
 * around the shared pivot at (256, 420). With turn 0 and lift 176 its centre lies at (256, 244).
 */
const card = (turn, lift, attributes) =>
  `<rect x="-92" y="-130" width="184" height="260" rx="28"
    transform="translate(256 420) rotate(${turn}) translate(0 ${-lift})" ${attributes} />`;

/** The deck is dealt out: its last card is an empty place. */
const noCards = `${inks}
  ${card(-20, 160, 'fill="url(#soft)" opacity=".35"')}
  ${card(20, 160, 'fill="url(#soft)" opacity=".35"')}
  ${card(0, 176, 'fill="url(#brand)"')}
  <rect x="182" y="132" width="148" height="224" rx="16" fill="none" stroke="#fff" stroke-opacity=".45"
    stroke-width="4" stroke-linecap="round" stroke-dasharray="2 14" />
  <path d="${HEART}" transform="translate(256 246) scale(1.15)" fill="url(#rose)" />
  ${sparkle(96, 130, 26)}${sparkle(420, 104, 34, 'rose')}${sparkle(376, 58, 14)}`;

/**
 * The last two subpaths are the eyes. They are holes only because the mask is filled with the
 * even-odd rule.
 */
const MASK = `M0-30C-32-66-98-88-152-76C-184-68-200-50-203-26C-200 26-172 78-110 88C-62 94-32 66-15 32
  C-9 20 9 20 15 32C32 66 62 94 110 88C172 78 200 26 203-26C200-50 184-68 152-76C98-88 32-66 0-30Z
  M-154-6C-132-36-82-38-48 4C-78 30-130 28-154-6ZM154-6C132-36 82-38 48 4C78 30 130 28 154-6Z`;

/** Someone to be for an evening. */
const noPersonas = `${inks}
  <g fill="none" stroke="url(#soft)" stroke-width="9" stroke-linecap="round">
    <path d="M62 236C28 268 30 316 62 340C90 362 74 400 50 412" />
    <path d="M450 236C484 268 482 316 450 340C422 362 438 400 462 412" />
  </g>
  <path d="${MASK}" transform="translate(256 256)" fill="url(#brand)" fill-rule="evenodd" />
  <path d="${HEART}" transform="translate(256 178) scale(.62)" fill="url(#rose)" />
  ${sparkle(256, 96, 34, 'rose')}${sparkle(196, 120, 15)}${sparkle(316, 120, 15)}`;

/**
 * Both pictures use the same page, so the second waits until the first is saved.
 */
export async function makeEmptyStates(page) {
  await savePicture(page, 'illustrations/empty-states/no-cards.png', 600, noCards);
  await savePicture(page, 'illustrations/empty-states/no-personas.png', 480, noPersonas);
}
