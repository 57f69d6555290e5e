import { Problem } from './problems';

/** The first bytes of the pictures that a player may upload. */
const PICTURE_TYPES = [
  { type: 'image/jpeg', start: 'ffd8ff' },
  { type: 'image/png', start: '89504e470d0a1a0a' },
  { type: 'image/webp', start: '52494646' },
];

/** The picture in a part of a form; with anything else there the reply is a 400. */
export async function readPicture(form: unknown, part: string) {
  const file = form instanceof FormData ? form.get(part) : null;
  const bytes = file instanceof Blob ? Buffer.from(await file.arrayBuffer()) : Buffer.alloc(0);
  const picture = PICTURE_TYPES.find(({ start }) => bytes.toString('hex', 0, 8).startsWith(start));
  if (!picture) {
    throw new Problem(400, 'Please choose a JPEG, PNG or WebP picture.', { code: 'INVALID_IMAGE' });
  }
  return { type: picture.type, bytes };
}
