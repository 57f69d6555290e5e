/*
 * Builds the root of the app: device-wide providers outside, then the error boundary, the theme,
 * the session's providers and the navigator. The navigator waits for the fonts, while the
 * providers around it mount at once and can already work. Toasts and the two overlays stand beside
 * the session's providers, so they have the theme but can't read the session's contexts.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';

import { keyboard } from '@/platform/keyboard';
import { ThemeProvider, useTheme } from '@/ui/ThemeProvider';
import { ToastLayer } from '@/ui/ToastLayer';

import { AppNavigator } from './navigation/AppNavigator';
import { ThemedNavigationContainer } from './navigation/ThemedNavigationContainer';
import { AppErrorBoundary } from './overlays/AppErrorBoundary';
import { BeneathNotices } from './overlays/noticeLayers';
import { ResumeUpdateOverlay } from './overlays/ResumeUpdateOverlay';
import { StartupOverlay } from './overlays/StartupOverlay';
import { Providers } from './Providers';
import { serverDataCache } from './serverDataCache';
import { startServices } from './services';
import { useFonts } from './useFonts';
import { useForegroundNotifications } from './useForegroundNotifications';

/**
 * Its own hooks run above every provider and above the error boundary: they can read none of these
 * contexts, and an error they throw while drawing isn't caught by that boundary. The cache of
 * server data also lies outside the boundary, so it stays when the boundary replaces what it
 * holds.
 */
export function App() {
  const areFontsReady = useFonts();
  useForegroundNotifications();
  useEffect(() => {
    // The timeout lets the first commit and its other effects finish before the services start.
    setTimeout(startServices, 0);
  }, []);

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <QueryClientProvider client={serverDataCache}>
        <GestureHandlerRootView>
          <keyboard.Provider>
            <AppErrorBoundary>
              <ThemeProvider>
                <Providers>
                  <BeneathNotices>
                    <ThemedNavigationContainer>
                      {/* Android never exchanges the font of a text that it has drawn. */}
                      {areFontsReady && <AppNavigator />}
                    </ThemedNavigationContainer>
                  </BeneathNotices>
                </Providers>
                <ThemedStatusBar />
                <BeneathNotices>
                  <ToastLayer />
                </BeneathNotices>
                <StartupOverlay isLoaded={areFontsReady} />
                <ResumeUpdateOverlay />
              </ThemeProvider>
            </AppErrorBoundary>
          </keyboard.Provider>
        </GestureHandlerRootView>
      </QueryClientProvider>
    </SafeAreaProvider>
  );
}

/** The automatic style would follow the system, and not a theme chosen in the app. */
function ThemedStatusBar() {
  // The style names the colour of the bar's own text and icons, so it is the opposite of the
  // theme.
  const { theme } = useTheme();
  return <StatusBar style={theme === 'dark' ? 'light' : 'dark'} />;
}
