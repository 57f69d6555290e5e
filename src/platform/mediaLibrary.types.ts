export interface MediaLibrary {
  /** Whether the user lets the app add photos. */
  requestWritePermission(): Promise<boolean>;
  /** Adds a copy of a local file to the photo library. */
  save(uri: string): Promise<void>;
}
