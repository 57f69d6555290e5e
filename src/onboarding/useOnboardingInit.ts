import { useCallback, useRef, useState } from 'react';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';

import { resolveOnboarding, type Resolution } from './startup/resolveOnboarding';

interface OnboardingInitState extends Resolution {
  isLoading: boolean;
  error: string | null;
}

const UNRESOLVED: Resolution = { resolutionSource: 'none', isComplete: false, backendStatus: null };

/**
 * Whether the user who has just signed in still has to go through onboarding. For a component that
 * lives as long as the session.
 */
export function useOnboardingInit() {
  const [state, setState] = useState<OnboardingInitState>({
    ...UNRESOLVED,
    isLoading: true,
    error: null,
  });
  const isRunning = useRef(false);

  const initialize = useCallback(async () => {
    if (isRunning.current) return;
    isRunning.current = true;
    const session = APIService.sessionSignal;
    setState((current) => ({ ...current, isLoading: true, error: null }));
    try {
      setState({ ...(await resolveOnboarding()), isLoading: false, error: null });
    } catch (failure) {
      // The sign-in follows.
      if (session.aborted) return;
      logger.error('[useOnboardingInit] Failed after all retries:', failure);
      setState({
        ...UNRESOLVED,
        isLoading: false,
        error: 'Something went wrong. Please try again.',
      });
    } finally {
      isRunning.current = false;
    }
  }, []);

  return { ...state, initialize, retry: initialize };
}
