import type { Device } from './Device';
import { measuring } from './fabric';
import { PIXELS_PER_POINT } from './layout';
import { networking } from './network';
import type { NativeModule } from './realm';
import { SYSTEM_BARS } from './Views';

type Callback = (...values: unknown[]) => void;
type Modules = Record<string, NativeModule>;

const constants = (values: object) => ({ getConstants: () => values });
const emitter = { addListener() {}, removeListeners() {} };
const nothing = () => undefined;

/** Looked up at the start, and never asked for anything by these journeys. */
const SILENT = [
  ...['FileReaderModule', 'ImageLoader', 'DevLoadingView'],
  ...['NativeReactNativeFeatureFlagsCxx', 'RNSModule', 'RNGoogleMobileAdsAppOpenModule'],
  ...['RNGoogleMobileAdsInterstitialModule', 'RNGoogleMobileAdsNativeModule'],
  ...['RNGoogleMobileAdsRewardedInterstitialModule', 'RNGoogleMobileAdsRewardedModule'],
];

interface DialogOptions {
  title?: string;
  message?: string;
  buttonPositive?: string;
  buttonNegative?: string;
  buttonNeutral?: string;
}

const BUTTONS = { buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 };

function dialogs(device: Device): NativeModule {
  return {
    ...constants({ buttonClicked: 'buttonClicked', dismissed: 'dismissed', ...BUTTONS }),
    // DialogModule.kt shows nothing while the app is away, nor later: what it keeps for the return, it
    // keeps in an object that each call makes anew. And it has room for one dialog only.
    showAlert(options: DialogOptions, _onError: Callback, report: Callback) {
      if (!device.isInFront) return;
      device.dialog?.dismiss();
      const answer = (...result: unknown[]) => {
        device.dialog = undefined;
        device.later(() => report(...result));
      };
      const names = Object.keys(BUTTONS) as (keyof typeof BUTTONS)[];
      device.dialog = {
        title: options.title ?? '',
        message: options.message ?? '',
        buttons: new Map(
          names
            .filter((name) => options[name])
            .map((name) => [options[name]!, () => answer('buttonClicked', BUTTONS[name])]),
        ),
        dismiss: () => answer('dismissed'),
      };
    },
  };
}

function storage(device: Device): NativeModule {
  const { disk } = device;
  const reply = (callback: Callback, result?: unknown) =>
    device.later(() => callback(null, device.own(result)));
  return {
    multiGet: (keys: string[], callback: Callback) =>
      reply(
        callback,
        Array.from(keys, (key) => [key, disk.values.get(key) ?? null]),
      ),
    multiSet(entries: [string, string][], callback: Callback) {
      for (const [key, value] of entries) disk.values.set(key, value);
      reply(callback);
    },
    multiRemove(keys: string[], callback: Callback) {
      for (const key of keys) disk.values.delete(key);
      reply(callback);
    },
    getAllKeys: (callback: Callback) => reply(callback, [...disk.values.keys()]),
  };
}

interface Motion {
  frames?: number[];
  toValue?: number;
  iterations?: number;
}

const FRAME_MS = 16;

/** Nothing is seen to move, but an animation takes its time. */
function animated(device: Device): NativeModule {
  const ignored = [
    ...['startOperationBatch', 'finishOperationBatch', 'createAnimatedNode', 'dropAnimatedNode'],
    ...['connectAnimatedNodes', 'disconnectAnimatedNodes', 'connectAnimatedNodeToView'],
    ...['disconnectAnimatedNodeFromView', 'restoreDefaultValues', 'addAnimatedEventToView'],
    ...['removeAnimatedEventFromView', 'startListeningToAnimatedNodeValue', 'stopAnimation'],
    ...['stopListeningToAnimatedNodeValue', 'setAnimatedNodeValue'],
  ];
  return {
    ...Object.fromEntries(ignored.map((name) => [name, nothing])),
    ...emitter,
    startAnimatingNode(_animation: number, _node: number, motion: Motion, onEnd: Callback) {
      if (motion.iterations === -1) return;
      const end = () => onEnd(device.own({ finished: true, value: motion.toValue }));
      device.timers.start(end, (motion.frames?.length ?? 20) * FRAME_MS);
    },
    getValue: (_node: number, callback: Callback) => callback(0),
  };
}

/** A build without a Firebase file: of its modules, only this one may be asked. */
const firebase: Modules = {
  RNFBAppModule: {
    NATIVE_FIREBASE_APPS: [],
    FIREBASE_RAW_JSON: '{}',
    ...emitter,
  },
  RNFBUtilsModule: {},
};

