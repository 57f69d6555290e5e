/*
 * Holds the signed-in session in React state and hands it, with the actions that change it, to the
 * components below. A session enters from storage at mount or from a Google sign-in, and both
 * paths run startServices before success is announced. It leaves through logout or through the
 * onAuthCleared event, which can come without any user action. Other effects follow push token
 * changes and report app opens and closes while someone is signed in. The last player's id sits in
 * a ref beside the state, so that cleanup can still name the player once the session is null.
 */
import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
  type ReactNode,
} from 'react';

import { firebaseAnalyticsProvider } from '@/analytics/providers';
import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import { APIService } from '@/api/apiService';
import { AuthEventEmitter } from '@/api/authEvents';
import { AuthService } from '@/api/authService';
import { StorageService } from '@/api/storage';
import type { AuthRecord, FeatureFlags, UserAccount } from '@/api/types';
import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { onForeground as countReviewSession } from '@/core/reviewGate';

import { markAppClose, markAppOpen } from './session/appReports';
import {
  handlePushTokenChange,
  registerForPushNotificationsIfPermitted,
  type SessionNotifications,
} from './session/pushRegistration';
import { reportAs } from './session/reportedPlayer';
import { signOut } from './session/signOut';
import { useConnectivity } from './session/useConnectivity';

export type { SessionNotifications };

export interface AuthContextValue {
  isAuthenticated: boolean;
  /** While it is not known yet whether someone is signed in. */
  isLoading: boolean;
  user: UserAccount | null;
  flags: FeatureFlags;
  /** The server could not confirm the session; it is kept. */
  connectivityError: boolean;
  isRetryingConnection: boolean;
  /** Fails with a message that may be shown. */
  login(): Promise<void>;
  logout(allDevices?: boolean): Promise<void>;
  refreshAuthState(): Promise<void>;
  retryConnection(): Promise<void>;
}

/**
 * A null session means signed out. A session whose user is null still counts as signed in, so code
 * that needs the user must check for it separately.
 */
interface Session {
  user: UserAccount | null;
  flags: FeatureFlags;
}

/**
 * One shared object stands for "no flags", so readers can index it without a null check and get
 * the same reference on each render.
 */
const NO_FLAGS: FeatureFlags = {};
export const AuthContext = createContext<AuthContextValue | null>(null);

interface Props {
  /** Always the same object: another one restores the session anew. */
  notifications: SessionNotifications;
  children: ReactNode;
}

