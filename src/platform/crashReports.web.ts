import { reporter } from './browser/sandboxDevice';
import type { CrashReports } from './crashReports';

const report = reporter('crashes');

export const crashReports: CrashReports = {
  setCollectionEnabled: async (enabled) => report('setCollectionEnabled', enabled),
  setUserId: async (userId) => report('setUserId', userId),
  setAttribute: async (name, value) => report('setAttribute', { [name]: value }),
  recordError: (error) => report('recordError', error.message),
  log: (message) => report('log', message),
};
