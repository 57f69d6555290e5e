import { DarkTheme, DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { useMemo, type ReactNode } from 'react';

import { linkingConfig, navigationRef } from '@/core/navigation';
import { useTheme } from '@/ui/ThemeProvider';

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
      linking={linkingConfig}
      documentTitle={documentTitle}
      theme={navigationTheme}
    >
      {children}
    </NavigationContainer>
  );
}
