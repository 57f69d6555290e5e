export interface AttributionOptions {
  devKey: string;
  appId: string;
}

/** Learns from which campaign the app was installed. */
export interface Attribution {
  /** What the service knows of the install. Listen before the start. */
  onInstallConversion(listener: (data: Readonly<Record<string, unknown>>) => void): void;
  onDeepLink(listener: () => void): void;
  /** Resolves when the service has started, fails with its own text. */
  start(options: AttributionOptions): Promise<void>;
  /** The service's id of this device. */
  getDeviceId(): Promise<string | null>;
  /** The device's advertising id, when the user lets apps have it. */
  getAdvertisingId(): Promise<string | null>;
  setUserId(userId: string): void;
  logEvent(name: string, params: Readonly<Record<string, unknown>>): Promise<void>;
  /** With the push token the service can tell that the app was uninstalled. */
  setPushToken(token: string): void;
}
