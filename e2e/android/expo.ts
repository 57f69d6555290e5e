import { randomUUID } from 'node:crypto';

import { getConfig } from 'expo/config';

import type { Device } from './Device';
import {
  ciphers,
  EventEmitter,
  fetching,
  fileSystem,
  PhotoEdit,
  Player,
  SharedObject,
} from './expoObjects';
import { readKotlin } from './kotlin';
import { expose, type NativeModule } from './realm';

const kotlin = readKotlin();
const { exp } = getConfig(process.cwd(), { isPublicConfig: true });

class NativeModuleObject extends EventEmitter {}

class SharedRef extends SharedObject {}

function notifications(device: Device): Record<string, NativeModule> {
  const permission = () => ({
    status: device.disk.mayNotify ? 'granted' : 'undetermined',
    granted: device.disk.mayNotify,
    canAskAgain: true,
    expires: 'never',
  });
  return {
    ExpoBadgeModule: { setBadgeCountAsync: async () => true },
    ExpoNotificationChannelManager: { setNotificationChannelAsync: async () => null },
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: async () => permission(),
      // PermissionsService.kt has the system ask, whose activity pauses ours for a moment, even when
      // there is nothing left to ask.
      requestPermissionsAsync: () =>
        device.inOtherActivity(() => {
          device.disk.mayNotify = true;
          return permission();
        }),
    },
    ExpoNotificationPresenter: device.disk.tray.module(),
    ExpoNotificationScheduler: {
      scheduleNotificationAsync: async (identifier: string) => identifier,
      cancelScheduledNotificationAsync: async () => null,
    },
    NotificationsServerRegistrationModule: { getRegistrationInfoAsync: async () => null },
  };
}

function tables(device: Device, serverUrl: string): Record<string, NativeModule> {
  const manifest = { ...exp, extra: { ...exp.extra, apiBaseUrl: serverUrl } };
  const { secrets } = device.disk;
  const isTablet = Math.min(device.window.width, device.window.height) > 600;
  return {
    ...notifications(device),
    AppLocale: {
      getOverride: () => [],
      isWriteSupported: () => true,
      setOverride: () => 'applied',
    },
    FontWeightModule: { fontWeightAdjustment: 0, getFontWeightAdjustment: async () => 0 },
    ExponentConstants: { manifest: JSON.stringify(manifest), executionEnvironment: 'bare' },
    ExpoApplication: { nativeApplicationVersion: exp.version, nativeBuildVersion: '1' },
    ExpoAsset: {
      downloadAsync: async (_url: string, hash: string, type: string) =>
        `file:///cache/${hash}.${type}`,
    },
    ExpoCrypto: { randomUUID },
    ExpoCryptoAES: ciphers,
    ExpoAudio: {
      AudioPlayer: Player,
      AudioRecorder: SharedObject,
      setAudioModeAsync: async () => null,
    },
    ExpoDevice: {
      deviceType: isTablet ? 2 : 1,
      getDeviceTypeAsync: async () => (isTablet ? 2 : 1),
      modelName: 'Pixel 8',
      osVersion: '15',
    },
    ExpoFetchModule: fetching(device),
    ExpoFontLoader: { getLoadedFonts: () => [], loadAsync: async () => null },
    ExpoHaptics: { impactAsync: async () => null },
    ExpoImage: { prefetch: async () => true },
    ExpoImageManipulator: {
      Context: PhotoEdit,
      Image: SharedRef,
      manipulate: () => new PhotoEdit(),
    },
    ExpoKeepAwake: { activate: async () => null },
    ExpoLinking: { getLinkingURL: () => null },
    ExpoLocalization: { getLocales: () => [{ languageTag: 'en-US', languageCode: 'en' }] },
    ExponentImagePicker: {
      launchImageLibraryAsync: () =>
        device.inOtherActivity(() => ({
          canceled: false,
          assets: [{ uri: 'file:///cache/picked.jpeg', width: 3000, height: 4000 }],
        })),
    },
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
      setValueWithKeyAsync: async (value: string, key: string) => void secrets.set(key, value),
      deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
    },
    ExpoVideo: { VideoPlayer: Player },
    FileSystem: fileSystem(device),
  };
}

/** What expo-modules-core puts into the realm. A module knows only what its Kotlin declares. */
export function expoGlobal(device: Device, serverUrl: string): object {
  const modules: Record<string, object> = {};
  const known = tables(device, serverUrl);
  for (const name of [...kotlin.keys(), ...Object.keys(known)]) {
    const table = known[name] ?? {};
    for (const member of Object.keys(table))
      if (!kotlin.get(name)?.declares(member))
        throw new Error(`The Kotlin of ${name} declares no "${member}"`);
    modules[name] = Object.assign(new NativeModuleObject(), expose(device.realm, table), {
      __expo_module_name__: name,
    });
  }
  return {
    EventEmitter,
    NativeModule: NativeModuleObject,
    SharedObject,
    SharedRef,
    modules,
    uuidv4: randomUUID,
    getViewConfig(name: string) {
      const { props = [], events = [] } = kotlin.get(name) ?? {};
      const topEvent = (event: string) => `top${event.slice('on'.length)}`;
      return device.own({
        validAttributes: Object.fromEntries(props.map((prop) => [prop, true])),
        directEventTypes: Object.fromEntries(
          events.map((event) => [topEvent(event), { registrationName: event }]),
        ),
      });
    },
  };
}
