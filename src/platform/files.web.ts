/*
 * Keeps files as browser-held blobs, which shared helpers store and read back by address.
 */
import { assetAddress } from './browser/assetAddress';
import { addLocalFile, localFileName, readLocalFile } from './browser/localFiles';
import type { Files } from './files.types';

export const files: Files = {
  async getInfo(uri) {
    try {
      return { exists: true, size: (await readLocalFile(uri)).size };
    } catch {
      // A read that fails for whatever reason counts as a missing file.
      return { exists: false, size: 0 };
    }
  },
  async download(url, name) {
    const response = await fetch(url);
    // `fetch` resolves on a 404 too, and its error page would otherwise be stored as the file.
    if (!response.ok) throw new Error(`The download answered ${response.status}`);
    return addLocalFile(await response.blob(), name);
  },
  // The fragment isn't part of the object URL: "blob:x#a.jpg" is revoked as "blob:x".
  remove: async (uri) => URL.revokeObjectURL(uri.split('#')[0] ?? uri),
  loadAsset: async (asset) => assetAddress(asset),
  appendForFetch: async (form, field, { uri }) =>
    form.append(field, await readLocalFile(uri), localFileName(uri)),
  async appendForXhr(form, field, { uri, name, type }) {
    const content = await readLocalFile(uri);
    form.append(field, new Blob([content], { type: type ?? content.type }), name);
  },
};
