import type { StoreReview } from './storeReview';

export const storeReview: StoreReview = {
  isAvailable: async () => false,
  request: async () => {
    throw new Error('A browser has no store to rate the app in');
  },
};
