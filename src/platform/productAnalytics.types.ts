export type ProductProperties = Readonly<Record<string, unknown>>;

/** In a build without a key for the service nothing is sent. No call fails. */
export interface ProductAnalytics {
  /** "$set" and "$set_once" among the properties carry records about the person. */
  capture(event: string, properties?: ProductProperties): void;
  /** Ties the events of this device to a user. */
  identify(userId: string, properties?: ProductProperties): void;
  /** Forgets the user and begins anew under a new identity. */
  reset(): void;
  /** Sends now what waits to be sent. */
  flush(): Promise<void>;
}
