export interface GoogleSignInOptions {
  webClientId: string;
  iosClientId?: string;
}

export type GoogleSignInErrorCode =
  'SIGN_IN_CANCELLED' | 'IN_PROGRESS' | 'PLAY_SERVICES_NOT_AVAILABLE';

/** Failures carry a `code`, one of `GoogleSignInErrorCode` or the service's own. */
export interface GoogleSignIn {
  configure(options: GoogleSignInOptions): void;
  checkPlayServices(): Promise<void>;
  /** Lets the user choose an account; closing the chooser fails with "SIGN_IN_CANCELLED". */
  signIn(): Promise<void>;
  /** The signed-in account's ID token. */
  getIdToken(): Promise<string | null>;
  signOut(): Promise<void>;
}
