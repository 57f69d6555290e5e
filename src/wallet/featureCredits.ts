import type { FeatureCredit } from './types';

export const getFreeBalance = (credits: FeatureCredit[], featureType: string): number =>
  credits.find(({ feature_type }) => feature_type === featureType)?.balance ?? 0;
