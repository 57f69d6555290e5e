/*
 * Carries news of the session and the server from the code that finds it out to whoever has
 * subscribed. Each kind of event has a listener list of its own, a method to subscribe, which
 * returns the function that unsubscribes, and a method to emit. Only the cleared session has a
 * pause between announcements; the others go out each time they are emitted. Senders and listeners
 * meet in the one instance exported at the end.
 */
import { hasElapsed } from '@/core/hasElapsed';
import { ListenerList } from '@/core/ListenerList';

import type { FeatureFlags } from './types';

/**
 * Counted from the last announcement that went out, not from the last attempt.
 */
const AUTH_CLEARED_DEBOUNCE_MS = 100;

/** How the networking units tell screens and providers about the session and the server. */
class AuthEvents {
  /**
   * The text given to each list opens the log line when one of its listeners throws, so the log
   * tells which event it was.
   */
  private authClearedListeners = new ListenerList('Error in auth cleared listener:');
  private authSuccessListeners = new ListenerList('Error in auth success listener:');
  private flagsUpdatedListeners = new ListenerList<[flags: FeatureFlags]>(
    'Error in flags updated listener:',
  );
  private connectivityErrorListeners = new ListenerList('Error in connectivity error listener:');
  private connectivityResolvedListeners = new ListenerList(
    'Error in connectivity resolved listener:',
  );
  private upgradeRequiredListeners = new ListenerList<[message: string]>(
    'Error in upgrade required listener:',
  );
  private maintenanceRequiredListeners = new ListenerList(
    'Error in maintenance required listener:',
  );
  private callLostListeners = new ListenerList('Error in call lost listener:');
  /**
   * In milliseconds, as Date.now gives them. 0 means that no pause is running, as it lies far more
   * than 100 ms back.
   */
  private lastAuthClearedAt = 0;

  onAuthCleared(listener: () => void) {
    return this.authClearedListeners.subscribe(listener);
  }

  /** Several requests often find out at once that the session is over: one announcement is enough. */
  emitAuthCleared() {
    // After an announcement at 0 ms, a call at 60 is dropped and leaves the time as it is, so a
    // call at 120 goes out.
    if (!hasElapsed(AUTH_CLEARED_DEBOUNCE_MS, this.lastAuthClearedAt)) return;
    // Noted before the listeners run: if one of them causes another call, that call falls into the
    // pause and does not start a second round.
    this.lastAuthClearedAt = Date.now();
    this.authClearedListeners.emit();
  }

  /** A new session's end is news, however soon it comes. */
  resetDebounce() {
    // The next emitAuthCleared goes out even within 100 ms of the last one.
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

  /**
   * Hands the flags to the listeners and keeps no copy, so whoever subscribes later doesn't learn
   * of them from here.
   */
  emitFlagsUpdated(flags: FeatureFlags) {
    this.flagsUpdatedListeners.emit(flags);
  }

  onConnectivityError(listener: () => void) {
    return this.connectivityErrorListeners.subscribe(listener);
  }

  /**
   * Not held back: several failures in a row reach the listeners as several calls.
   */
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

  /**
   * The message goes to the listeners unchanged.
   */
  emitUpgradeRequired(message: string) {
    this.upgradeRequiredListeners.emit(message);
  }

  onMaintenanceRequired(listener: () => void) {
    return this.maintenanceRequiredListeners.subscribe(listener);
  }

  emitMaintenanceRequired() {
    this.maintenanceRequiredListeners.emit();
  }

  onCallLost(listener: () => void) {
    return this.callLostListeners.subscribe(listener);
  }

  emitCallLost() {
    this.callLostListeners.emit();
  }
}

export const AuthEventEmitter = new AuthEvents();
