/*
 * Reads and lowers the free uses per feature: an unlisted type counts as 0, and `withCreditUsed`
 * returns a new array whose balances don't drop below 0.
 */
import type { FeatureCredit } from './types';

export const getFreeBalance = (credits: FeatureCredit[], featureType: string): number =>
  credits.find(({ feature_type }) => feature_type === featureType)?.balance ?? 0;

export const withCreditUsed = (credits: FeatureCredit[], featureType: string): FeatureCredit[] =>
  credits.map((credit) =>
    credit.feature_type === featureType
      ? { ...credit, balance: Math.max(0, credit.balance - 1) }
      : credit,
  );
