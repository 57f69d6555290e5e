export interface Device {
  readonly isTablet: boolean;
  /** "PHONE", "TABLET", "DESKTOP", "TV" or "UNKNOWN". */
  getType(): Promise<string>;
  getModel(): Promise<string | null>;
  readonly osVersion: string | null;
  /** Android's API level. */
  readonly apiLevel: number | null;
  /** The version in the configuration that the running script bundle was built with. */
  readonly appVersion: string | null;
  /** The version name of the installed application, which over-the-air updates don't change. */
  readonly nativeAppVersion: string | null;
  readonly buildNumber: string | null;
  /** Country of the device's store account, when the store tells it. */
  getStoreCountry(): Promise<string | null>;
}
