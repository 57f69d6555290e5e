import type { AdConsent } from './adConsent';

/** The sandbox's advertisements follow nobody, so there is nothing to consent to. */
export const adConsent: AdConsent = {
  configure: async () => undefined,
  reset: () => undefined,
};
