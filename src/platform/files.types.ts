export interface LocalFile {
  uri: string;
  name?: string;
  type?: string;
}

export interface Files {
  getInfo(uri: string): Promise<{ exists: boolean; size: number }>;
  /** Into the cache directory, replacing a file of that name. Returns the file's address. */
  download(url: string, name: string): Promise<string>;
  /** A file that doesn't exist is no failure. */
  remove(uri: string): Promise<void>;
  /** The local address of a required asset, fetched first where it must be. */
  loadAsset(asset: number): Promise<string>;
  /** Adds a local file to a form that `fetch` will send. */
  appendForFetch(form: FormData, field: string, file: LocalFile): Promise<void>;
  /** Adds a local file to a form that the HTTP client will send. */
  appendForXhr(form: FormData, field: string, file: LocalFile): Promise<void>;
}
