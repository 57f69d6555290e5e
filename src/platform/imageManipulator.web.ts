/*
 * Crops and resizes photos on offscreen canvases. The file is decoded into a bitmap and drawn at
 * full size, then each action draws the picture so far onto a new canvas, and the last one is
 * stored as a JPEG under a random name.
 */
import { addLocalFile, readLocalFile } from './browser/localFiles';
import type { ImageAction, ImageManipulator } from './imageManipulator.types';

type Picture = ImageBitmap | OffscreenCanvas;

function apply(picture: Picture, action: ImageAction): OffscreenCanvas {
  const from = 'crop' in action ? action.crop : { originX: 0, originY: 0, ...size(picture) };
  const scale =
    'crop' in action
      ? 1
      : 'width' in action.resize
        ? action.resize.width / picture.width
        : action.resize.height / picture.height;
  // A 4000 by 3000 picture resized to width 1000 has a scale of 0.25 and becomes 1000 by 750.
  // Rounding gives the canvas whole pixels; a crop keeps its scale of 1.
  const to = { width: Math.round(from.width * scale), height: Math.round(from.height * scale) };
  return draw(picture, from, to);
}

const size = ({ width, height }: Picture) => ({ width, height });

function draw(
  picture: Picture,
  from: { originX: number; originY: number; width: number; height: number },
  to: { width: number; height: number },
): OffscreenCanvas {
  const canvas = new OffscreenCanvas(to.width, to.height);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The browser has no canvas left');
  context.drawImage(
    picture,
    from.originX,
    from.originY,
    from.width,
    from.height,
    0,
    0,
    to.width,
    to.height,
  );
  return canvas;
}

export const imageManipulator: ImageManipulator = {
  async toJpeg(uri, actions, compression) {
    const bitmap = await createImageBitmap(await readLocalFile(uri));
    // Needed even for an empty list of actions: a bitmap has no `convertToBlob`, a canvas has.
    const original = draw(bitmap, { originX: 0, originY: 0, ...size(bitmap) }, bitmap);
    const result = actions.reduce(apply, original);
    const jpeg = await result.convertToBlob({ type: 'image/jpeg', quality: compression });
    return { uri: addLocalFile(jpeg, `${crypto.randomUUID()}.jpg`), ...size(result) };
  },
};
