export type FirebaseEventParams = Readonly<Record<string, string | number | boolean | undefined>>;

/** In a build without the service every call does nothing. */
export interface FirebaseAnalytics {
  setUserId(userId: string | null): Promise<void>;
  logEvent(name: string, params?: FirebaseEventParams): Promise<void>;
  getAppInstanceId(): Promise<string | null>;
}
