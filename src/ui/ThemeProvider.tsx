import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
  type ReactNode,
} from 'react';
import { Platform, useColorScheme } from 'react-native';

import { keyValueStore } from '@/platform/keyValueStore';

import { DARK_COLORS, LIGHT_COLORS, type ThemeColors } from './colors';
import { DirectionRoot } from './layoutDirection';

export type ThemePreference = 'light' | 'dark' | 'system';

interface ThemeContextValue {
  theme: 'light' | 'dark';
  preference: ThemePreference;
  setPreference: (preference: ThemePreference) => void;
  colors: ThemeColors;
}

const STORAGE_KEY = '@theme_preference';

const ThemeContext = createContext<ThemeContextValue | null>(null);

export function ThemeProvider({ children }: { children: ReactNode }) {
  const systemScheme = useColorScheme();
  const [chosen, setChosen] = useState<ThemePreference | null>(null);

  useEffect(() => {
    keyValueStore.get(STORAGE_KEY).then(
      (stored) => {
        // A choice made while the stored one was being read is the newer one.
        if (isPreference(stored)) setChosen((current) => current ?? stored);
      },
      () => {},
    );
  }, []);

  const setPreference = useCallback((next: ThemePreference) => {
    setChosen(next);
    keyValueStore.set(STORAGE_KEY, next).catch(() => {});
  }, []);

  const preference = chosen ?? 'system';
  const isDark = preference === 'dark' || (preference === 'system' && systemScheme === 'dark');
  const value = useMemo<ThemeContextValue>(
    () => ({
      theme: isDark ? 'dark' : 'light',
      preference,
      setPreference,
      colors: isDark ? DARK_COLORS : LIGHT_COLORS,
    }),
    [isDark, preference, setPreference],
  );

  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const page = document.documentElement.style;
    // The browser's own scroll bars, dialogs and form fields follow it.
    page.colorScheme = value.theme;
    // Each font file has one weight; the browser would make a bold one bolder still.
    page.fontSynthesisWeight = 'none';
  }, [value.theme]);

  return (
    <ThemeContext value={value}>
      <DirectionRoot>{children}</DirectionRoot>
    </ThemeContext>
  );
}

const ALWAYS_LIGHT: ThemeContextValue = {
  theme: 'light',
  preference: 'light',
  setPreference: () => {},
  colors: LIGHT_COLORS,
};

/** For what is light in both themes, and for what shows where there is no `ThemeProvider`. */
export function LightTheme({ children }: { children: ReactNode }) {
  return <ThemeContext value={ALWAYS_LIGHT}>{children}</ThemeContext>;
}

export function useTheme(): ThemeContextValue {
  const context = useContext(ThemeContext);
  if (!context) throw new Error('useTheme must be used within ThemeProvider');
  return context;
}

function isPreference(text: string | null): text is ThemePreference {
  return text === 'light' || text === 'dark' || text === 'system';
}
