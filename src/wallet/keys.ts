import { playerKeyPrefix } from '@/api/playerKeys';
import { STORAGE_KEYS } from '@/api/storage';

/** Gems, levels and credits are not in the cache: for those there is `refreshUserState`. */
export const walletKeys = {
  energy: ['energy'],
} as const;

const LAST_SEEN_CREDITS = playerKeyPrefix(STORAGE_KEYS.LAST_SEEN_FEATURE_CREDIT_BALANCE);

export const lastSeenCreditsKey = (surface: string, featureType: string) =>
  `${LAST_SEEN_CREDITS}:${surface}:${featureType}`;
