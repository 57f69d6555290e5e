/*
 * Stands in for the signed-in session in tests. `Session` publishes the player's state as the
 * `AuthContext`, while `signOut` and `become` change that state and then send the matching auth
 * event, as listeners outside React need it.
 */
import { act } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { AuthContext, type AuthContextValue } from '@/account/AuthProvider';
import { AuthEventEmitter } from '@/api/authEvents';
import type { UserAccount } from '@/api/types';
import { Store, useStore } from '@/core/Store';

/**
 * A string replaces just the id; an object may replace any field.
 */
const account = (who: string | Partial<UserAccount>): UserAccount => ({
  user_id: 'anna',
  email: 'player@example.com',
  created_at: '2026-01-01T00:00:00Z',
  ...(typeof who === 'string' ? { user_id: who } : who),
});

/** Whoever holds the phone in a test: signed in as `who`, or nobody for null. */
export class Player extends Store<AuthContextValue> {
  /**
   * Leaving `who` out means anna, while null means nobody. `rest` is spread last, so it wins over
   * everything before it.
   */
  constructor(
    who: string | Partial<UserAccount> | null = 'anna',
    rest?: Partial<AuthContextValue>,
  ) {
    super({
      isAuthenticated: who !== null,
      isLoading: false,
      user: who === null ? null : account(who),
      flags: {},
      connectivityError: false,
      isRetryingConnection: false,
      login: jest.fn(),
      logout: jest.fn(),
      refreshAuthState: jest.fn(),
      retryConnection: jest.fn(),
      ...rest,
    });
  }

  /** In the place of `AuthProvider`. */
  readonly Session = ({ children }: { children: ReactNode }) => (
    <Session player={this}>{children}</Session>
  );

  async signOut(): Promise<void> {
    await act(() => {
      // Set before the event goes out, so that its listeners already find nobody signed in.
      this.set({ isAuthenticated: false, user: null, flags: {} });
      AuthEventEmitter.resetDebounce();
      AuthEventEmitter.emitAuthCleared();
    });
  }

  /** Whoever was signed in signs out first. */
  async become(who: string | Partial<UserAccount>): Promise<void> {
    if (this.get().isAuthenticated) await this.signOut();
    // Drawn in an `act` of its own, before the success event is sent.
    await act(() => this.set({ isAuthenticated: true, user: account(who) }));
    await act(() => AuthEventEmitter.emitAuthSuccess());
  }
}

/**
 * A component of its own, so that it can subscribe with a hook and redraw when the player changes.
 */
function Session({ player, children }: { player: Player; children: ReactNode }) {
  return <AuthContext value={useStore(player, (session) => session)}>{children}</AuthContext>;
}
