import { hasElapsed } from '@/core/hasElapsed';
import { logger } from '@/core/logger';

import type { FeatureFlags } from './types';

/** Listeners to one event. An emission reaches those that were there when it began. */
class ListenerList<Args extends unknown[]> {
  private listeners: ((...args: Args) => void)[] = [];

  constructor(private readonly eventName: string) {}

  subscribe(listener: (...args: Args) => void): () => void {
    this.listeners = [...this.listeners, listener];
    return () => {
      this.listeners = this.listeners.filter((one) => one !== listener);
    };
  }

  emit(...args: Args): void {
    for (const listener of this.listeners) {
      try {
        listener(...args);
      } catch (error) {
        logger.error(`Error in ${this.eventName} listener:`, error);
      }
    }
  }
}

const AUTH_CLEARED_DEBOUNCE_MS = 100;

/** How the networking units tell screens and providers about the session and the server. */
class AuthEvents {
  private authClearedListeners = new ListenerList<[]>('auth cleared');
  private authSuccessListeners = new ListenerList<[]>('auth success');
  private flagsUpdatedListeners = new ListenerList<[flags: FeatureFlags]>('flags updated');
  private connectivityErrorListeners = new ListenerList<[]>('connectivity error');
  private connectivityResolvedListeners = new ListenerList<[]>('connectivity resolved');
  private upgradeRequiredListeners = new ListenerList<[message: string]>('upgrade required');
  private maintenanceRequiredListeners = new ListenerList<[]>('maintenance required');
  private lastAuthClearedAt = 0;

  onAuthCleared(listener: () => void) {
    return this.authClearedListeners.subscribe(listener);
  }

  /** Several requests often find out at once that the session is over: one announcement is enough. */
  emitAuthCleared() {
    if (!hasElapsed(AUTH_CLEARED_DEBOUNCE_MS, this.lastAuthClearedAt)) return;
    this.lastAuthClearedAt = Date.now();
    this.authClearedListeners.emit();
  }

  /** A new session's end is news, however soon it comes. */
  resetDebounce() {
    this.lastAuthClearedAt = 0;
  }

  onAuthSuccess(listener: () => void) {
    return this.authSuccessListeners.subscribe(listener);
  }

  emitAuthSuccess() {
    this.authSuccessListeners.emit();
  }

  onFlagsUpdated(listener: (flags: FeatureFlags) => void) {
    return this.flagsUpdatedListeners.subscribe(listener);
  }

  emitFlagsUpdated(flags: FeatureFlags) {
    this.flagsUpdatedListeners.emit(flags);
  }

  onConnectivityError(listener: () => void) {
    return this.connectivityErrorListeners.subscribe(listener);
  }

  emitConnectivityError() {
    this.connectivityErrorListeners.emit();
  }

  onConnectivityResolved(listener: () => void) {
    return this.connectivityResolvedListeners.subscribe(listener);
  }

  emitConnectivityResolved() {
    this.connectivityResolvedListeners.emit();
  }

  onUpgradeRequired(listener: (message: string) => void) {
    return this.upgradeRequiredListeners.subscribe(listener);
  }

  emitUpgradeRequired(message: string) {
    this.upgradeRequiredListeners.emit(message);
  }

  onMaintenanceRequired(listener: () => void) {
    return this.maintenanceRequiredListeners.subscribe(listener);
  }

  emitMaintenanceRequired() {
    this.maintenanceRequiredListeners.emit();
  }
}

export const AuthEventEmitter = new AuthEvents();
