/*
 * Keeps the secure entries in localStorage under a prefix, apart from the app's other keys.
 */
import { sandboxDevice } from './browser/sandboxDevice';
import type { SecureStore } from './secureStore';

declare global {
  interface SandboxDevice {
    secureStoreFails?: boolean;
  }
}

function entries(): Storage {
  // The flag is read at every call, so failure can begin and end at run time. The async methods
  // turn this into a rejected promise.
  if (sandboxDevice.secureStoreFails) throw new Error('The secure store is not available');
  return localStorage;
}

const prefix = 'secure:';

export const secureStore: SecureStore = {
  get: async (key) => entries().getItem(prefix + key),
  set: async (key, value) => entries().setItem(prefix + key, value),
  remove: async (key) => entries().removeItem(prefix + key),
};
