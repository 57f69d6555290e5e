export type Id = string | number;

/** What every call of the API client rejects with: a plain record, not an Error. */
export interface ApiError {
  /** Text that may be shown to the user. */
  detail: string;
  /** HTTP status; 0 when no reply came, missing when the request never left. */
  status?: number;
  /** Only when no reply came. */
  isTimeout?: boolean;
  /** The server's own name for the failure, such as "SWIPE_LIMIT_REACHED". */
  code?: string;
  type?: string;
  title?: string;
  instance?: string;
  /** Whole seconds, on status 429. */
  retry_after?: number;
  /** Every further field of the server's error body. */
  [field: string]: unknown;
}

/** The server's switches, by name; they come with sign-in and refresh replies. */
export type FeatureFlags = Record<string, boolean | number>;

export interface GlobalXpProgress {
  current_xp: number;
  xp_for_current_level: number;
  xp_for_next_level: number;
  progress_percent: number;
}

export interface UserAccount {
  user_id: string;
  email: string;
  created_at: string;
  auth_provider?: string | null;
  name?: string | null;
  language?: string | null;
  last_login?: string | null;
  is_active?: boolean;
  global_level?: number | null;
  global_xp_progress?: GlobalXpProgress | null;
}

/** Reply of sign-in and of a token refresh; the refresh leaves out the user. */
export interface AuthResponse {
  access_token: string;
  refresh_token: string;
  token_type: string;
  /** Lifetime of the access token in seconds. */
  expires_in?: number | null;
  expires_at: string;
  active_persona_id?: Id | null;
  user?: UserAccount;
  flags?: FeatureFlags | null;
  is_new_user?: boolean;
}

/** The session as it is stored on the device. */
export interface AuthRecord {
  access_token: string;
  refresh_token: string;
  token_type: string;
  expires_at: string;
  active_persona_id: Id | null;
  user: UserAccount;
  flags: FeatureFlags;
}

/** The device and the build, as told to the server at sign-in and when the app opens. */
export interface ClientInfo {
  timezone: string;
  locale: string;
  platform: 'android';
  device: string;
  device_model?: string;
  os_version: string;
  app_version: string;
  storefront_country?: string;
}
