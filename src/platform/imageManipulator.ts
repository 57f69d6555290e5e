/*
 * Queues crops and resizes on one context, renders them together and saves the outcome as a JPEG.
 */
import { ImageManipulator as Manipulator, SaveFormat } from 'expo-image-manipulator';

import type { ImageManipulator } from './imageManipulator.types';

export const imageManipulator: ImageManipulator = {
  async toJpeg(uri, actions, compression) {
    const context = Manipulator.manipulate(uri);
    // Order matters: a crop that follows a resize counts its coordinates in the resized picture's
    // pixels.
    for (const action of actions) {
      if ('crop' in action) context.crop(action.crop);
      else context.resize(action.resize);
    }
    const image = await context.renderAsync();
    const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: compression });
    // Each holds a whole photo in memory.
    context.release();
    image.release();
    return { uri: saved.uri, width: saved.width, height: saved.height };
  },
};
