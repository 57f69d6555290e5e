/** What the API client asks of the session. */
export interface ClientSession {
  /** Refreshed first when it is about to expire; null when none can be had. */
  getValidAccessToken(): Promise<string | null>;
  /** After the server refused the token. Fails when no new one could be had. */
  renewAccessToken(): Promise<string | null>;
  allowsGzip(): Promise<boolean>;
  /** Stands for the present session, and fires at its end. */
  getAbortSignal(): AbortSignal;
  /** The server no longer knows the account. */
  endForGoneAccount(): Promise<void>;
}
