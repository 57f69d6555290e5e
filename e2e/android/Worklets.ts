import { readFileSync } from 'node:fs';

import type { Host } from './Host';
import { makeRealm, type NativeModule, type Realm } from './realm';

/** Makes a value anew in a realm. Nothing else passes between the two. */
type Make = (realm: Realm) => unknown;
type Call = (...values: unknown[]) => unknown;
type Entries = Record<string, object>;

export const versionOf = (name: string) =>
  (JSON.parse(readFileSync(`node_modules/${name}/package.json`, 'utf8')) as { version: string })
    .version;

const once = (make: () => unknown) => {
  let made: { value: unknown } | undefined;
  return () => (made ??= { value: make() }).value;
};

/**
 * The C++ of react-native-worklets: the UI thread is a realm of its own, which knows of a worklet only
 * its source text and copies of what it uses.
 */
export class Worklets {
  readonly ui = makeRealm();
  private readonly makers = new WeakMap<object, Make>();
  /** The values that both realms read and write. */
  private readonly shared = new WeakMap<Make, Make>();
  private frame: ((now: number) => void)[] = [];

  constructor(private readonly host: Host) {
    const proxy = this.proxy(this.ui);
    Object.assign(this.ui, {
      global: this.ui,
      __RUNTIME_KIND: 2,
      __DEV__: true,
      _WORKLET: true,
      __workletsModuleProxy: proxy,
      _toString: String,
      __nativeRequestAnimationFrame: (draw: (now: number) => void) => this.frame.push(draw),
    });
    for (const [name, create] of Object.entries(proxy))
      if (name.startsWith('createSerializable')) this.ui[`_${name}`] = create;
    host.every(16, () => this.draw());
  }

  private draw(): void {
    const due = this.frame;
    this.frame = [];
    for (const callback of due) callback(performance.now());
  }

  /** Runs a worklet on the UI thread. */
  run(worklet: object, ...values: unknown[]): unknown {
    const result = (this.makerOf(worklet)(this.ui) as Call)(...values);
    this.finish();
    return result;
  }

  private finish(): void {
    (this.ui.__callMicrotasks as Call | undefined)?.();
  }

  private refer(realm: Realm, make: Make): object {
    const reference = Object.assign(new realm.Object(), { __serializableRef: true });
    this.makers.set(reference, make);
    return reference;
  }

  private makerOf(reference: object | undefined): Make {
    if (!reference) return () => undefined;
    const make = this.makers.get(reference);
    if (!make) throw new Error('[Worklets] This value was not made to be copied');
    return make;
  }

  private record(entries: Entries, original?: object): Make {
    const makers = Object.entries(entries).map(
      ([key, value]) => [key, this.makerOf(value)] as const,
    );
    return (realm) => {
      const made = new realm.Object() as Record<string, unknown>;
      for (const [key, make] of makers) made[key] = make(realm);
      this.host.shareView(original, made);
      return made;
    };
  }

  private list(items: object[]): (realm: Realm) => unknown[] {
    const makers = Array.from(items, (item) => this.makerOf(item));
    return (realm) => realm.Array.from(makers, (make) => make(realm));
  }

  /** The UI thread keeps one copy. */
  private kept(make: Make): Make {
    const keep = once(() => make(this.ui));
    return (realm) => (realm === this.ui ? keep() : make(realm));
  }

  private unpacked(entries: Entries): Make {
    const make = this.record(entries);
    return this.kept((realm) => (realm.__valueUnpacker as Call)(make(realm)));
  }

  private callOnRN(callback: object, values: object | undefined): void {
    const { realm } = this.host;
    const call = this.makers.get(callback)?.(realm) ?? callback;
    this.host.later(() => (call as Call)(...((this.makerOf(values)(realm) as unknown[]) ?? [])));
  }

  module(): NativeModule {
    const { realm } = this.host;
    return {
      installTurboModule: () => {
        realm.__workletsModuleProxy = this.proxy(realm);
        realm._WORKLETS_VERSION_CPP = versionOf('react-native-worklets');
        return true;
      },
      start: () => true,
    };
  }

  /** What both realms find in `__workletsModuleProxy`. */
  private proxy(realm: Realm): NativeModule {
    const refer = (make: Make) => this.refer(realm, make);
    const scalar = (value?: unknown) => refer(() => value);
    return {
      createSerializableString: scalar,
      createSerializableNumber: scalar,
      createSerializableBoolean: scalar,
      createSerializableUndefined: () => scalar(),
      createSerializableNull: () => scalar(null),
      createSerializableObject: (entries: Entries, isKept: boolean, original?: object) => {
        const make = this.record(entries, original);
        return refer(isKept ? this.kept(make) : make);
      },
      createSerializableArray: (items: object[]) => refer(this.list(items)),
      createSerializableRegExp: (pattern: string, flags: string) =>
        refer((other) => new other.RegExp(pattern, flags)),
      createSerializableSet: (items: object[]) => {
        const make = this.list(items);
        return refer((other) => new other.Set(make(other)));
      },
      createSerializableInitializer: (entries: Entries) => refer(this.unpacked(entries)),
      createSerializableWorklet: (entries: Entries) => refer(this.unpacked(entries)),
      createSerializableNonWorkletFunction: (original: Call, name: string) => {
        const make: Make = (other) => {
          if (other === this.host.realm) return original;
          const stub = (other.__remoteFunctionUnpacker as Call)(name) as object;
          this.makers.set(stub, make);
          return stub;
        };
        return refer(make);
      },
      createShareable: (
        id: number,
        initial: object,
        _isNow: boolean,
        host: object,
        guest: object,
      ) => {
        const atHome = once(() =>
          (this.ui.__shareableHostUnpacker as Call)(
            this.makerOf(initial)(this.ui),
            this.makerOf(host)(this.ui),
          ),
        );
        const make: Make = (other) =>
          other === this.ui
            ? atHome()
            : (other.__shareableGuestUnpacker as Call)(
                id,
                this.refer(other, make),
                this.makerOf(guest)(other),
              );
        return refer(make);
      },
      ...this.synchronizables(realm),
      scheduleOnRN: (callback: object, values?: object) => this.callOnRN(callback, values),
      scheduleOnUI: (worklets: object) =>
        this.host.later(() => {
          for (const run of this.makerOf(worklets)(this.ui) as Call[]) run();
          this.finish();
        }),
      runOnUISync: (worklet: object) => this.makerOf(this.run(worklet) as object)(realm),
      getStaticFeatureFlag: () => false,
      setDynamicFeatureFlag() {},
      getUIRuntimeHolder: () => ({}),
      getUISchedulerHolder: () => ({}),
      loadUnpackers: (...sources: string[]) => {
        for (let index = 0; index < sources.length; index += 3)
          (this.ui.eval as Call)(`(${sources[index]})()`);
      },
    };
  }

  private synchronizables(realm: Realm): NativeModule {
    const read = (reference: object) => this.shared.get(this.makerOf(reference))!(realm);
    return {
      createSynchronizable: (value: object) => {
        const make: Make = (other) =>
          (other.__synchronizableUnpacker as Call)(this.refer(other, make));
        this.shared.set(make, this.makerOf(value));
        return this.refer(realm, make);
      },
      synchronizableGetDirty: read,
      synchronizableGetBlocking: read,
      synchronizableSetBlocking: (reference: object, value: object) =>
        void this.shared.set(this.makerOf(reference), this.makerOf(value)),
    };
  }
}
