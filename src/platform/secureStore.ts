import * as KeyStore from 'expo-secure-store';

/** The device's key store. It can fail for a while, for instance right after boot. */
export interface SecureStore {
  get(key: string): Promise<string | null>;
  /** The value stays readable from the first unlock after boot, also while the device is locked. */
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

export const secureStore: SecureStore = {
  get: (key) => KeyStore.getItemAsync(key),
  set: (key, value) =>
    KeyStore.setItemAsync(key, value, { keychainAccessible: KeyStore.AFTER_FIRST_UNLOCK }),
  remove: (key) => KeyStore.deleteItemAsync(key),
};
