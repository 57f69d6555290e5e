import { reloadAppAsync } from 'expo';
import * as ExpoUpdates from 'expo-updates';

import type { Updates } from './updates.types';

// Elsewhere the update service fails at every call.
const isActive = ExpoUpdates.isEnabled && !__DEV__;

export const updates: Updates = {
  isEmbedded: !isActive || ExpoUpdates.isEmbeddedLaunch,
  updateId: ExpoUpdates.updateId,
  check: async () => isActive && (await ExpoUpdates.checkForUpdateAsync()).isAvailable,
  download: async () => (await ExpoUpdates.fetchUpdateAsync()).isNew,
  reload: () => (isActive ? ExpoUpdates.reloadAsync() : reloadAppAsync()),
};
