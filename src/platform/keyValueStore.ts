/*
 * Passes calls on to AsyncStorage, adapting shapes where the two differ.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';

import type { KeyValueStore } from './keyValueStore.types';

export const keyValueStore: KeyValueStore = {
  get: (key) => AsyncStorage.getItem(key),
  set: (key, value) => AsyncStorage.setItem(key, value),
  remove: (key) => AsyncStorage.removeItem(key),
  async getMany(keys) {
    // The map makes the result independent of the storage's order: an absent key gives null, a
    // duplicate key its value twice.
    const found = new Map(await AsyncStorage.multiGet(keys));
    return keys.map((key) => found.get(key) ?? null);
  },
  setMany: (entries) => AsyncStorage.multiSet(Object.entries(entries)),
  removeMany: (keys) => AsyncStorage.multiRemove(keys),
  allKeys: () => AsyncStorage.getAllKeys(),
};
