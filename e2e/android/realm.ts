import vm from 'node:vm';

/** The built-in objects of a JavaScript realm, and whatever else was put there. */
export type Realm = typeof globalThis & Record<string, unknown>;

// Node has these and Hermes lacks them: the app has to do without, or bring its own.
const UNKNOWN_TO_HERMES = `
  for (const name of ['DisplayNames', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat', 'Segmenter', 'supportedValuesOf'])
    delete Intl[name];
  for (const name of ['Atomics', 'FinalizationRegistry', 'Iterator', 'SharedArrayBuffer', 'WebAssembly', 'console'])
    delete globalThis[name];
  delete Array.fromAsync;
  delete Array.prototype.toSorted;
  delete Map.groupBy;
  delete Object.groupBy;
  delete String.prototype.isWellFormed;
  delete String.prototype.toWellFormed;`;

export function makeRealm(context = vm.createContext()): Realm {
  vm.runInContext(UNKNOWN_TO_HERMES, context);
  return vm.runInContext('globalThis', context) as Realm;
}

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' &&
  value !== null &&
  [Object.prototype, null].includes(Object.getPrototypeOf(value) as object | null);

/** What native code hands over is made of the realm's own objects. Functions and native objects pass. */
export function handOver(realm: Realm, value: unknown): unknown {
  if (value instanceof Promise)
    return new realm.Promise((resolve, reject) => {
      value.then(
        (result) => resolve(handOver(realm, result)),
        (error: unknown) => reject(handOver(realm, error)),
      );
    });
  if (value instanceof Error) return Object.assign(new realm.Error(value.message), value);
  if (value instanceof Uint8Array) return realm.Uint8Array.from(value);
  if (Array.isArray(value)) return realm.Array.from(value, (item) => handOver(realm, item));
  if (!isRecord(value)) return value;
  return realm.Object.fromEntries(
    Object.entries(value).map(([key, item]) => [key, handOver(realm, item)]),
  );
}

export type NativeModule = Record<string, unknown>;

/** A native module as the realm sees it. It has no other functions than those of its table. */
export function expose(realm: Realm, module: NativeModule): NativeModule {
  const wrap = (native: (...values: unknown[]) => unknown) =>
    function (this: unknown, ...values: unknown[]) {
      try {
        return handOver(realm, native.apply(this, values));
      } catch (error) {
        throw handOver(realm, error);
      }
    };
  const isClass = (name: string) => /^[A-Z]/.test(name);
  return Object.fromEntries(
    Object.entries(module).map(([name, value]) => [
      name,
      typeof value === 'function' && !isClass(name)
        ? wrap(value as (...values: unknown[]) => unknown)
        : handOver(realm, value),
    ]),
  );
}
