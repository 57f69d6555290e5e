import type { GlobalXpProgress } from '@/api/types';
import type { CheckInState, StoreBanner } from '@/store/types';

import type {
  DailyGemsClaimResult,
  DailyGemsState,
  FeatureCredit,
  GlobalLevelUp,
  UserState,
} from './types';

export interface WalletState extends CheckInState {
  isInitialized: boolean;
  isLoading: boolean;
  /** The server has told what this user owns; until then the values below mean nothing. */
  hasLoaded: boolean;
  gemBalance: number;
  globalLevel: number;
  globalXp: number;
  globalXpProgress: GlobalXpProgress | null;
  dailyGems?: DailyGemsState;
  /** The countdown to the next daily gems has ended here, which the server may not have told yet. */
  hasCountdownEnded: boolean;
  storeBanners: StoreBanner[];
  availablePromos: string[];
  featureCredits: FeatureCredit[];
}

export const EMPTY_WALLET: WalletState = {
  isInitialized: false,
  isLoading: true,
  hasLoaded: false,
  gemBalance: 0,
  globalLevel: 1,
  globalXp: 0,
  globalXpProgress: null,
  hasCountdownEnded: false,
  storeBanners: [],
  availablePromos: [],
  featureCredits: [],
  checkInStatus: null,
  isDailyCheckInClaimable: false,
  checkInInventory: {},
};

export const withUserState = (wallet: WalletState, server: UserState): WalletState => ({
  ...wallet,
  hasLoaded: true,
  gemBalance: server.gem_balance,
  globalLevel: server.global_level,
  globalXp: server.global_xp,
  globalXpProgress: server.global_xp_progress ?? null,
  dailyGems: server.daily_gems ?? undefined,
  hasCountdownEnded:
    wallet.hasCountdownEnded &&
    !server.daily_gems?.is_claimable &&
    // A new time: they were claimed on another device, or by a call whose reply got lost.
    server.daily_gems?.next_claim_available === wallet.dailyGems?.next_claim_available,
  availablePromos: server.available_promos ?? [],
  featureCredits: server.feature_credits ?? [],
});

const USUAL_DAILY_GEMS = 15;

export const withDailyGemsClaimed = (
  wallet: WalletState,
  { gem_balance, next_claim_available }: DailyGemsClaimResult,
): WalletState => ({
  ...wallet,
  gemBalance: gem_balance,
  dailyGems: {
    is_claimable: false,
    next_claim_available,
    amount: wallet.dailyGems?.amount ?? USUAL_DAILY_GEMS,
  },
  hasCountdownEnded: false,
});

/** XP earned in a chat or on a date. Only the server raises a level, whatever the XP says. */
export function withXp(
  wallet: WalletState,
  levelUp: GlobalLevelUp | null,
  xpEarned: number,
): WalletState {
  const earned = levelUp ? levelUp.xp_earned : xpEarned;
  if (!levelUp && earned <= 0) return wallet;
  const progress = wallet.globalXpProgress;
  const current_xp = (progress?.current_xp ?? 0) + earned;
  return {
    ...wallet,
    globalLevel: levelUp?.new_level ?? wallet.globalLevel,
    globalXp: wallet.globalXp + earned,
    globalXpProgress: progress && {
      ...progress,
      current_xp,
      // The thresholds of the new level come with the next refresh.
      progress_percent: levelUp ? 0 : percentOfLevel({ ...progress, current_xp }),
    },
  };
}

function percentOfLevel(progress: GlobalXpProgress): number {
  const { current_xp, xp_for_current_level, xp_for_next_level, progress_percent } = progress;
  const span = xp_for_next_level - xp_for_current_level;
  if (span <= 0) return progress_percent;
  return Math.min(100, Math.round(((current_xp - xp_for_current_level) / span) * 1000) / 10);
}
