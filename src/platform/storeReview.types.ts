export interface StoreReview {
  isAvailable(): Promise<boolean>;
  /** Asks for the dialog. Nobody learns whether the user saw it or rated. */
  request(): Promise<void>;
}
