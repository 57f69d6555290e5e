/*
 * Keeps a list of services and passes each piece of news about the user on to those that run on
 * the current platform. Services are registered first, then started together, once. Both the start
 * and the later calls catch errors service by service, so one that fails costs a warning in the
 * log and the rest still get their turn.
 */
import { logger } from '@/core/logger';

import type { TrackingProvider } from './types';

/** Tells every analytics and attribution service who the user is. No failure of theirs comes back. */
export class TrackingDispatcher {
  private readonly providers: TrackingProvider[] = [];
  /** Also in a browser, which stands in for the phone. */
  private readonly currentPlatform = 'android';
  private initialized = false;

  registerProvider(provider: TrackingProvider): void {
    // The name is the identity: a second provider of the same name is dropped without a word, and
    // the first stays.
    if (!this.providers.some(({ name }) => name === provider.name)) this.providers.push(provider);
  }

  async initialize(): Promise<void> {
    if (this.initialized) return;
    // Set before the first await, so an overlapping call returns at once. It does not wait for the
    // services, and a provider registered later is not started.
    this.initialized = true;
    await Promise.all(
      this.activeProviders().map(async (provider) => {
        // Catching in here keeps Promise.all from rejecting at the first failure.
        try {
          await provider.initialize();
        } catch (error) {
          logger.warn(`[TrackingDispatcher] ${provider.name} failed to start:`, error);
        }
      }),
    );
  }

  setUserId(userId: string): void {
    this.tellAll((provider) => provider.setUserId(userId));
  }

  setUserEmail(email: string | null | undefined): void {
    // Null, undefined and an empty address are not passed on, and a provider without this method
    // is skipped.
    if (email) this.tellAll((provider) => provider.setUserEmail?.(email));
  }

  clearUserId(): void {
    this.tellAll((provider) => provider.clearUserId());
  }

  private tellAll(tell: (provider: TrackingProvider) => void): void {
    for (const provider of this.activeProviders()) {
      try {
        tell(provider);
      } catch (error) {
        logger.warn(`[TrackingDispatcher] ${provider.name} failed:`, error);
      }
    }
  }

  private activeProviders(): TrackingProvider[] {
    return this.providers.filter(({ platforms }) => platforms.includes(this.currentPlatform));
  }
}

export const trackingDispatcher = new TrackingDispatcher();
