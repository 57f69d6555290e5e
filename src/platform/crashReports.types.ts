/** In a build without the service every call does nothing. */
export interface CrashReports {
  setCollectionEnabled(enabled: boolean): Promise<void>;
  setUserId(userId: string): Promise<void>;
  setAttribute(name: string, value: string): Promise<void>;
  recordError(error: Error): void;
  log(message: string): void;
}
