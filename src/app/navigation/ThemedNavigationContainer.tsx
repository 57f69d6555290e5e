import { DarkTheme, DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { useEffect, useMemo, useState, type ReactNode } from 'react';

import { linkingConfig, navigationRef } from '@/core/navigation';
import { useTheme } from '@/ui/ThemeProvider';

const documentTitle = { formatter: () => 'Zavrin' };

/** The system names the launch link for the whole run, also when it has just led to a crash. */
let hasLaunched = false;
/** Takes the place of the link's state: the stack opens at its first route. */
const NO_ROUTES = { routes: [] };

export function ThemedNavigationContainer({ children }: { children: ReactNode }) {
  const { theme, colors } = useTheme();
  const [initialState] = useState(hasLaunched ? NO_ROUTES : undefined);
  useEffect(() => {
    hasLaunched = true;
  }, []);

  const background = colors.background.primary;
  const navigationTheme = useMemo(() => {
    const base = theme === 'dark' ? DarkTheme : DefaultTheme;
    return { ...base, colors: { ...base.colors, background, card: background } };
  }, [theme, background]);

  return (
    <NavigationContainer
      ref={navigationRef}
      linking={linkingConfig}
      initialState={initialState}
      documentTitle={documentTitle}
      theme={navigationTheme}
    >
      {children}
    </NavigationContainer>
  );
}
