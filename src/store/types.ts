/** A running promotion. The picture stands in place of the texts. */
export interface StoreBanner {
  image_url?: string;
  title?: string;
  subtitle?: string;
  ends_at?: string;
}

/** What the wallet's reply tells of the daily check-in. */
export interface CheckInSummary {
  claimable: boolean;
  next_claim_at: string | null;
}
