import {
  DarkTheme,
  DefaultTheme,
  NavigationContainer,
  type LinkingOptions,
} from '@react-navigation/native';
import { useMemo, type ReactNode } from 'react';

import { linkingConfig, navigationRef } from '@/core/navigation';
import type { RootStackParamList } from '@/core/navigation.types';
import { useTheme } from '@/ui/ThemeProvider';

const linking: LinkingOptions<RootStackParamList> = {
  ...linkingConfig,
  // The parameters of a route, access tokens among them, don't belong into the browser's address.
  getPathFromState: () => '/',
};

const documentTitle = { formatter: () => 'Zavrin' };

export function ThemedNavigationContainer({ children }: { children: ReactNode }) {
  const { theme, colors } = useTheme();
  const background = colors.background.primary;
  const navigationTheme = useMemo(() => {
    const base = theme === 'dark' ? DarkTheme : DefaultTheme;
    return { ...base, colors: { ...base.colors, background, card: background } };
  }, [theme, background]);

  return (
    <NavigationContainer
      ref={navigationRef}
      linking={linking}
      documentTitle={documentTitle}
      theme={navigationTheme}
    >
      {children}
    </NavigationContainer>
  );
}
