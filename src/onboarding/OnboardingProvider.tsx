import {
  createContext,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
  type ReactNode,
} from 'react';

import { AuthEventEmitter } from '@/api/authEvents';
import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';

import { INITIAL_ONBOARDING_STATE } from './constants';
import { atStep, fromBackend, withStepComplete } from './state/changes';
import { loadOnboardingState, saveOnboardingState } from './state/onboardingStorage';
import type { InterestedIn, OnboardingData, OnboardingState, OnboardingStatus } from './types';
import { getZodiacSign } from './zodiac';

/** They keep their identity, and several in one event handler add up. */
export interface OnboardingActions {
  initializeFromBackend(status: OnboardingStatus): void;
  setCurrentStep(step: string): void;
  updateData(answers: Partial<OnboardingData>): void;
  markStepComplete(step: string, skipped: boolean, platform: string, data?: object): void;
  setTosAccepted(accepted: boolean): void;
  setGemsPopupShown(shown: boolean): void;
  setPersonaId(personaId: number): void;
  setSyncing(isSyncing: boolean): void;
  setPendingSync(pendingSync: boolean): void;
  resetState(): void;
  /** Sets the zodiac sign too. */
  setDateOfBirth(dateOfBirth: string | null): void;
  setInterestedIn(interestedIn: InterestedIn | null): void;
  setBio(bio: string | null): void;
}

export type OnboardingContextValue = OnboardingState & OnboardingActions;

const OnboardingContext = createContext<OnboardingContextValue | null>(null);

type Change = (state: OnboardingState) => OnboardingState;

function actionsOn(change: (change: Change) => void): OnboardingActions {
  const set = (fields: Partial<OnboardingState>) => change((state) => ({ ...state, ...fields }));
  const updateData = (answers: Partial<OnboardingData>) =>
    change((state) => ({ ...state, data: { ...state.data, ...answers } }));
  return {
    initializeFromBackend: (status) => change((state) => fromBackend(state, status)),
    setCurrentStep: (step) => change((state) => atStep(state, step)),
    updateData,
    markStepComplete(step, skipped, platform, data) {
      const completedAt = new Date().toISOString();
      change((state) => withStepComplete(state, { step, skipped, platform, data, completedAt }));
    },
    setTosAccepted: (accepted) =>
      set({
        tosAndAgeAccepted: accepted,
        tosAcceptedAt: accepted ? new Date().toISOString() : null,
      }),
    setGemsPopupShown: (gemsPopupShown) => set({ gemsPopupShown }),
    setPersonaId: (personaId) => set({ personaId }),
    setSyncing: (isSyncing) => set({ isSyncing }),
    setPendingSync: (pendingSync) => set({ pendingSync }),
    resetState: () => change(() => INITIAL_ONBOARDING_STATE),
    setDateOfBirth: (dateOfBirth) =>
      updateData({
        dateOfBirth: dateOfBirth || null,
        zodiacSign: dateOfBirth ? getZodiacSign(new Date(`${dateOfBirth}T00:00`)).sign : null,
      }),
    setInterestedIn: (interestedIn) => updateData({ interestedIn }),
    setBio: (bio) => updateData({ bio }),
  };
}

export function OnboardingProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState(INITIAL_ONBOARDING_STATE);
  const [isLoaded, setIsLoaded] = useState(false);
  const actions = useMemo(() => actionsOn(setState), []);
  const value = useMemo(() => ({ ...state, ...actions }), [state, actions]);
  const stored = useRef(INITIAL_ONBOARDING_STATE);

  useEffect(() => {
    void loadOnboardingState().then((saved) => {
      if (saved) setState(saved);
      setIsLoaded(true);
    });
    return AuthEventEmitter.onAuthCleared(() => {
      void StorageService.clearOnboardingData();
      actions.resetState();
    });
  }, [actions]);

  useEffect(() => {
    if (!isLoaded || state === stored.current) return;
    stored.current = state;
    saveOnboardingState(state).catch((error) =>
      logger.error('[OnboardingContext] Failed to persist state:', error),
    );
  }, [isLoaded, state]);

  if (!isLoaded) return null;
  return <OnboardingContext.Provider value={value}>{children}</OnboardingContext.Provider>;
}

export function useOnboarding(): OnboardingContextValue {
  const context = useContext(OnboardingContext);
  if (!context) throw new Error('useOnboarding must be used within an OnboardingProvider');
  return context;
}
