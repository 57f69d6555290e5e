export interface AdConsent {
  /** Learns whether the user must be asked for consent to ads, and asks when so. */
  configure(): Promise<void>;
  /** Forgets the answer. */
  reset(): void;
}
