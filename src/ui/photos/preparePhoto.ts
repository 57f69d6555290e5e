/*
 * Works out a centred crop for a wanted ratio, and writes a photo as a JPEG no larger than a given
 * side. The rectangle from the first step fits the `crop` of the second, where null leaves the
 * photo whole.
 */
import { files } from '@/platform/files';
import { imageManipulator } from '@/platform/imageManipulator';
import type { CropRectangle, ImageAction } from '@/platform/imageManipulator.types';

const JPEG_COMPRESSION = 0.85;
/** Ratios closer than this look the same; cropping would only cost a few pixels. */
const SAME_RATIO = 0.01;

interface Photo {
  uri: string;
  width: number;
  height: number;
}

export type Aspect = [width: number, height: number];

export function computeCenterCrop(
  width: number,
  height: number,
  [aspectWidth, aspectHeight]: Aspect,
): CropRectangle | null {
  const target = aspectWidth / aspectHeight;
  const actual = width / height;
  if (Math.abs(actual - target) < SAME_RATIO) return null;
  // A 4000 by 3000 photo cropped to 1:1 is too wide: it keeps its height and loses 500 pixels on
  // each side.
  if (actual > target) {
    const cropWidth = Math.round(height * target);
    return { originX: Math.round((width - cropWidth) / 2), originY: 0, width: cropWidth, height };
  }
  const cropHeight = Math.round(width / target);
  return { originX: 0, originY: Math.round((height - cropHeight) / 2), width, height: cropHeight };
}

/** Writes the photo as a new JPEG: cropped first, then scaled down to the longest side allowed. */
export async function resizeAndCompress(
  photo: Photo,
  maxDimension: number,
  crop: CropRectangle | null,
): Promise<{ uri: string; size: number }> {
  const { width, height } = crop ?? photo;
  const actions: ImageAction[] = crop ? [{ crop }] : [];
  // Measured after the crop. A photo that is already small enough is never enlarged.
  if (Math.max(width, height) > maxDimension) {
    actions.push(
      width >= height ? { resize: { width: maxDimension } } : { resize: { height: maxDimension } },
    );
  }
  const { uri } = await imageManipulator.toJpeg(photo.uri, actions, JPEG_COMPRESSION);
  const info = await files.getInfo(uri).catch(() => null);
  // A size of 0 means that it could not be read; the JPEG is written all the same.
  return { uri, size: info?.exists ? info.size : 0 };
}
