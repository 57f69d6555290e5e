/**
 * Describes what the dispatcher needs to know of a service. The platforms decide whether it is
 * called at all, and methods marked optional may be missing.
 */
export type TrackingPlatform = 'ios' | 'android' | 'web';
export type TrackingEventParams = Readonly<Record<string, string | number | boolean | undefined>>;

/** One analytics or attribution service. */
export interface TrackingProvider {
  readonly name: string;
  readonly platforms: readonly TrackingPlatform[];
  initialize(): Promise<void>;
  setUserId(userId: string): void;
  clearUserId(): void;
  setUserEmail?(email: string): void;
  logEvent?(name: string, params?: TrackingEventParams): void;
}