/** What Java and C++ answer, as far as the journeys ask. Another question fails, as on a phone. */
export function reactNativeModules(device: Device): Modules {
  const { window } = device;
  const screen = {
    width: window.width * PIXELS_PER_POINT,
    height: window.height * PIXELS_PER_POINT,
    scale: PIXELS_PER_POINT,
    fontScale: 1,
    densityDpi: 160 * PIXELS_PER_POINT,
  };
  const frame = { x: 0, y: 0, ...window };
  return {
    ...Object.fromEntries(SILENT.map((name) => [name, {}])),
    ...firebase,
    AccessibilityInfo: {
      isReduceMotionEnabled: (callback: Callback) => device.later(() => callback(false)),
    },
    Appearance: { ...emitter, getColorScheme: () => 'light' },
    AppState: {
      ...constants({ initialAppState: 'active' }),
      getCurrentAppState: (callback: Callback) =>
        device.later(() => callback(device.own({ app_state: 'active' }))),
    },
    BlobModule: { ...constants({ BLOB_URI_SCHEME: 'content' }), addNetworkingHandler() {} },
    DevSettings: emitter,
    DeviceEventManager: { invokeDefaultBackPressHandler: () => device.leave() },
    DeviceInfo: constants({
      Dimensions: { windowPhysicalPixels: screen, screenPhysicalPixels: screen },
      isEdgeToEdge: true,
    }),
    DialogManagerAndroid: dialogs(device),
    ExceptionsManager: {
      reportException: ({ message, stack }: { message: string; stack: { methodName: string }[] }) =>
        void device.faults.add(
          [message, ...stack.slice(0, 8).map(({ methodName }) => methodName)].join('\n  at '),
        ),
    },
    I18nManager: {
      ...constants({ isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_US' }),
      allowRTL() {},
      forceRTL() {},
    },
    IntentAndroid: { getInitialURL: async () => null },
    KeyboardController: {
      ...constants({ keyboardBorderRadius: 0 }),
      ...emitter,
      preload() {},
      setDefaultMode() {},
      setInputMode() {},
    },
    LogBox: { show() {}, hide() {} },
    NativeAnimatedModule: animated(device),
    NativeDOMCxx: measuring(device),
    NativeMicrotasksCxx: { queueMicrotask: (work: () => void) => queueMicrotask(work) },
    Networking: networking(device),
    PlatformConstants: constants({
      ...{ Version: 35, Release: '15', Model: 'Pixel 8', Brand: 'google', Manufacturer: 'Google' },
      ...{ uiMode: 'normal', isTesting: false, Serial: '', Fingerprint: '' },
      reactNativeVersion: { major: 0, minor: 86, patch: 3, prerelease: null },
    }),
    PlayInstallReferrer: {
      ...emitter,
      getInstallReferrerInfo: () =>
        device.emit('play_install_referrer_value', {
          installReferrer: 'utm_source=google-play&utm_medium=organic',
          referrerClickTimestampSeconds: '0',
          installBeginTimestampSeconds: '0',
        }),
    },
    RNAppModule: { ...emitter, eventsNotifyReady() {}, eventsAddListener() {} },
    RNAppsFlyer: { ...emitter, setCustomerUserId() {} },
    PCAppsFlyer: emitter,
    RNCAsyncStorage: storage(device),
    RNCNetInfo: {
      ...emitter,
      getCurrentState: async () => ({
        type: 'wifi',
        isConnected: true,
        isInternetReachable: true,
        details: {},
      }),
    },
    RNCSafeAreaContext: constants({ initialWindowMetrics: { insets: SYSTEM_BARS, frame } }),
    RNGestureHandlerModule: device.gestures.module(),
    RNGoogleMobileAdsConsentModule: {
      requestInfoUpdate: async () => ({ status: 'NOT_REQUIRED', canRequestAds: true }),
      loadAndShowConsentFormIfRequired: async () => ({ status: 'NOT_REQUIRED' }),
    },
    RNGoogleMobileAdsModule: { initialize: async () => [] },
    ReanimatedModule: device.reanimated.module(),
    SoundManager: { playTouchSound() {} },
    SourceCode: constants({ scriptURL: 'http://localhost:8081/app.bundle?platform=android' }),
    StatusBarManager: {
      ...constants({ HEIGHT: SYSTEM_BARS.top, DEFAULT_BACKGROUND_COLOR: 0 }),
      setStyle() {},
      setColor() {},
      setHidden() {},
      setTranslucent() {},
    },
    WorkletsModule: device.worklets.module(),
    // A debug app looks for its tools, and nobody answers.
    WebSocketModule: { ...emitter, connect() {} },
  };
}
