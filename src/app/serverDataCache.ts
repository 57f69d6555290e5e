import { QueryClient } from '@tanstack/react-query';

/**
 * Holds what the screens have read from the server. Offline a request fails, as it does on a phone:
 * in a browser it would else wait, unseen, for the network.
 *
 * It is emptied at the end of a session and not replaced: a mounted `useQuery` stays with the client
 * that it first met.
 */
export const serverDataCache = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: 30_000,
      gcTime: 300_000,
      retry: 2,
      networkMode: 'always',
      // What it still shows after a failure counts as fresh, and may be untrue all the same.
      refetchOnWindowFocus: ({ state }) => (state.status === 'error' ? 'always' : true),
    },
    mutations: { retry: 1, networkMode: 'always' },
  },
});
