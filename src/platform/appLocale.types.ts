/** The language that the operating system keeps for this app. Every call but `isAvailable` can throw. */
export interface AppLocale {
  /** False in an installed app that lacks the native module. */
  isAvailable(): boolean;
  /** Language tags in the system's order; empty or null when none is set. */
  getOverride(): readonly string[] | null;
  isWriteSupported(): boolean;
  /**
   * No tags clear the language. Answers "applied", "applied-recreating" when the system will recreate
   * the app's screen, or anything else for a failure.
   */
  setOverride(languageTags: readonly string[]): string;
}
