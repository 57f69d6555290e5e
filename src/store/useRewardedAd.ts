import type { RewardedAd } from './types';

export const AD_PLACEMENT = { ENERGY: 'energy', SWIPE: 'swipe' } as const;

export const isAdUnderWay = ({ state }: RewardedAd): boolean =>
  state === 'claiming' || state === 'showing' || state === 'waiting_ssv';

interface AdOffer {
  placement: (typeof AD_PLACEMENT)[keyof typeof AD_PLACEMENT];
  matchId?: string;
}

const NO_AD: RewardedAd = {
  isReady: false,
  state: 'idle',
  error: null,
  hasAdFailure: false,
  watch: () => {},
};

/** The app can't show ads yet: none is ever ready, so no screen offers one. */
export const useRewardedAd = (_offer: AdOffer): RewardedAd => NO_AD;
