/**
 * Holds the gem price of a selfie, used alike for labels, the check before paying and the
 * shortfall prompt, and the translation keys that `useDateSelfie` picks by its host.
 */
export const DATE_SELFIE_COST_GEMS = 199;

/** Each place that offers a selfie has texts of its own. */
export const SELFIE_TEXTS = {
  ending: {
    free: 'date.free',
    action: 'date.createADateSelfie',
    promoTitle: 'date.promoExpired',
    promoMessage: 'date.freeSelfiePromoUnavailable',
    networkError: 'date.selfieNetworkError',
    failed: 'date.selfieCreateFailed',
  },
  replay: {
    free: 'dateReplay.free',
    action: 'dateReplay.createDateSelfieAction',
    promoTitle: 'dateReplay.promoExpiredTitle',
    promoMessage: 'dateReplay.promoExpiredMessage',
    networkError: 'dateReplay.selfieNetworkError',
    failed: 'dateReplay.selfieCreateError',
  },
} as const;
