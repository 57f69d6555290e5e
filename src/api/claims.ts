export interface AccessTokenClaims {
  user_id: string;
  email?: string;
}

const BASE64 = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';

/**
 * The text, or null when it isn't Base64 in its web-address form.
 * Not `atob`: tokens come without padding, and script engines differ in whether they take that.
 */
export function base64UrlDecode(text: string): string | null {
  const bytes: number[] = [];
  let bits = 0;
  let bitCount = 0;
  for (const char of text.replace(/-/g, '+').replace(/_/g, '/').replace(/=+$/, '')) {
    const value = BASE64.indexOf(char);
    if (value < 0) return null;
    bits = (bits << 6) | value;
    bitCount += 6;
    if (bitCount >= 8) {
      bitCount -= 8;
      bytes.push((bits >> bitCount) & 0xff);
    }
  }
  return new TextDecoder().decode(Uint8Array.from(bytes));
}

/** Whose token it is. The signature is the server's to check: this only repairs the stored user. */
export function readAccessTokenClaims(token: string): AccessTokenClaims | null {
  const segments = token.split('.');
  if (segments.length !== 3) return null;
  const payload = parseObject(base64UrlDecode(segments[1]!) ?? '');
  if (typeof payload?.user_id !== 'string' || payload.user_id === '') return null;
  const { user_id, email } = payload;
  return typeof email === 'string' ? { user_id, email } : { user_id };
}

function parseObject(json: string): { user_id?: unknown; email?: unknown } | null {
  try {
    const value: unknown = JSON.parse(json);
    return typeof value === 'object' ? value : null;
  } catch {
    return null;
  }
}
