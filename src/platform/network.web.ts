/*
 * Keeps a single network state for the browser, which starts from navigator.onLine and changes
 * through sandboxDevice.setNetwork. The browser's own online and offline events take the same
 * path, so listeners hear of both kinds of change.
 */
import { sandboxDevice } from './browser/sandboxDevice';
import type { Network, NetworkState } from './network.types';

declare global {
  interface SandboxDevice {
    setNetwork(change: Partial<NetworkState>): void;
  }
}

const online: NetworkState = { type: 'wifi', isConnected: true, isInternetReachable: true };
const offline: NetworkState = { type: 'none', isConnected: false, isInternetReachable: false };

let state = globalThis.navigator?.onLine === false ? offline : online;
const listeners = new Set<(state: NetworkState) => void>();

sandboxDevice.setNetwork = (change) => {
  // A partial change keeps the other fields: { isInternetReachable: false } while online leaves
  // type 'wifi' and isConnected true.
  state = { ...state, ...change };
  listeners.forEach((listener) => listener(state));
};
globalThis.addEventListener?.('online', () => sandboxDevice.setNetwork(online));
globalThis.addEventListener?.('offline', () => sandboxDevice.setNetwork(offline));

export const network: Network = {
  getState: async () => state,
  onChange(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
