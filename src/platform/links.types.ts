export interface ParsedLink {
  scheme: string | null;
  /** Without a leading slash; null when the link has none. For the app's own scheme it begins with what stands after "://". */
  path: string | null;
  queryParams: Readonly<Record<string, string | string[] | undefined>>;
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
