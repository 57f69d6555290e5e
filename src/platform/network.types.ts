/** `null` means that the device doesn't know. */
export interface NetworkState {
  /** "wifi", "cellular", "none", "unknown" and the like. */
  type: string;
  isConnected: boolean | null;
  isInternetReachable: boolean | null;
}

export interface Network {
  getState(): Promise<NetworkState>;
  /** Returns the function that ends the subscription. */
  onChange(listener: (state: NetworkState) => void): () => void;
}
