/** Gems, levels and credits are not in the cache: for those there is `refreshUserState`. */
export const walletKeys = {
  energy: ['energy'],
} as const;
