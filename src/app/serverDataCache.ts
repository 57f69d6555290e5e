import { QueryClient } from '@tanstack/react-query';

/** Holds what the screens have read from the server. */
export const serverDataCache = new QueryClient({
  defaultOptions: {
    queries: { staleTime: 30_000, gcTime: 300_000, retry: 2 },
    mutations: { retry: 1 },
  },
});
