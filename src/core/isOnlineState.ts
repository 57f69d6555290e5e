import type { NetworkState } from '@/platform/network.types';

/** A device that can't tell whether the internet is reachable is taken at its word. */
export const isOnlineState = ({ isConnected, isInternetReachable }: NetworkState) =>
  isConnected === true && isInternetReachable !== false;
