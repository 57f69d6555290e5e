import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';

import type { Cipher } from './cipher.types';

export const cipher: Cipher = {
  async createKey() {
    const key = await AESEncryptionKey.generate();
    return key.encoded('base64');
  },

  async encrypt(text, key) {
    const sealed = await aesEncryptAsync(
      new TextEncoder().encode(text),
      await AESEncryptionKey.import(key, 'base64'),
    );
    return sealed.combined('base64');
  },

  async decrypt(encrypted, key) {
    // Android takes the combined form only as bytes.
    const combined = Uint8Array.from(atob(encrypted), (char) => char.charCodeAt(0));
    const bytes = await aesDecryptAsync(
      AESSealedData.fromCombined(combined),
      await AESEncryptionKey.import(key, 'base64'),
    );
    return new TextDecoder().decode(bytes);
  },
};
