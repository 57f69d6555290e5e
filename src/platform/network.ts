/*
 * Passes NetInfo's reports on to the app, one on request and one at each change, cut down to
 * NetworkState's three fields.
 */
import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

import type { Network } from './network.types';

const state = ({ type, isConnected, isInternetReachable }: NetInfoState) => ({
  type,
  isConnected,
  isInternetReachable,
});

export const network: Network = {
  getState: async () => state(await NetInfo.fetch()),
  onChange: (listener) => NetInfo.addEventListener((report) => listener(state(report))),
};
