import { element } from './browser/dialog';
import { localFileName } from './browser/localFiles';
import type { MediaLibrary } from './mediaLibrary';

/** The browser's downloads stand for the photo library. */
export const mediaLibrary: MediaLibrary = {
  requestWritePermission: async () => true,
  save: async (uri) => element('a', { href: uri, download: localFileName(uri) }).click(),
};
