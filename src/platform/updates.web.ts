import type { Updates } from './updates.types';

export const updates: Updates = {
  isEmbedded: true,
  updateId: null,
  check: async () => false,
  download: async () => false,
  reload: async () => globalThis.location?.reload(),
};
