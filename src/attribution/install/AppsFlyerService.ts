/*
 * Connects the attribution SDK to our server. A start registers the listeners, runs the SDK, and
 * then uploads if somebody is signed in; a later sign-in uploads again. Conversion data from the
 * SDK goes to `InstallUpload`, which buffers it in the store, while the device's ids are gathered
 * and posted from here. User ids, events and push tokens go straight to the SDK without waiting
 * for the start, and their failures end as warnings.
 */
import { setCachedAppsFlyerUid } from '@/analytics/appsFlyerUid';
import type { TrackingEventParams, TrackingProvider } from '@/analytics/types';
import { logger } from '@/core/logger';
import type { Attribution, AttributionOptions } from '@/platform/attribution.types';

import type { Surroundings } from '../surroundings';

import { InstallUpload } from './InstallUpload';
import { describeDevice } from './payloads';

interface Needs extends Surroundings {
  sdk: Attribution;
  options: AttributionOptions;
}

/**
 * The `await` inside the `try` catches a synchronous throw as well as a rejected promise, so
 * callers can drop the result with `void`.
 */
async function attempt(what: string, call: () => unknown): Promise<void> {
  try {
    await call();
  } catch (error) {
    logger.warn(`[AppsFlyer] ${what} failed:`, error);
  }
}

/** Tells our server how the app was installed, and on which device. No timer tries again. */
export class AppsFlyerService implements TrackingProvider {
  readonly name = 'appsflyer';
  readonly platforms = ['ios', 'android'] as const;

  private readonly install: InstallUpload;
  /**
   * True once `sdk.start` has resolved. It stays false after a failed start or without a key, so a
   * later `initialize` tries again.
   */
  private initialized = false;
  private initializing: Promise<void> | null = null;
  private isListening = false;
  private sendingDeviceUID = false;

  constructor(private readonly needs: Needs) {
    this.install = new InstallUpload(needs);
  }

  async initialize(): Promise<void> {
    if (this.initialized) return;
    // Calls that overlap share one start and its failure. The promise is cleared when it settles,
    // or a failed start would be handed out forever.
    await (this.initializing ??= this.start().finally(() => (this.initializing = null)));
  }

  setUserId(userId: string): void {
    void attempt('setUserId', () => this.needs.sdk.setUserId(userId));
  }

  /** The service has no way to forget a user. */
  clearUserId(): void {}

  logEvent(name: string, params: TrackingEventParams = {}): void {
    void attempt('logEvent', () => this.needs.sdk.logEvent(name, params));
  }

  /** With the push token the service can tell that the app was uninstalled. */
  updateServerUninstallToken(token: string): void {
    void attempt('updateServerUninstallToken', () => this.needs.sdk.setPushToken(token));
  }

  refreshDeviceUID(): void {
    // Before a successful start this makes a new attempt at one, which uploads the device itself
    // when somebody is signed in.
    void attempt('refreshDeviceUID', () =>
      this.initialized ? this.sendDeviceUID() : this.initialize(),
    );
  }

  async getAppsFlyerUID(): Promise<string> {
    const id = await this.needs.sdk.getDeviceId();
    if (!id) throw new Error('Failed to get AppsFlyer UID');
    return id;
  }

  private async start(): Promise<void> {
    const { sdk, options, server } = this.needs;
    if (!options.devKey) {
      logger.warn('[AppsFlyer] No developer key: installs are not attributed');
      return;
    }
    // Before `sdk.start`, or conversion data delivered during the start could be missed.
    this.listen();
    // What an earlier run left in the buffer needs no SDK.
    void this.install.sendIfSignedIn();
    await sdk.start(options);
    this.initialized = true;
    // Somebody who was signed in before the listener existed sets off no event, so the state is
    // asked for here.
    if (await server.isSignedIn()) this.sendBoth();
  }

  /** Once: the listeners outlive a start that fails. */
  private listen(): void {
    if (this.isListening) return;
    this.isListening = true;
    const { sdk, server } = this.needs;
    server.onSignIn(() => this.sendBoth());
    sdk.onDeepLink(() => logger.log('[AppsFlyer] A deep link arrived'));
    sdk.onInstallConversion((data) => void this.install.bufferConversionData(data));
  }

  private sendBoth(): void {
    void this.install.sendBufferedAttribution();
    void this.sendDeviceUID();
  }

  private async sendDeviceUID(): Promise<void> {
    // A call during an upload is dropped, not queued.
    if (this.sendingDeviceUID) return;
    this.sendingDeviceUID = true;
    await attempt('The device upload', async () => {
      const payload = await describeDevice(this.getAppsFlyerUID(), this.needs.sdk);
      await this.needs.server.postDevice(payload);
      // Cached only after the post has succeeded.
      setCachedAppsFlyerUid(payload.appsflyer_uid);
    });
    this.sendingDeviceUID = false;
  }
}
