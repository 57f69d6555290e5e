import { readFileSync } from 'node:fs';
import vm from 'node:vm';

import type { Device } from './Device';
import { expoGlobal } from './expo';
import { ROOT, uiManager } from './fabric';
import { reactNativeModules } from './reactNative';
import { expose } from './realm';

const BUNDLE = 'dist/android-debug.js';

let bundle: vm.Script | undefined;

interface AppRegistry {
  runApplication(name: string, start: unknown): void;
}

/** Runs the app's bundle, as Hermes and React Native's host do. */
export function runApp(device: Device, serverUrl: string): void {
  install(device, serverUrl);
  bundle ??= new vm.Script(readFileSync(BUNDLE, 'utf8'), { filename: BUNDLE });
  bundle.runInContext(device.context);
  const registry = device.realm.RN$AppRegistry as AppRegistry | undefined;
  registry?.runApplication('main', device.own({ rootTag: ROOT, initialProps: {} }));
}

function install(device: Device, serverUrl: string): void {
  const { realm, timers } = device;
  const modules = reactNativeModules(device);
  const clear = (id: number) => timers.clear(id);
  const startTimer =
    (isRepeated: boolean) =>
    (run: (...values: unknown[]) => void, ms?: number, ...values: unknown[]) =>
      timers.start(() => run(...values), ms, isRepeated);
  Object.assign(realm, {
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, load: () => never) =>
      void device.callable.set(name, load),
    HermesInternal: { hasPromise: () => true, getRuntimeProperties: () => ({}) },
    nativePerformanceNow: () => performance.now(),
    nativeLoggingHook: (text: string, level: number) => {
      if (level >= 2) device.faults.add(text);
    },
    setTimeout: startTimer(false),
    setInterval: startTimer(true),
    requestAnimationFrame: (draw: (now: number) => void) =>
      timers.start(() => draw(performance.now()), 16),
    clearTimeout: clear,
    clearInterval: clear,
    cancelAnimationFrame: clear,
    TextEncoder: class {
      encode(text = '') {
        return device.own(Buffer.from(text));
      }
    },
    atob,
    btoa,
    nativeModuleProxy: Object.fromEntries(
      Object.entries(modules).map(([name, module]) => [name, expose(realm, module)]),
    ),
    nativeFabricUIManager: uiManager(device),
    __nativeComponentRegistry__hasComponent: () => true,
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({
      bubblingEventTypes: {},
      directEventTypes: {},
    }),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({
      Commands: {},
      NativeProps: { pointerEvents: 'String', testID: 'String' },
      bubblingEventTypes: {},
      directEventTypes: {},
    }),
    expo: expoGlobal(device, serverUrl),
  });
}
