import type { Character } from '../characters';
import { drawPortrait } from '../portraits';

import type { Upload } from './types';

export interface Scene {
  character: Character;
  /** The same number gives the same picture. */
  take: number;
  /** For a couple selfie: the player's photo, and in its caption the setting they wished for. */
  beside?: Upload;
}

/** The player's photo as a print that leans on the character's shoulder. */
const print = ({ type, bytes }: Upload) => `<g transform="translate(60 730) rotate(-7)">
  <rect x="8" y="12" width="380" height="450" rx="10" opacity="0.25"/>
  <rect width="380" height="450" rx="10" fill="#fffaf2"/>
  <image x="22" y="22" width="336" height="336" preserveAspectRatio="xMidYMid slice" href="data:${type};base64,${bytes.toString('base64')}"/>
  <path d="M190 428C140 396 164 366 190 390C216 366 240 396 190 428Z" fill="#e91e63"/>
</g>`;

/** Every picture that a character sends is painted here. */
export async function paintPicture(
  { character, take, beside }: Scene,
  size: { width?: number; height?: number },
): Promise<{ type: string; bytes: Buffer }> {
  const portrait = await drawPortrait(character, take, size);
  const picture = beside ? portrait.replace(/<\/svg>$/, `${print(beside)}</svg>`) : portrait;
  return { type: 'image/svg+xml', bytes: Buffer.from(picture) };
}
