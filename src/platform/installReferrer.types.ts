export interface InstallReferrerInfo {
  installReferrer: string | null;
  installVersion: string | null;
  referrerClickTimestampSeconds: number;
  installBeginTimestampSeconds: number;
}

export interface InstallReferrerError {
  message: string;
  responseCode?: number;
}

export interface InstallReferrerAnswer {
  info: InstallReferrerInfo | null;
  error: InstallReferrerError | null;
}

export interface InstallReferrer {
  /** Asks the store through which link the app was installed. It may never answer. */
  read(): Promise<InstallReferrerAnswer>;
}
