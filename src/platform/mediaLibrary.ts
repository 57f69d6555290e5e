import { Asset, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library';

import { requestUnlessGranted } from './phone/requestUnlessGranted';

export interface MediaLibrary {
  /** Whether the user lets the app add photos. */
  requestWritePermission(): Promise<boolean>;
  /** Adds a copy of a local file to the photo library. */
  save(uri: string): Promise<void>;
}

export const mediaLibrary: MediaLibrary = {
  requestWritePermission: async () =>
    (
      await requestUnlessGranted(
        () => getPermissionsAsync(true),
        () => requestPermissionsAsync(true),
      )
    ).granted,
  async save(uri) {
    await Asset.create(uri);
  },
};
