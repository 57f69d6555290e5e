// All that needs a session is a script of its own, so the sign-in doesn't grow with the game. It is
// one script and not one for each screen: a player whose line drops never meets a missing screen.
import { useEffect, type ComponentType } from 'react';

import { STORAGE_KEYS } from '@/api/storage';
import { logger } from '@/core/logger';
import { appLoadCompletePromise } from '@/core/startupGates';
import { Store, useStore } from '@/core/Store';
import { keyValueStore } from '@/platform/keyValueStore';

import { OnboardingErrorScreen } from './OnboardingErrorScreen';
import { OnboardingLoadingScreen } from './OnboardingLoadingScreen';

const code = new Store<{ App?: ComponentType; hasFailed: boolean }>({ hasFailed: false });

async function fetchCode(): Promise<void> {
  if (code.get().App) return;
  code.set({ hasFailed: false });
  try {
    code.set({ App: (await import('./SignedInApp')).SignedInApp });
  } catch (error) {
    logger.warn('[App] Failed to load the game:', error);
    code.set({ hasFailed: true });
  }
}

/** At once for a player who returns; for anybody else while they look at the sign-in. */
export async function prepareSignedInApp(): Promise<void> {
  const session = await keyValueStore.get(STORAGE_KEYS.AUTH).catch(() => null);
  if (!session) await appLoadCompletePromise;
  await fetchCode();
}

export function SignedInApp() {
  const { App, hasFailed } = useStore(code, (state) => state);
  useEffect(() => void fetchCode(), []);

  if (App) return <App />;
  if (!hasFailed) return <OnboardingLoadingScreen />;
  return <OnboardingErrorScreen onRetry={() => void fetchCode()} />;
}
