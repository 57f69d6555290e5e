import type { Character } from '../characters';
import type { Size } from '../portraits';
import { drawCoupleSelfie, drawSelfie } from '../portraits';

import type { Message, Upload } from './types';
import { voiceOf } from './voices';

/** Every picture that a character sends is painted here. With `beside` it is one of the couple. */
export function paintPicture(
  character: Character,
  { message_id: take, contents }: Message,
  size: Size,
  beside?: Upload,
): { type: string; bytes: Buffer } {
  // A caption of their own speaks of their own place, so the photo is taken there.
  const isAtHome = voiceOf(character).lines.caption?.some((line) => line === contents.caption);
  const picture = beside
    ? drawCoupleSelfie(character, take, beside, size)
    : drawSelfie(character, take, isAtHome ?? false, size);
  return { type: 'image/svg+xml', bytes: Buffer.from(picture) };
}
