/**
 * Encrypts a short secret that has to lie outside the secure store (AES-256 in GCM mode, so a
 * changed text is refused). Keys and encrypted texts are Base64.
 */
export interface Cipher {
  createKey(): Promise<string>;
  encrypt(text: string, key: string): Promise<string>;
  /** Fails when the key is another one or the encrypted text was changed. */
  decrypt(encrypted: string, key: string): Promise<string>;
}
