import * as ExpoUpdates from 'expo-updates';
import type { Updates } from './updates.types';

export const updates: Updates = {
  isEmbedded: ExpoUpdates.isEmbeddedLaunch,
  updateId: ExpoUpdates.updateId,
  check: async () => (await ExpoUpdates.checkForUpdateAsync()).isAvailable,
  download: async () => (await ExpoUpdates.fetchUpdateAsync()).isNew,
  reload: () => ExpoUpdates.reloadAsync(),
};
