/**
 * Holds the query keys of the store. The ad keys all begin with 'ads', so invalidating that prefix
 * in TanStack Query reaches each of them.
 */
export const storeKeys = {
  features: ['features'],
  ads: ['ads'],
  gemsAdStatus: ['ads', 'store-gems-status'],
} as const;

export const adsStatusQueryKey = ['ads', 'status'] as const;
