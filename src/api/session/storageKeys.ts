export const STORAGE_KEYS = {
  AUTH: '@tamberlyne/auth',
  FCM_TOKEN: '@tamberlyne/fcm_token',
  MATCHES_SORT_PREFERENCE: '@tamberlyne/matches_sort_preference',
  EXPLORE_LAST_SEGMENT: '@tamberlyne/explore_last_segment',
  TYPING_ETA_MAP: '@tamberlyne/typing_eta_map',
  DEVELOPER_MODE: '@tamberlyne/developer_mode',
  DEVELOPER_SETTINGS: '@tamberlyne/developer_settings',
  /** Followed by ":", the surface, ":" and the feature type. */
  LAST_SEEN_FEATURE_CREDIT_BALANCE: '@tamberlyne/lastSeenFeatureCreditBalance',
  SEEN_STARTUP_NOTICE_IDS: '@tamberlyne/seen_startup_notice_ids',
  KEYCHAIN_ACCESSIBILITY_MIGRATED: '@tamberlyne/keychain_accessibility_migrated',
  FICTION_NOTICE_ACCEPTED_AT: '@tamberlyne/fiction_notice_accepted_at',
  /** Followed by ":" and the user id. */
  WEB_NUDGE_PREFIX: '@tamberlyne/web_nudge',

  /** Copies of the tokens while their secure writes are pending. */
  ACCESS_TOKEN_LOCAL: '@tamberlyne/access_token_local',
  REFRESH_TOKEN_PENDING: '@tamberlyne/refresh_token_pending',

  /** These three lie in the secure store. */
  ACCESS_TOKEN: 'tamberlyne_secure_access_token',
  REFRESH_TOKEN: 'tamberlyne_secure_refresh_token',
  JOURNAL_KEY: 'tamberlyne_secure_journal_key',
} as const;
