import type { Cipher } from './cipher.types';

const NONCE_LENGTH = 12;

const toBase64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));
const fromBase64 = (text: string) => Uint8Array.from(atob(text), (char) => char.charCodeAt(0));

const importKey = (key: string) =>
  crypto.subtle.importKey('raw', fromBase64(key), 'AES-GCM', false, ['encrypt', 'decrypt']);

/** Browsers offer this only to pages from HTTPS or from this machine; elsewhere every call fails. */
export const cipher: Cipher = {
  async createKey() {
    return toBase64(crypto.getRandomValues(new Uint8Array(32)));
  },

  async encrypt(text, key) {
    const iv = crypto.getRandomValues(new Uint8Array(NONCE_LENGTH));
    const encrypted = await crypto.subtle.encrypt(
      { name: 'AES-GCM', iv },
      await importKey(key),
      new TextEncoder().encode(text),
    );
    return toBase64(new Uint8Array([...iv, ...new Uint8Array(encrypted)]));
  },

  async decrypt(encrypted, key) {
    const bytes = fromBase64(encrypted);
    const text = await crypto.subtle.decrypt(
      { name: 'AES-GCM', iv: bytes.subarray(0, NONCE_LENGTH) },
      await importKey(key),
      bytes.subarray(NONCE_LENGTH),
    );
    return new TextDecoder().decode(text);
  },
};
