/*
 * Wraps Expo's file and asset packages, working on the device's files by their addresses.
 */
import { Asset } from 'expo-asset';
import { File, Paths } from 'expo-file-system';

import type { Files } from './files.types';

export const files: Files = {
  async getInfo(uri) {
    const { exists, size } = new File(uri);
    return { exists, size };
  },
  async download(url, name) {
    // Without `idempotent` a second download to the same name would fail.
    const file = await File.downloadFileAsync(url, new File(Paths.cache, name), {
      idempotent: true,
    });
    return file.uri;
  },
  async remove(uri) {
    const file = new File(uri);
    // Deleting a missing file throws, hence the check.
    if (file.exists) file.delete();
  },
  async loadAsset(asset) {
    const { localUri } = await Asset.fromModule(asset).downloadAsync();
    if (!localUri) throw new Error('The asset has no local file');
    return localUri;
  },
  // Only the address is used here; the record's name and type are dropped.
  appendForFetch: async (form, field, { uri }) => form.append(field, new File(uri)),
  // React Native's own transport reads the file that such a record names.
  appendForXhr: async (form, field, file) => form.append(field, file as unknown as Blob),
};
