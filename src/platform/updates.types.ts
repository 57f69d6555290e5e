export interface Updates {
  /** Whether the running script bundle is the one that came with the installed app. */
  readonly isEmbedded: boolean;
  readonly updateId: string | null;
  /** Whether an update is waiting to be downloaded. */
  check(): Promise<boolean>;
  /** Downloads it; true when a new bundle was stored. */
  download(): Promise<boolean>;
  /** Restarts the script into the newest stored bundle. */
  reload(): Promise<void>;
}
