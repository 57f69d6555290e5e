import * as SecureStore from 'expo-secure-store';

import type { SecureStore as Service } from './secureStore.types';

export const secureStore: Service = {
  get: (key) => SecureStore.getItemAsync(key),
  set: (key, value) =>
    SecureStore.setItemAsync(key, value, { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK }),
  remove: (key) => SecureStore.deleteItemAsync(key),
};
