/*
 * Keeps the connectivity error and the running retry as React state, fed by the auth events. While
 * the error stands, the hook also listens to the network and retries by itself when a connection
 * is reported.
 */
import { useCallback, useEffect, useState } from 'react';

import { AuthEventEmitter } from '@/api/authEvents';
import { TokenRefreshService } from '@/api/tokenRefresh';
import { network } from '@/platform/network';

/** Whether the server could not confirm the session, and the ways out of that. */
export function useConnectivity() {
  const [connectivityError, setConnectivityError] = useState(false);
  const [isRetryingConnection, setIsRetryingConnection] = useState(false);

  // Has no dependencies and so keeps its identity, which spares the effects below a new
  // subscription on each render.
  const clearConnectivityError = useCallback(() => {
    setConnectivityError(false);
    setIsRetryingConnection(false);
  }, []);

  const retryConnection = useCallback(async () => {
    setIsRetryingConnection(true);
    try {
      await TokenRefreshService.refreshToken();
      clearConnectivityError();
    } catch {
      // The error stays set, so the network listener remains and a later connection tries again.
      setIsRetryingConnection(false);
    }
  }, [clearConnectivityError]);

  useEffect(() => {
    const subscriptions = [
      AuthEventEmitter.onConnectivityError(() => setConnectivityError(true)),
      AuthEventEmitter.onConnectivityResolved(clearConnectivityError),
    ];
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }, [clearConnectivityError]);

  useEffect(() => {
    // Once the error is cleared, the effect's cleanup has removed the listener and none is added.
    if (!connectivityError) return undefined;
    return network.onChange(({ isConnected }) => {
      if (isConnected) void retryConnection();
    });
  }, [connectivityError, retryConnection]);

  return { connectivityError, isRetryingConnection, retryConnection, clearConnectivityError };
}
