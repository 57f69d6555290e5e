import { files } from '@/platform/files';
import { mediaLibrary } from '@/platform/mediaLibrary';

import { useBusy } from './useBusy';

export const MEDIA_LIBRARY_PERMISSION_DENIED = 'MEDIA_LIBRARY_PERMISSION_DENIED';

export class MediaLibraryPermissionDeniedError extends Error {
  override readonly name = 'MediaLibraryPermissionDeniedError';
  readonly code = MEDIA_LIBRARY_PERMISSION_DENIED;

  constructor() {
    super('Permission to access media library was denied');
  }
}

export function isMediaLibraryPermissionDenied(value: unknown): boolean {
  return (
    value instanceof Object && 'code' in value && value.code === MEDIA_LIBRARY_PERMISSION_DENIED
  );
}

/** Saves a remote image to the photo library. */
export async function downloadImageImpl(url: string, fileName?: string): Promise<void> {
  if (!(await mediaLibrary.requestWritePermission())) throw new MediaLibraryPermissionDeniedError();
  // The name may hold an id from the server, which must not choose the folder.
  const name = (fileName || `tamberlyne_${Date.now()}.jpg`).replace(/[^\w.-]/g, '_');
  const uri = await files.download(url, name);
  try {
    await mediaLibrary.save(uri);
  } finally {
    await files.remove(uri).catch(() => {});
  }
}

interface ImageDownloadOptions {
  onSuccess?: () => void;
  onPermissionDenied?: () => void;
  onError?: (message: string) => void;
}

/** Saves one image at a time and tells the outcome through the callbacks. */
export function useImageDownload(options: ImageDownloadOptions = {}) {
  const { onSuccess, onPermissionDenied, onError } = options;
  const { isBusy, run } = useBusy();

  const downloadImage = (url: string, fileName?: string) =>
    run(async () => {
      try {
        await downloadImageImpl(url, fileName);
      } catch (error) {
        if (onPermissionDenied && isMediaLibraryPermissionDenied(error)) onPermissionDenied();
        else onError?.(error instanceof Error ? error.message : 'Download failed');
        return;
      }
      onSuccess?.();
    });

  return { downloadImage, isDownloading: isBusy };
}
