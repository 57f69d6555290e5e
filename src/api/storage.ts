import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

import { declaredPlayerKeys, hasPlayerKeyPrefix } from './playerKeys';
import { STORAGE_KEYS } from './session/storageKeys';
import { StoredSession } from './session/storedSession';

export { STORAGE_KEYS };

export interface DeveloperSettings {
  suggestReplyEnabled: boolean;
}

class Storage extends StoredSession {
  /** Removes what any subsystem keeps of the player. */
  clearPlayerData(): Promise<void> {
    return attempt('clear player data', undefined, async () => {
      if (await this.isTakenOver()) return;
      await this.removeMany(declaredPlayerKeys());
      await this.removeMany((await keyValueStore.allKeys()).filter(hasPlayerKeyPrefix));
    });
  }

  clearOnboardingData(): Promise<void> {
    return attempt('clear onboarding data', undefined, async () => {
      if (await this.isTakenOver()) return;
      await this.removeMany(declaredPlayerKeys('onboarding'));
    });
  }

  saveFcmToken(token: string): Promise<void> {
    return attempt('save FCM token', undefined, () =>
      keyValueStore.set(STORAGE_KEYS.FCM_TOKEN, token),
    );
  }

  getFcmToken(): Promise<string | null> {
    return attempt('get FCM token', null, () => keyValueStore.get(STORAGE_KEYS.FCM_TOKEN));
  }

  clearFcmToken(): Promise<void> {
    return attempt('clear FCM token', undefined, () =>
      keyValueStore.remove(STORAGE_KEYS.FCM_TOKEN),
    );
  }

  isDeveloperModeEnabled(): Promise<boolean> {
    return attempt('get developer mode', false, async () => {
      return (await keyValueStore.get(STORAGE_KEYS.DEVELOPER_MODE)) === 'true';
    });
  }

  setDeveloperModeEnabled(on: boolean): Promise<void> {
    return attempt('set developer mode', undefined, () =>
      keyValueStore.set(STORAGE_KEYS.DEVELOPER_MODE, String(on)),
    );
  }

  getDeveloperSettings(): Promise<DeveloperSettings> {
    const defaults: DeveloperSettings = { suggestReplyEnabled: false };
    return attempt('get developer settings', defaults, async () => {
      const text = await keyValueStore.get(STORAGE_KEYS.DEVELOPER_SETTINGS);
      return { ...defaults, ...JSON.parse(text || '{}') };
    });
  }

  saveDeveloperSettings(settings: DeveloperSettings): Promise<void> {
    return attempt('save developer settings', undefined, () =>
      keyValueStore.set(STORAGE_KEYS.DEVELOPER_SETTINGS, JSON.stringify(settings)),
    );
  }
}

/** These settings are never worth a failure outside: it is logged and the neutral value given. */
async function attempt<T>(what: string, neutral: T, access: () => Promise<T>): Promise<T> {
  try {
    return await access();
  } catch (error) {
    logger.error(`Failed to ${what}:`, error);
    return neutral;
  }
}

export const StorageService = new Storage();
