import {
  DarkTheme,
  DefaultTheme,
  NavigationContainer,
  type NavigationContainerRef,
} from '@react-navigation/native';
import { useMemo, type ReactNode } from 'react';

import { linkingConfig, navigationRef } from '@/core/navigation';
import type { RootStackParamList } from '@/core/navigation.types';
import { useTheme } from '@/ui/ThemeProvider';

import { useIsSecondTry } from '../overlays/AppErrorBoundary';

const documentTitle = { formatter: () => 'Zavrin' };

/** Takes the place of the launch link's state: the stack opens at its first route. */
const NO_ROUTES = { routes: [] };

/** Android may start the app's next screen before it ends the last one, whose container goes then. */
function attach(container: NavigationContainerRef<RootStackParamList> | null) {
  navigationRef.current = container;
  return () => {
    if (navigationRef.current === container) navigationRef.current = null;
  };
}

export function ThemedNavigationContainer({ children }: { children: ReactNode }) {
  const { theme, colors } = useTheme();
  // The system goes on naming the launch link, which may have led to the crash.
  const initialState = useIsSecondTry() ? NO_ROUTES : undefined;

  const background = colors.background.primary;
  const navigationTheme = useMemo(() => {
    const base = theme === 'dark' ? DarkTheme : DefaultTheme;
    return { ...base, colors: { ...base.colors, background, card: background } };
  }, [theme, background]);

  return (
    <NavigationContainer
      ref={attach}
      linking={linkingConfig}
      initialState={initialState}
      documentTitle={documentTitle}
      theme={navigationTheme}
    >
      {children}
    </NavigationContainer>
  );
}
