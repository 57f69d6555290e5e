import * as ExpoStoreReview from 'expo-store-review';

export interface StoreReview {
  isAvailable(): Promise<boolean>;
  /** Asks for the dialog. Nobody learns whether the user saw it or rated. */
  request(): Promise<void>;
}

export const storeReview: StoreReview = {
  isAvailable: () => ExpoStoreReview.isAvailableAsync(),
  request: () => ExpoStoreReview.requestReview(),
};
