export interface ParsedLink {
  /** Such as "zavrin" or "https". */
  scheme: string;
  /** What follows the host: "/alice" in "zavrin://u/alice", "/u/alice" in "https://example.com/u/alice". */
  path: string;
  queryParams: Readonly<Record<string, string>>;
}

export interface Links {
  /** The app's root address under its own scheme. */
  readonly prefix: string;
  /** The link that the app was launched with. */
  getInitialUrl(): Promise<string | null>;
  /** Links that arrive while the app runs. Returns the function that ends the subscription. */
  onUrl(listener: (url: string) => void): () => void;
  /** Fails on a text that is no link. */
  parse(url: string): ParsedLink;
  canOpen(url: string): Promise<boolean>;
  open(url: string): Promise<void>;
  /** The app's page in the system settings. */
  openAppSettings(): Promise<void>;
}
