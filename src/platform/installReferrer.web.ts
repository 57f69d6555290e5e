import type { InstallReferrer } from './installReferrer.types';

/** What the store answers when nobody's link led to it. */
export const installReferrer: InstallReferrer = {
  read: async () => ({
    info: {
      installReferrer: 'utm_source=google-play&utm_medium=organic',
      installVersion: null,
      referrerClickTimestampSeconds: 0,
      installBeginTimestampSeconds: 0,
    },
    error: null,
  }),
};
