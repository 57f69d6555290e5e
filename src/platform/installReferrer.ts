/*
 * Wraps the package's callback in a promise; an error told to the callback resolves too, so
 * callers must look at `error`.
 */
import type * as Package from 'react-native-play-install-referrer';

import type { InstallReferrer } from './installReferrer.types';

const load = () => require('react-native-play-install-referrer') as typeof Package;

export const installReferrer: InstallReferrer = {
  read: () =>
    new Promise((resolve) => {
      load().PlayInstallReferrer.getInstallReferrerInfo((info, error) => resolve({ info, error }));
    }),
};
