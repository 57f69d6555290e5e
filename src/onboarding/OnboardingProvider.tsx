import { createContext, useContext, useEffect, useMemo, useState, type ReactNode } from 'react';

import { useOwned } from '@/account/useOwned';
import { AuthEventEmitter } from '@/api/authEvents';
import { StorageService } from '@/api/storage';
import { useStore } from '@/core/Store';

import { parseDateISO, toLocalDate } from './birthday';
import { INITIAL_ONBOARDING_STATE } from './constants';
import { expectLaunchLink, forgetLaunchLink } from './links/useDeepLinkInterceptor';
import { atStep, fromBackend, withStepComplete } from './state/changes';
import { OnboardingRecord, type Change } from './state/OnboardingRecord';
import type { InterestedIn, OnboardingData, OnboardingState, OnboardingStatus } from './types';
import { getZodiacSign } from './zodiac';

/** They are one player's: they keep their identity through the session, and do nothing after it. */
interface OnboardingActions {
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

type OnboardingContextValue = OnboardingState & OnboardingActions;

const OnboardingContext = createContext<OnboardingContextValue | null>(null);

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
        zodiacSign: dateOfBirth ? getZodiacSign(toLocalDate(parseDateISO(dateOfBirth))).sign : null,
      }),
    setInterestedIn: (interestedIn) => updateData({ interestedIn }),
    setBio: (bio) => updateData({ bio }),
  };
}

interface ProviderProps {
  /** Everything is mounted anew after a crash, and nobody has launched the app again. */
  isSecondTry?: boolean;
  children: ReactNode;
}

export function OnboardingProvider({ isSecondTry = false, children }: ProviderProps) {
  const record = useOwned((userId) => new OnboardingRecord(userId));
  const state = useStore(record, (all) => all);
  const actions = useMemo(() => actionsOn(record.change), [record]);
  const value = useMemo(() => ({ ...state, ...actions }), [state, actions]);
  // Only the first record is waited for: a sign-in must not take the app off the screen.
  const [isLoaded, setIsLoaded] = useState(false);

  // Nothing below is mounted before the record is loaded, so this comes first.
  useEffect(() => {
    if (!isSecondTry) expectLaunchLink();
  }, [isSecondTry]);
  useEffect(() => {
    void record.loaded.then(() => setIsLoaded(true));
    return AuthEventEmitter.onAuthCleared(() => {
      // Before React gets to it: a step that is left now would store the answers again.
      record.close();
      void StorageService.clearOnboardingData();
      forgetLaunchLink();
    });
  }, [record]);

  if (!isLoaded) return null;
  return <OnboardingContext.Provider value={value}>{children}</OnboardingContext.Provider>;
}

export function useOnboarding(): OnboardingContextValue {
  const context = useContext(OnboardingContext);
  if (!context) throw new Error('useOnboarding must be used within an OnboardingProvider');
  return context;
}
