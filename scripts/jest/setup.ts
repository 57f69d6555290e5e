// The browser faces of the device services keep their data in localStorage; the test runner has none.
const entries = new Map<string, string>();
const storage = {
  // A Map answers undefined for a missing key, while localStorage promises null.
  getItem: (key: string) => entries.get(key) ?? null,
  // Web storage keeps text only: a stored 1 is read back as '1'.
  setItem: (key: string, value: string) => void entries.set(key, String(value)),
  removeItem: (key: string) => void entries.delete(key),
  clear: () => entries.clear(),
  key: (index: number) => [...entries.keys()][index] ?? null,
  // A getter, so that length follows the map instead of staying at its first value.
  get length() {
    return entries.size;
  },
};
// Configurable, so that a test can still replace or delete it.
Object.defineProperty(globalThis, 'localStorage', { value: storage, configurable: true });

jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('react-native-worklets', () =>
  jest.requireActual('react-native-worklets/lib/module/mock'),
);
