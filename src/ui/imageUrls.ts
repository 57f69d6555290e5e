export const IMAGE_SIZES = {
  tiny: 32,
  thumbnail: 64,
  small: 128,
  medium: 256,
  large: 512,
  xlarge: 768,
  full: 1024,
  hd: 1920,
} as const;

/** The width that each kind of place asks for. */
export const IMAGE_PRESETS = {
  listAvatar: IMAGE_SIZES.thumbnail,
  chatAvatar: IMAGE_SIZES.thumbnail,
  profileAvatar: IMAGE_SIZES.small,
  characterCard: IMAGE_SIZES.medium,
  characterDetail: IMAGE_SIZES.large,
  galleryImage: IMAGE_SIZES.full,
  messageThumbnail: IMAGE_SIZES.small,
  messageImage: IMAGE_SIZES.large,
} as const;

export type ImagePreset = keyof typeof IMAGE_PRESETS;

export interface TransformOptions {
  width?: number;
  height?: number;
  quality?: number;
  format?: string;
}

/** Few sizes, so that the image service and the caches meet the same ones again. */
const ALLOWED_SIZES = [32, 64, 96, 128, 192, 256, 384, 512, 640, 768, 1024, 1440, 1920];

/** The nearest allowed size; of two equally near ones the smaller. */
export function findClosestSize(size: number): number {
  return ALLOWED_SIZES.reduce((best, candidate) =>
    Math.abs(candidate - size) < Math.abs(best - size) ? candidate : best,
  );
}

/** Only addresses with a token lead to the service that can resize. */
export function isCloudflareWorkerUrl(url: string): boolean {
  return URL.canParse(url) && new URL(url).searchParams.has('token');
}

export function getOptimizedImageUrl(
  url: string | null | undefined,
  { width, height, quality = 80, format }: TransformOptions = {},
): string | undefined {
  if (!url) return undefined;
  if (!isCloudflareWorkerUrl(url)) return url;

  const sized = new URL(url);
  if (width) sized.searchParams.set('w', String(findClosestSize(width)));
  if (height) sized.searchParams.set('h', String(findClosestSize(height)));
  sized.searchParams.set('q', String(quality));
  if (format) sized.searchParams.set('f', format);
  return sized.toString();
}

export function getOptimizedImageUrlByPreset(
  url: string | null | undefined,
  preset: ImagePreset,
): string | undefined {
  return getOptimizedImageUrl(url, { width: IMAGE_PRESETS[preset] });
}
