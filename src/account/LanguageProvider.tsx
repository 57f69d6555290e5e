/*
 * Connects the language logic to React and gives components the current language and a way to
 * change it. A LanguageKeeper owns the store and decides what is shown; an AccountLanguageSync
 * works on that same store and tells the server. A change in the store, the session or the list of
 * launched languages renders this component again, and the effects whose inputs changed then run
 * in the order in which they are written. The revert sheet closes the loop by sending the user's
 * answer back to the keeper.
 */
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
import { useStore } from '@/core/Store';
import {
  getAvailableLanguages,
  getLaunchedLanguagesVersion,
  isRTL,
  subscribeLaunchedLanguages,
  type LanguageCode,
  type SupportedLanguage,
} from '@/i18n/languages';
import { useAppRefresh } from '@/ui/useAppForeground';

import { useAuth } from './AuthProvider';
import { onAccountDeleted } from './deletion';
import { AccountLanguageSync } from './language/accountSync';
import { LanguageKeeper } from './language/LanguageKeeper';
import { LanguageRevertSheet } from './language/LanguageRevertSheet';
import type { Session } from './language/state';
import { useOwned, useUserId } from './useOwned';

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
  const { user, isLoading } = useAuth();
  const userId = useUserId();
  const accountLanguage = user?.language ?? undefined;
  // The effects compare this object by reference. Without the memo each render would make a new
  // one and run them all again.
  const session = useMemo<Session>(
    () => ({ isLoading, userId, language: accountLanguage }),
    [isLoading, userId, accountLanguage],
  );

  // The initializer runs once per mount, so the store and its state survive every later render.
  const [keeper] = useState(() => new LanguageKeeper());
  const account = useOwned(
    (owner) =>
      new AccountLanguageSync(owner, keeper.store, (language) =>
        APIService.updateProfile({ language }),
      ),
  );
  // Takes the whole state on purpose: recordOf below reads the accounts outside this subscription
  // and is current only because any change in the store renders again.
  const state = useStore(keeper.store, (all) => all);
  const { language, preference, storedPreference, osLocale, pendingOsWrite } = state;
  const { syncOwed } = keeper.store.recordOf(userId);
  // The version serves as a signal. It renders again when the list changes, and so
  // getAvailableLanguages below is read anew.
  const launched = useSyncExternalStore(subscribeLaunchedLanguages, getLaunchedLanguagesVersion);

  // Each step looks again when something that it depends on has changed. The order matters: the
  // account hears of a language before a withdrawn one is taken back.
  useEffect(() => void keeper.start(), [keeper]);
  // The preference, the version and the debt aren't passed in; they are listed as triggers, since
  // the sync reads the store by itself.
  useEffect(
    () => void account.syncLanguageToServer(session),
    [account, session, preference, launched, syncOwed],
  );
  useEffect(
    () => void keeper.os.followAccount(session),
    [keeper, session, preference, launched, osLocale, pendingOsWrite],
  );
  // Runs already while the preference is unsettled: the stored one is shown first, and a reload
  // for the direction waits until it has settled.
  useEffect(
    () => void keeper.follow(session),
    [keeper, session, preference, storedPreference, launched],
  );
  useEffect(() => void keeper.withdrawPreference(session), [keeper, session, preference, launched]);
  useEffect(() => account.markOwed(session), [account, session, preference, launched, osLocale]);
  useEffect(
    () => void keeper.os.withdraw(),
    [keeper, preference, launched, osLocale, pendingOsWrite],
  );
  // Subscribing returns the function that unsubscribes, and React calls it as the cleanup.
  useEffect(() => onAccountDeleted((gone) => keeper.store.removeRecord(gone)), [keeper]);
  useAppRefresh(keeper.loadMissingTexts, [keeper], 1);

  const supported = getAvailableLanguages();
  const value = useMemo<LanguageContextValue>(
    () => ({
      language,
      isRTL: isRTL(language),
      supported,
      // Bound to the current account, so the memo has to list it; otherwise a choice after a
      // change of player would go to the former one.
      setLanguage: (code) => keeper.setLanguage(code, account),
    }),
    [language, supported, keeper, account],
  );

  // priorLanguage drives the offer. Going from en to ja sets it to en while language is ja;
  // keeping, switching back or dropping the offer sets it to null.
  return (
    <LanguageContext value={value}>
      {children}
      <LanguageRevertSheet
        priorLanguage={state.priorLanguage}
        currentLanguage={language}
        onKeep={keeper.keep}
        onSwitchBack={() => void keeper.switchBack(account)}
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
