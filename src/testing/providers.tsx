import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { Fragment, type ComponentType, type ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { ThemeProvider } from '@/ui/ThemeProvider';

import { Player } from './Player';
import { TestWallet } from './TestWallet';

interface Surroundings {
  player?: Player;
  wallet?: TestWallet;
  queryClient?: QueryClient;
  /** One more provider, inside the others. */
  inner?: ComponentType<{ children: ReactNode }>;
}

/** A failure shows at once, and no timer of the cache outlives the test. */
export const testQueryClient = () =>
  new QueryClient({
    defaultOptions: {
      queries: { retry: false, gcTime: Infinity },
      mutations: { gcTime: Infinity },
    },
  });

/** What stands around every screen: `render(<Screen />, providers({ wallet }))`. */
export function providers({
  player = new Player(),
  wallet = new TestWallet(),
  queryClient = testQueryClient(),
  inner: Inner = Fragment,
}: Surroundings = {}) {
  const wrapper = ({ children }: { children: ReactNode }) => (
    <SafeAreaProvider>
      <QueryClientProvider client={queryClient}>
        <ThemeProvider>
          <player.Session>
            <wallet.Provider>
              <Inner>{children}</Inner>
            </wallet.Provider>
          </player.Session>
        </ThemeProvider>
      </QueryClientProvider>
    </SafeAreaProvider>
  );
  return { wrapper };
}