export function AuthProvider({ notifications, children }: Props) {
  const [session, setSession] = useState<Session | null>(null);
  const [isLoading, setIsLoading] = useState(true);
  const { connectivityError, isRetryingConnection, retryConnection, clearConnectivityError } =
    useConnectivity();
  const tracking = usePostHogTracking();
  const isAuthenticated = session !== null;
  // Not read from the state: the server may end a session before React has drawn it.
  const lastUserId = useRef<string>(undefined);

  // The session is set before the services start, but isLoading drops only after both. Reading and
  // resuming each catch their own failures, so a broken storage or a failed start still ends the
  // loading state.
  const checkAuthStatus = useCallback(async () => {
    const auth = await readStoredSession();
    lastUserId.current = auth?.user?.user_id;
    // A null record passes through as a null session, which is how a signed-out start is shown.
    setSession(auth && { user: auth.user ?? null, flags: auth.flags });
    if (auth) await resumeSession(auth.user, notifications);
    setIsLoading(false);
  }, [notifications]);

  // Raises isLoading again, so whoever waits on it waits for this second read too.
  const refreshAuthState = useCallback(async () => {
    setIsLoading(true);
    await checkAuthStatus();
  }, [checkAuthStatus]);

  const login = useCallback(async () => {
    tracking.trackSignInStarted('google');
    try {
      // The default covers only an undefined user. Flags may also arrive as null, which the ??
      // further down turns into NO_FLAGS.
      const { user = null, flags, is_new_user } = await AuthService.authenticateWithGoogle();
      // A session can end without a sign-out: a backup brings its records back, but not its tokens.
      await StorageService.clearPlayerData();
      // The ref is set next to the state, so an onAuthCleared that arrives before the next render
      // already clears the reminders of the new player.
      lastUserId.current = user?.user_id;
      setSession({ user, flags: flags ?? NO_FLAGS });
      clearConnectivityError();
      await startServices(user);
      if (user) tracking.identifyUser(user.user_id, user.created_at);
      tracking.trackSignInCompleted('google');
      if (is_new_user) firebaseAnalyticsProvider.logEvent('registration');
      AuthEventEmitter.emitAuthSuccess();
      void markAppOpen();
    } catch (error) {
      logger.error('Login failed:', error);
      const message = error instanceof Error ? error.message : String(error);
      // Matches both spellings in any case: "Sign in canceled" is reported as cancelled, "Network
      // request failed" as error.
      const reason = /cancell?ed/i.test(message) ? 'cancelled' : 'error';
      tracking.trackSignInFailed('google', reason, message);
      // Passed on after it is reported, because the caller has to tell the user; swallowing it
      // here would make a failed login look like a success.
      throw error;
    }
  }, [tracking, clearConnectivityError]);

  // Works after setSession(null) because the id comes from the ref. With no known player there is
  // nothing to clear.
  const clearReminders = useCallback(async () => {
    if (lastUserId.current) await notifications.clearUserNotificationState(lastUserId.current);
  }, [notifications]);

  // signOut receives the state change as a callback, so it decides at which point of its own steps
  // the screen turns to signed out.
  const logout = useCallback(
    (allDevices = false) =>
      signOut({ allDevices, clearReminders, showSignedOut: () => setSession(null) }),
    [clearReminders],
  );

  useEffect(() => {
    // Flags that arrive while nobody is signed in are dropped: the updater returns null for a null
    // session rather than creating one.
    const subscriptions = [
      // The server ends sessions too, and then nobody has signed out.
      AuthEventEmitter.onAuthCleared(() => {
        setSession(null);
        APIService.cleanup();
        void StorageService.clearPlayerData();
        void clearReminders();
      }),
      AuthEventEmitter.onFlagsUpdated((flags) =>
        setSession((current) => current && { ...current, flags }),
      ),
    ];
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }, [clearReminders]);

  useEffect(() => {
    // eslint-disable-next-line react-hooks/set-state-in-effect -- only after the storage has answered
    void checkAuthStatus();
  }, [checkAuthStatus]);

  // Subscribes again when isAuthenticated changes, since the handler captures the value; an old
  // handler would go on passing the former state. The function that onTokenRefresh returns serves
  // as the effect's cleanup.
  useEffect(
    () =>
      notifications.onTokenRefresh(
        () => void handlePushTokenChange(notifications, isAuthenticated),
      ),
    [notifications, isAuthenticated],
  );

  // Depends on the boolean and not on the session, so new flags or user data don't tear down and
  // rebuild these subscriptions.
  useEffect(() => {
    if (!isAuthenticated) return undefined;
    const subscriptions = [
      foregroundCoordinator.onForeground(() => {
        void markAppOpen();
        void countReviewSession();
      }, 0),
      foregroundCoordinator.onBackground(() => void markAppClose()),
    ];
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }, [isAuthenticated]);

  const value = useMemo(
    () => ({
      isAuthenticated,
      isLoading,
      user: session?.user ?? null,
      flags: session?.flags ?? NO_FLAGS,
      connectivityError,
      isRetryingConnection,
      login,
      logout,
      refreshAuthState,
      retryConnection,
    }),
    [
      session,
      isAuthenticated,
      isLoading,
      connectivityError,
      isRetryingConnection,
      login,
      logout,
      refreshAuthState,
      retryConnection,
    ],
  );
  return <AuthContext.Provider value={value}>{children}</AuthContext.Provider>;
}

/** Never fails: the loading screen waits for it. */
async function readStoredSession(): Promise<AuthRecord | null> {
  // The replay is awaited before the record is read, so the read comes after those writes. If
  // either step fails, the result is null and this start counts as signed out.
  try {
    await StorageService.replayPendingSecureWrites();
    return await StorageService.getAuth();
  } catch (error) {
    logger.error('Failed to determine auth status:', error);
    return null;
  }
}

async function resumeSession(
  user: UserAccount | null,
  notifications: SessionNotifications,
): Promise<void> {
  // Not awaited and outside the try: the start of the session doesn't wait for it.
  void StorageService.upgradeKeychainAccessibilityIfNeeded();
  try {
    // Success is announced only once the services are up. A failure skips the steps after it but
    // leaves the session in place, so being offline at the start signs nobody out.
    await startServices(user);
    AuthEventEmitter.emitAuthSuccess();
    void markAppOpen();
    void registerForPushNotificationsIfPermitted(notifications);
  } catch (error) {
    logger.error('Post-auth initialization failed (keeping session):', error);
  }
}

/** After a restart or a sign-in: the reports know whose they are, and the token stays fresh. */
async function startServices(user: UserAccount | null): Promise<void> {
  // Set before initialize, so that whatever is reported during it already carries the right
  // player, or none for a null user.
  reportAs(user);
  await APIService.initialize();
}

export function useAuth(): AuthContextValue {
  const context = useContext(AuthContext);
  if (!context) throw new Error('useAuth must be used within an AuthProvider');
  return context;
}

/**
 * A flag that the server didn't send reads as false, and so does each name while nobody is signed
 * in.
 */
export function useFeatureFlag(name: string): boolean {
  return Boolean(useAuth().flags[name]);
}
