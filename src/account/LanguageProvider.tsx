import {
  createContext,
  useContext,
  useEffect,
  useMemo,
  useState,
  useSyncExternalStore,
  type ReactNode,
} from 'react';

import { APIService } from '@/api/apiService';
import {
  getAvailableLanguages,
  getLaunchedLanguagesVersion,
  isRTL,
  subscribeLaunchedLanguages,
  type LanguageCode,
  type SupportedLanguage,
} from '@/i18n/languages';

import { useAuth } from './AuthProvider';
import { LanguageKeeper } from './language/LanguageKeeper';
import { LanguageRevertSheet } from './language/LanguageRevertSheet';
import type { Session } from './language/state';

export interface LanguageContextValue {
  language: LanguageCode;
  isRTL: boolean;
  /** What the user can choose from. */
  supported: readonly SupportedLanguage[];
  /** Fails when the choice can't be stored; it then holds until the app is closed. */
  setLanguage: (code: LanguageCode) => Promise<void>;
}

const LanguageContext = createContext<LanguageContextValue | null>(null);

export function LanguageProvider({ children }: { children: ReactNode }) {
  const { user, isAuthenticated, isLoading } = useAuth();
  const accountLanguage = isAuthenticated ? user?.language : undefined;
  const session = useMemo<Session>(
    () => ({ isLoading, isSignedIn: isAuthenticated, language: accountLanguage }),
    [isLoading, isAuthenticated, accountLanguage],
  );

  const [keeper] = useState(
    () => new LanguageKeeper((language) => APIService.updateProfile({ language })),
  );
  const state = useSyncExternalStore(keeper.store.subscribe, keeper.store.get);
  const { language, preference, osLocale, pendingOsWrite, syncOwed } = state;
  const launched = useSyncExternalStore(subscribeLaunchedLanguages, getLaunchedLanguagesVersion);

  // Each step looks again when something that it depends on has changed. The order matters: the
  // account hears of a language before a withdrawn one is taken back.
  useEffect(() => void keeper.start(), [keeper]);
  useEffect(
    () => void keeper.account.syncLanguageToServer(session),
    [keeper, session, preference, launched, syncOwed],
  );
  useEffect(
    () => void keeper.os.followAccount(session),
    [keeper, session, preference, launched, osLocale, pendingOsWrite],
  );
  useEffect(() => void keeper.follow(session), [keeper, session, preference, launched]);
  useEffect(() => void keeper.withdrawPreference(), [keeper, preference, launched]);
  useEffect(
    () => keeper.account.markOwed(session),
    [keeper, session, preference, launched, osLocale],
  );
  useEffect(
    () => void keeper.os.withdraw(),
    [keeper, preference, launched, osLocale, pendingOsWrite],
  );

  const supported = getAvailableLanguages();
  const value = useMemo<LanguageContextValue>(
    () => ({ language, isRTL: isRTL(language), supported, setLanguage: keeper.setLanguage }),
    [language, supported, keeper],
  );

  return (
    <LanguageContext value={value}>
      {children}
      <LanguageRevertSheet
        priorLanguage={state.priorLanguage}
        currentLanguage={language}
        onKeep={keeper.keep}
        onSwitchBack={keeper.switchBack}
        onDropped={keeper.forgetPrior}
      />
    </LanguageContext>
  );
}

export function useLanguage(): LanguageContextValue {
  const context = useContext(LanguageContext);
  if (!context) throw new Error('useLanguage must be used within LanguageProvider');
  return context;
}
